using ConfigData;
using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>Owns all units of a battle: makes them, steps them, and finds targets among them.</summary>
public sealed partial class UnitManager : IBattleModule
{
    public readonly Dictionary<int, UnitState> units = [];

    // Whoever comes or goes waits here for the end of the next step: the units are being walked meanwhile.
    readonly List<UnitState> addUnits = [];
    readonly List<UnitState> removeUnits = [];

    /// <summary>The unit to which a collider belongs: what hits it hits him.</summary>
    public readonly Dictionary<Collider, UnitState> collider2D2Unit = [];

    /// <summary>Who goes with a hero, or waits for one.</summary>
    internal readonly List<Companion> companions = [];

    int _incrementId;

    /// <summary>The area of the map in which the hero is. Below 0 all enemies stand still, and he can hit them all the same.</summary>
    public int ActiveAreaIndex { get; private set; }

    /// <summary>When the hero went through a gate last, in battle seconds.</summary>
    public float PassedGateAt { get; private set; } = float.PositiveInfinity;

    /// <summary>Brings a character into the battle. Null when no class of the game behaves like him.</summary>
    public UnitState? AddChar(Character.Data data, CharState.InitArg arg)
    {
        SceneObject body = PoolManager.Get(data.Prefab!, EPoolType.Battle) ?? throw new InvalidOperationException($"Character {data.Id} has no body.");
        if (Logic.CreateChar(data.Logic) is not { } unit)
        {
            PoolManager.Release(body);
            return null;
        }
        body.LocalScale = new(data.Scale);
        if (arg.numerical != null) unit.unitNumerical = arg.numerical;
        unit.prefab = body;
        unit.camp = arg.camp;
        int id = _incrementId++;
        if (data.Race == ERace.Enemy) unit.data = battleManager.data.AddEnemyUnitData(id, data, unit);
        else if (data.Race == ERace.Player) unit.data = battleManager.data.AddPlayerUnitData(id, data, unit);
        unit.Init(id, data, arg);
        addUnits.Add(unit);
        if (unit.collider != null) collider2D2Unit[unit.collider] = unit;
        unit.OnBorn(arg);
        return unit;
    }

    /// <summary>Takes in a unit that the map has made.</summary>
    public void AddUnit(UnitState unit)
    {
        if (units.ContainsValue(unit) || addUnits.Contains(unit) || removeUnits.Contains(unit)) return;
        unit.Id = _incrementId++;
        addUnits.Add(unit);
    }

    /// <summary>Called by units that have been released.</summary>
    public void RemoveUnit(UnitState unit) => removeUnits.Add(unit);

    public UnitState GetUnit(int id) => units[id];
    public bool CheckUnit(int id) => units.ContainsKey(id);

    /// <summary>The player's hero, from the moment he is made.</summary>
    public PlayerCharState? GetPlayerChar()
    {
        foreach (UnitState unit in units.Values)
            if (unit is PlayerCharState { isMainPlayer: true } hero) return hero;
        foreach (UnitState unit in addUnits)
            if (unit is PlayerCharState { isMainPlayer: true } hero) return hero;
        return null;
    }

    /// <summary>Whether anybody of a row of the waves is left.</summary>
    public bool CheckUnitAliveByWaveId(int waveId)
    {
        foreach (UnitState unit in units.Values)
            if (unit is EnemyCharState { dead: false, CharType: ECharType.Char } enemy && enemy.wave?.ID == waveId) return true;
        return false;
    }

    /// <summary>Whether one of these characters is in the battle, or just coming.</summary>
    public bool HasChar(int charId)
    {
        foreach (UnitState unit in units.Values)
            if (unit.GetChar()?.characterData.Id == charId) return true;
        return addUnits.Exists(unit => unit.GetChar()?.characterData.Id == charId);
    }

    /// <summary>Works out the stats of a character who has been upgraded.</summary>
    public void ReCalcCharProp(int unitId)
    {
        if (units.TryGetValue(unitId, out UnitState? known)) known.GetChar()?.ReCalcBaseProperty();
        foreach (UnitState unit in addUnits)
            if (unit.Id == unitId) unit.GetChar()?.ReCalcBaseProperty();
    }

    public void RefreshBattleSpeed()
    {
        foreach (UnitState unit in units.Values)
            if (!unit.isReleased) unit.RefreshAnimSpeed();
        foreach (UnitState unit in addUnits) unit.RefreshAnimSpeed();
    }

    /// <summary>Notes that the hero has gone to another area.</summary>
    public void SetActiveAreaIndex(int areaIndex)
    {
        ActiveAreaIndex = areaIndex;
        PassedGateAt = battleManager.data.totalTime;
        MessageCenter.Broadcast(MessageConst.BattleChangeArea, MessageCenter.NoArgs);
    }

    /// <summary>Lets the player's side stand and breathe when the battle is won, while all others stay as they are.</summary>
    public void TakeBreath()
    {
        foreach (UnitState unit in units.Values)
            if (unit is CharState { dead: false, isReleased: false, camp: (int)Camp.Player } friend) friend.TakeBreath();
        if (GetPlayerChar() is { } hero) Companion.Settle(hero);
    }

    public override void Pause()
    {
        foreach (UnitState unit in units.Values)
            if (!unit.isReleased) unit.Pause();
        foreach (UnitState unit in addUnits) unit.Pause();
    }

    public override void Resume()
    {
        foreach (UnitState unit in units.Values)
            if (!unit.isReleased) unit.Resume();
        foreach (UnitState unit in addUnits) unit.Resume();
    }

    public override void Update(float dt)
    {
        foreach (UnitState unit in units.Values)
        {
            if (unit.isReleased) continue;
            try { unit.OnUpdate(dt); }
            catch (Exception exception) { DLog.LogError($"单位[{unit.GetName()}] Update 异常: {exception}"); }
        }
    }

    public override void FixedUpdate(float dt)
    {
        foreach (UnitState unit in units.Values)
        {
            if (unit.isReleased) continue;
            try { unit.OnFixedUpdate(dt); }
            catch (Exception exception) { DLog.LogError($"单位[{unit.GetName()}] FixedUpdate 异常: {exception}"); }
        }
        foreach (UnitState unit in addUnits) units.Add(unit.Id, unit);
        addUnits.Clear();
        foreach (UnitState unit in removeUnits) units.Remove(unit.Id);
        removeUnits.Clear();
    }

    public override void ExitBattle()
    {
        foreach (UnitState unit in units.Values) Release(unit);
        // Whoever came in the last moment listens to messages already.
        foreach (UnitState unit in addUnits) Release(unit);
        _incrementId = 0;
        units.Clear();
        addUnits.Clear();
        removeUnits.Clear();
        collider2D2Unit.Clear();
        companions.Clear();
    }

    static void Release(UnitState unit)
    {
        try { unit.OnRelease(); }
        catch (Exception exception) { DLog.LogError($"单位[{unit.GetName()}] OnRelease 异常: {exception}"); }
    }
}
