using ConfigData;

namespace GamePlay.Battle;

/// <summary>Ice around its carrier.</summary>
[Buff("FreezeBuff")]
public sealed class FreezeBuff(UnitState caster, UnitState carrier, SkillObj? skill, BuffTemplate.Data buffModel) : BuffObj(caster, carrier, skill, buffModel)
{
    internal const string ThawPath = "Assets/Bundles/Prefabs/Battle/Effect/Thaw.prefab";

    public override void OnOccur(BuffObj buffObj, int modifyStack)
    {
        base.OnOccur(buffObj, modifyStack);
        if (carrier.freezeEffect.Exists()) carrier.freezeEffect.Freeze(true);
    }

    public override void OnRemoved(BuffObj buffObj)
    {
        base.OnRemoved(buffObj);
        if (carrier.freezeEffect.Exists()) carrier.freezeEffect.Freeze(false);
        carrier.PlayHitEffect(ThawPath);
    }
}
