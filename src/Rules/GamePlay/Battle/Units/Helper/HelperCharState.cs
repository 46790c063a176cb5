using ConfigData;

namespace GamePlay.Battle;

/// <summary>
/// Somebody whom a hero's skill has called: he keeps to his hero, fights with the first skill of his row, and may have only so long
/// to live. What he does, kinds decide in <see cref="FixCurState"/>, twice a second.
/// </summary>
public abstract class HelperCharState : CharState
{
    protected const float CHECK_INTERVAL = 0.5f;

    /// <summary>The distance to the side from which on somebody who has passed a helper is behind it.</summary>
    public const float Past = 0.5f;

    float checkCd;

    /// <summary>The hero at the beginning of the chain of calls; null when there is none.</summary>
    public PlayerCharState? player { get; private set; }

    /// <summary>The helper's weapon, which also finds his targets.</summary>
    public SkillObj mainSkill { get; private set; } = null!;

    /// <summary>The unit that the helper fights: he keeps to one who lives.</summary>
    public UnitState? target;

    /// <summary>The target lives and can be hit: it may have stayed behind a gate.</summary>
    protected bool HasPrey => target is { dead: false } && !target.IsAtkIgnore();

    /// <summary>Seconds that the helper has lived.</summary>
    public float LifeTime;

    /// <summary>What multiplies the seconds that the helper's row gives him.</summary>
    public float LifeTimeDelta;

    public override bool CanTriggerMapPoint => false;

    /// <summary>The helper's place in the row of his kind, from 0.</summary>
    protected int Rank { get; private set; }

    /// <summary>The seconds that the helper has in all.</summary>
    public float FullLifeTime => Prop.LifeTime * LifeTimeDelta;

    /// <summary>The helper may go when his time is up: he still ends what he fires.</summary>
    protected virtual bool CanLeave => !mainSkill.isFire;

    /// <summary>An opponent who is dead doesn't come back: his helpers go, too, and without a last blow.</summary>
    protected bool IsForsaken => player is { dead: true, isMainPlayer: false };

    /// <summary>The helper's time is up. A row without a life time lets him live on.</summary>
    bool IsTimeUp => IsForsaken || Prop.LifeTime > 0 && LifeTime >= FullLifeTime;

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        player = arg.summoner?.rootOwner as PlayerCharState;
        base.Init(id, data, arg);
        layer = EBattleLayer.Drone;
        resource = new(Prop);
        mainSkill = skills[0];
        target = null;
        LifeTime = 0;
        LifeTimeDelta = 1;
        isInited = true;
    }

    public override void ReCalcChaProp() => chaProp = new(Prop);

    public override void OnUpdate(float deltaTime)
    {
        if (!isInited) return;
        base.OnUpdate(deltaTime);
        if (curState != EUnitState.Dead) Live(deltaTime);
        StateMachine?.Update(deltaTime);
    }

    public override void OnRelease()
    {
        if (isReleased) return;
        isInited = false;
        summoner?.OnRelease(this);
        base.OnRelease();
    }

    /// <summary>Where a place over the hero's head is now. Without him it is where the helper stands.</summary>
    public Vector2 OverHead(Vector2 offset) => player is { isReleased: false } ? player.PointAt(Constants.BATTLE_POINT_TOP_KEY) + offset : GetPosition();

    /// <summary>Moves through the air towards a place, never past it, and looks there.</summary>
    public void FlyTo(Vector2 place, float way)
    {
        Vector2 rest = place - GetPosition(), dir = Utils.Direction(rest);
        SetPosition(GetPosition() + dir * MathF.Min(way, rest.Length()));
        TurnTo(dir.X);
    }

    /// <summary>Turns the helper to whom he fires at.</summary>
    /// <param name="past">The distance to the side from which on it turns: else it would twitch before somebody who stands in it.</param>
    public void FaceTarget(float past = 0)
    {
        if (mainSkill.target is { } prey) TurnTo(prey.GetPosition(), past);
    }

    protected virtual void FixCurState() { }

    /// <summary>Takes the first rank that no other of the hero's has now. They come one at a time, and from several skills.</summary>
    protected void TakeRank()
    {
        for (Rank = 0; IsTaken(); Rank++) { }

        bool IsTaken()
        {
            foreach (UnitState unit in player?.Helpers ?? [])
                if (unit is HelperCharState { dead: false } other && other != this && other.Rank == Rank && other.GetType() == GetType()) return true;
            return false;
        }
    }

    /// <summary>Lets the helper think with the next frame.</summary>
    protected void CheckSoon() => checkCd = CHECK_INTERVAL;

    void Live(float deltaTime)
    {
        LifeTime += deltaTime;
        if (IsTimeUp)
        {
            if (CanLeave) Kill();
            return;
        }
        checkCd += deltaTime;
        if (checkCd < CHECK_INTERVAL) return;
        checkCd = 0;
        FixCurState();
    }
}
