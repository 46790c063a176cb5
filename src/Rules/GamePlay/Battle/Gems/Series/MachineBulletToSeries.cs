/*
 * Turns part of the owner's machine gun damage into the element that a subclass names, and puts a
 * buff on the target. It works in the middle damage step, on the hit's array of damage per series.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>A part of the gun's plain damage becomes that of an element, and brings the element's buff along.</summary>
public abstract class MachineBulletToSeries : ParamGemEffect<MachineBulletToSeries.Data>
{
    protected abstract ESeriesType Series { get; }

    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        OnDamage(MessageConst.BattleMiddleCalc, OnBattleMiddleCalc);
    }

    void OnBattleMiddleCalc(DamageInfo info)
    {
        if (info.attacker.Id != owner.Id || info.skill.Data.SkillId != (int)EWeaponType.MACHINE_GUN) return;
        float total = 0;
        foreach (float part in info.SerisAtk) total += part;
        // The share is of the whole hit, but no more than the plain part is moved, lest that go
        // below 0. Plain 20, others 80 and a share of 0.3 move 20, not 30.
        float moved = MathF.Min(info.SerisAtk[(int)ESeriesType.PHY], total * data.dmgDelta);
        info.SerisAtk[(int)ESeriesType.PHY] -= moved;
        info.SerisAtk[(int)Series] = moved;
        // An id without a template brings no buff, but the damage has moved all the same.
        if (BuffTemplate.Get(data.buffId) is { } buff) info.defender!.AddBuff(info.attacker, info.skill, buff);
    }

    public record struct Data
    {
        public float dmgDelta;
        [Largest] public int buffId;
    }
}
