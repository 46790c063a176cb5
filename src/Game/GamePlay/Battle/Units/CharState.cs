/*
 * Adds to UnitState what a unit with a body needs: configured character data, two layers of
 * properties, a state machine and the map of roads. Type and rank are not stored but read from
 * characterData on demand. InitArg carries the circumstances of a birth into Init and OnBorn.
 * Concrete characters still have to supply ReCalcChaProp and CanTriggerMapPoint.
 */
using ConfigData;
using Engine.Paths;
using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>A unit with a body: heroes, enemies, helpers, survivors.</summary>
public abstract class CharState : UnitState
{
    /// <summary>
    /// Must be assigned before CharType, enemyType, isBoss or isElite is read: they go straight
    /// through it and would throw a NullReferenceException.
    /// </summary>
    public Character.Data characterData = null!;

    /// <summary>What the character is born with, with all upgrades.</summary>
    public CharacterProperty.Data baseProp = null!;
    public FrameWork.StateMachine.StateMachine StateMachine = null!;

    /// <summary>A hero, the player's or an opponent's.</summary>
    public bool IsMain;
    public Vector2 MoveDir;

    /// <summary><see cref="baseProp"/> with all buffs.</summary>
    public CharacterProperty.Data Prop = new();
    public RoadMap roadDirTileMap = null!;
    public int skillSuit, skinSuit;

    /// <summary>Nobody drives yet.</summary>
    public bool isInVehicle => false;
    public EEnemyType enemyType => characterData.EnemyType;
    /// <summary>
    /// This and isElite compare the same single enemyType, so a boss doesn't count as elite. Code
    /// meant for both has to test both.
    /// </summary>
    public bool isBoss => enemyType == EEnemyType.Boss;
    public bool isElite => enemyType == EEnemyType.Elite;
    public override ECharType CharType => characterData.Type;
    public float HpRate => throw new NotImplementedException();
    public virtual bool HasGravity { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public virtual float RealSpeed => throw new NotImplementedException();
    public SpineInternalSkinSwapper? swapper => throw new NotImplementedException();
    public Body? CharRigidbody2D => throw new NotImplementedException();

    public virtual void Init(int id, Character.Data data, InitArg? arg) => throw new NotImplementedException();
    /// <summary>
    /// Abstract, so a concrete character must bring its own recalculation, whereas
    /// ReCalcBaseProperty is shared and can't be overridden.
    /// </summary>
    public abstract void ReCalcChaProp();
    public void ReCalcBaseProperty() => throw new NotImplementedException();
    public virtual void OnBorn(InitArg arg) => throw new NotImplementedException();
    /// <summary>
    /// Does nothing by default, so a character can be told its place among the summoned even if it
    /// has no use for it.
    /// </summary>
    public virtual void SetSummonIndex(int index, int allCount) { }
    public virtual Vector2 FixedRepelDir(Vector2 repelVelocity) => throw new NotImplementedException();
    public virtual float GetBuffReduce(int buffId) => throw new NotImplementedException();
    public Vector2 GetFixedPosition() => throw new NotImplementedException();
    public override string GetName() => name;

    public Directions? GetTileDir() => throw new NotImplementedException();
    public bool IsOnLadder() => throw new NotImplementedException();
    public bool CanMoveLeft() => throw new NotImplementedException();
    public bool CanMoveRight() => throw new NotImplementedException();

    /// <summary>What a character is born with.</summary>
    public sealed class InitArg
    {
        /// <summary>
        /// Tells a given position from an unset one. bornPos can't be null and starts as (0, 0), so
        /// without this flag a birth at the origin would look like no position.
        /// </summary>
        public bool hasBornPos;
        public Vector2 bornPos;
        public int bornId;
        /// <summary>
        /// wave, summoner and numerical may each be null, so check them before use.
        /// </summary>
        public WaveTemplate.Data? wave;
        public bool skipBorn;
        public int camp;
        public SummonerState? summoner;
        public UnitNumerical? numerical;
        public int areaIndex;
        public bool bornNearPlayer;
        public int petId;
        public int petIndex;
    }
}
