using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>Hits in front of a dashing boss: another area for each dash, open as long as it lasts.</summary>
[Bullet("Boss6ComboBullet")]
public sealed class Boss6ComboBullet : BulletState
{
    readonly Collider[] combos = new Collider[3];
    float[] comboRepels = [];

    /// <summary>The dash at hand, from 1.</summary>
    int comboIndex;

    Collider Combo => combos[Math.Clamp(comboIndex, 1, combos.Length) - 1];

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        for (int i = 0; i < combos.Length; i++)
        {
            combos[i] = refCollector!.GetComp<Collider>($"Combo{i + 1}")!;
            combos[i].Enabled = false;
        }
        comboIndex = 1;
        collider = Combo;
        FaceTo(caster.faceSide == EFaceSide.Right);
        comboRepels = Params.Sum<ParamData>(Data.Param).comboRepels;
    }

    public override void OnCasterEvent(string animName, string eventName)
    {
        if (animName != Boss6ComboSkill.SKILL_ANIM) return;
        if (eventName == Boss6ComboSkill.ATK_START_EVENT)
        {
            collider = Combo;
            collider.Enabled = true;
        }
        else if (eventName == Boss6ComboSkill.ATK_END_EVENT)
        {
            collider!.Enabled = false;
            hitRecords.Clear();
            comboIndex = Math.Min(comboIndex + 1, comboRepels.Length - 1);
        }
    }

    public override void OnHit(UnitState unit)
    {
        SingleDamage(unit);
        unit.OnRepel(caster.GetPosition(), comboRepels[comboIndex], new(caster.faceSide == EFaceSide.Right ? 1 : -1, 0));
    }

    public record struct ParamData
    {
        /// <summary>How hard each dash throws back; the first entry is never used.</summary>
        [Latest] public float[] comboRepels;
    }
}
