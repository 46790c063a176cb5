using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Shows on the frost bomb's icon how many throws are left until the ship of ice comes.</summary>
public sealed class UIBattleSkillIceFireShipEffectItem : UIBattleSkillEffectItem<IceTriggerCountToFire>
{
    /// <summary>The throws are counted on while the ship rests, beyond those that it takes.</summary>
    public override int GetCount() => Math.Max(0, effect.MaxCount - effect.CurCount);
}
