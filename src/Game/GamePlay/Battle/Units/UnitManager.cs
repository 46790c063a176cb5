using ConfigData;
using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>Owns all units of a battle: makes them, steps them, and finds targets among them.</summary>
public sealed class UnitManager : IBattleModule
{
    public readonly Dictionary<int, UnitState> units = [];
    public readonly Dictionary<Collider, UnitState> collider2D2Unit = [];

    /// <summary>The area of the map in which the hero is.</summary>
    public int ActiveAreaIndex { get; set; }

    public UnitState? AddChar(Character.Data data, CharState.InitArg arg) => throw new NotImplementedException();
    public void AddUnit(UnitState unit) => throw new NotImplementedException();
    public void RemoveUnit(UnitState unit) => throw new NotImplementedException();
    public UnitState GetUnit(int id) => throw new NotImplementedException();
    public bool CheckUnit(int id) => throw new NotImplementedException();
    public PlayerCharState? GetPlayerChar() => throw new NotImplementedException();
    public bool CheckUnitAliveByWaveId(int waveId) => throw new NotImplementedException();
    public void ReCalcCharProp(int unitId) => throw new NotImplementedException();
    public void RefreshBattleSpeed() => throw new NotImplementedException();
    public void SetActiveAreaIndex(int areaIndex) => throw new NotImplementedException();

    /// <summary>The units at which a skill may aim, in the order in which it should take them; null when there are none.</summary>
    public List<UnitState>? FindTarget(SkillObj? skill, List<int>? exclude = null, Vector2? startPos = null) => throw new NotImplementedException();
    public List<UnitState>? FindTargetNearly(SkillObj skill, List<int>? exclude = null, Vector2? startPos = null) => throw new NotImplementedException();
    public List<UnitState>? FindTargetRandom(SkillObj skill, List<int>? exclude = null, Vector2? startPos = null) => throw new NotImplementedException();
    public List<UnitState>? FindTargetRandomInScreen(SkillObj skill, List<int>? exclude = null, Vector2? startPos = null) => throw new NotImplementedException();
    public List<UnitState>? FindTargetNearlyInScreen(SkillObj skill, List<int>? exclude = null, Vector2? startPos = null) => throw new NotImplementedException();
    public List<UnitState>? FindTargetFaceTo(SkillObj skill, List<int>? exclude = null, Vector2? startPos = null) => throw new NotImplementedException();
    public List<UnitState>? FindTargetNearlyOnFloor(SkillObj skill, List<int>? exclude = null, Vector2? startPos = null) => throw new NotImplementedException();
    public List<UnitState>? FindPlayer(SkillObj skill, List<int>? exclude = null, Vector2? startPos = null) => throw new NotImplementedException();

    /// <summary>The first of <see cref="FindTarget"/>, without a list.</summary>
    public UnitState? FindFirstTarget(SkillObj? skill) => throw new NotImplementedException();
    public static bool CheckUnitCanFind(UnitState unit, SkillObj skill) => throw new NotImplementedException();

    /// <summary>From a point to the rim of a unit's body.</summary>
    public static float GetDistance(Vector2 fromPos, UnitState toUnit, float fromRadius) => throw new NotImplementedException();

    public override void Update(float dt) => throw new NotImplementedException();
    public override void FixedUpdate(float dt) => throw new NotImplementedException();
    public override void ExitBattle() => throw new NotImplementedException();
}
