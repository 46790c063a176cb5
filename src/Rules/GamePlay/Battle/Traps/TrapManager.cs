using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>Lays traps and lets them strike.</summary>
public sealed class TrapManager : IBattleModule
{
    /// <summary>The layer number of traps that lie over the units.</summary>
    const int OverUnits = 2;

    /// <summary>What lands so near to a floor lies on it, wherever the last step of its way has led.</summary>
    const float GroundReach = 1;

    readonly List<TrapObj> traps = [];
    readonly List<Collider> contacts = [];

    /// <summary>Lays a trap by its chance, on the floor below or on a ladder; null when it fails.</summary>
    public TrapObj? AddTrap(SkillObj skill, int trapKey, Vector2 position)
    {
        if (battleManager.propertyManager.GetTrapProp(skill.owner.Id, trapKey) is not { } row || !CommonUtils.CheckRatio(row.Ratio)) return null;
        if (PoolManager.Get(row.Prefab!, EPoolType.Battle) is not { } thing) return null;
        thing.SetParent(BattleRoot.GetLayer(row.Layer == OverUnits ? EBattleLayer.Bomb : EBattleLayer.GroundTrap), false);
        thing.LocalScale = new(row.TrapRange, row.TrapRange);
        bool hasGround = MapObj.FindGround(position + new Vector2(0, GroundReach), out Vector2 ground) && MathF.Abs(ground.Y - position.Y) < GroundReach;
        thing.Position = hasGround ? ground : MapObj.FindImpact(position);
        TrapObj trap = Logic.CreateTrap(row.Logic);
        trap.OnCreate(skill, row, thing);
        traps.Add(trap);
        return trap;
    }

    public void RemoveTrap(TrapObj trap)
    {
        trap.OnRelease();
        traps.Remove(trap);
    }

    public override void Update(float dt) { }

    public override void FixedUpdate(float dt)
    {
        for (int i = traps.Count - 1; i >= 0; i--)
        {
            TrapObj trap = traps[i];
            if (trap.Interval >= trap.data.AtkInterval) trap.OnRound();
            else trap.Interval += dt;
            if (trap.collider.Enabled) Strike(trap);
            trap.LifeTime += dt;
            if (trap.LifeTime >= trap.data.LifeTime) RemoveTrap(trap);
        }
    }

    public override void ExitBattle()
    {
        foreach (TrapObj trap in traps) trap.OnRelease();
        traps.Clear();
    }

    void Strike(TrapObj trap)
    {
        Space.Overlap(trap.collider, contacts, triggers: true);
        foreach (Collider contact in contacts)
        {
            if (!battleManager.units.collider2D2Unit.TryGetValue(contact, out UnitState? unit)) continue;
            unit.InTrap(trap);
            if (unit.camp == trap.camp || unit.dead || trap.InHitRecord(unit) || unit.IsAtkIgnore()) continue;
            DLog.LogFormat("Trap Hit [{0}]", unit.GetName());
            trap.OnHit(unit);
        }
        trap.OnRoundEnd();
    }
}
