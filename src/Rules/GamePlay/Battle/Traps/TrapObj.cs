using ConfigData;
using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>An area on the map that hurts whoever stands in it, time and again.</summary>
public class TrapObj
{
    static readonly DamageInfoTag[] noTags = [];
    static BattleManager battleManager = null!;

    readonly List<int> hitRecords = [];

    public SceneObject prefab = null!;
    public Trap.Data data = null!;

    /// <summary>On only while the trap strikes.</summary>
    public Collider collider = null!;
    public UnitState caster = null!;
    public SkillObj skill = null!;
    public int hitCount;

    /// <summary>The trap's age in seconds.</summary>
    public float LifeTime;

    /// <summary>Seconds since the trap struck.</summary>
    public float Interval;

    public int camp => caster.camp;
    public ERace Race => caster.race;

    public static void InitStatic() => battleManager = BattleManager.Instance;

    public virtual void OnCreate(SkillObj skill, Trap.Data data, SceneObject prefab)
    {
        (this.skill, this.data, this.prefab) = (skill, data, prefab);
        caster = skill.owner;
        collider = prefab.Get<Collider>()!;
        collider.Enabled = false;
        foreach (int id in data.SelfBuffIds)
            if (BuffTemplate.Get(id) is { } buff) caster.AddBuff(caster, skill, buff);
        Interval = data.CreateHit ? data.AtkInterval : 0;
    }

    public virtual void OnRound()
    {
        hitCount = 0;
        hitRecords.Clear();
        collider.Enabled = true;
    }

    public virtual void OnRoundEnd()
    {
        collider.Enabled = false;
        Interval = 0;
    }

    /// <summary>Hits a unit, unless the row's limit of targets is reached with it: that one goes free.</summary>
    public virtual void OnHit(UnitState unit)
    {
        hitCount++;
        if (hitCount >= data.MaxTarget)
        {
            collider.Enabled = false;
            return;
        }
        battleManager.damageManager.DoDamage(caster, unit, skill, this, new(0, 0, 0, 1), DamageType.Trap, 0, 0, noTags);
        DLog.Log("陷阱命中");
        unit.OnHit(this);
        hitRecords.Add(unit.Id);
    }

    public virtual void OnRelease() => FadeRelease.Release(prefab);
    public bool InHitRecord(UnitState unit) => hitRecords.Contains(unit.Id);
}
