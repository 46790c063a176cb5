/*
 * Adds cdDelta to the owner's shared cooldown change for all skills, on top of what is there
 * already.
 */
namespace GamePlay.Battle;

/// <summary>All skills come back sooner.</summary>
[GemEffect("AddAllWeaponCdDeltaEffect")]
public sealed class AddAllWeaponCdDeltaEffect : ParamGemEffect<AddAllWeaponCdDeltaEffect.Data>
{
    public override void OnCreate(GemEffectCreateData createData)
    {
        base.OnCreate(createData);
        owner.data.AllSkillCdDelta += data.cdDelta;
    }

    public record struct Data
    {
        public float cdDelta;
    }
}
