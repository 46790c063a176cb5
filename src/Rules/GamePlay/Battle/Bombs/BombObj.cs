using ConfigData;
using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>An explosion: hits everybody in its reach once, in the step after it went off.</summary>
public class BombObj
{
    static readonly DamageInfoTag[] directDamage = [DamageInfoTag.directDamage];
    static BattleManager battleManager = null!;

    readonly List<int> hitRecords = [];

    public SceneObject prefab = null!;
    public Bomb.Data data = null!;

    /// <summary>On until the explosion has looked for its victims.</summary>
    public Collider collider = null!;
    public UnitState caster = null!;
    public SkillObj skill = null!;

    /// <summary>What carried the bomb; null when nothing did.</summary>
    public BulletState? bullet;

    /// <summary>The id of the unit that the explosion hits harder than all others; -1 for none.</summary>
    public int targetId = -1;
    public int hitCount;

    public int camp => caster.camp;
    public ERace Race => caster.race;

    public static void InitStatic() => battleManager = BattleManager.Instance;

    public virtual void OnCreate(SkillObj skill, BulletState? bullet, Bomb.Data data, SceneObject prefab)
    {
        (this.skill, this.bullet, this.data, this.prefab) = (skill, bullet, data, prefab);
        caster = skill.owner;
        collider = prefab.Get<Collider>()!;
        collider.Enabled = true;
        prefab.Get<DelayRelease>()!.onRelease += OnRelease;
        foreach (int id in data.SelfBuffIds)
            if (BuffTemplate.Get(id) is { } buff) caster.AddBuff(caster, skill, buff);
        CameraShake.Jolt(GetPosition());
        if (!string.IsNullOrEmpty(data.BombSound)) AudioMgr.Instance.PlaySound3D(data.BombSound, GetPosition());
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
        DLog.Log("爆炸命中");
        unit.OnHit(this);
        skill.OnHit(unit, this);
        hitRecords.Add(unit.Id);
        int amount = (int)MathF.Round((unit.Id == targetId ? data.BombAtk1 : data.BombAtk2) * caster.GetChar()!.Prop.Atk);
        battleManager.damageManager.DoDamage(caster, unit, skill, this, new(0, amount, 0, 1), DamageType.Bomb,
            DamageInfo.DegreeBetween(GetPosition(), unit.GetPosition()), skill.Data.CritRatio, directDamage);
    }

    public Vector2 GetPosition() => prefab.Position;
    public bool InHitRecord(UnitState unit) => hitRecords.Contains(unit.Id);

    void OnRelease(SceneObject thing) => battleManager.bombs.RemoveBomb(this);
}
