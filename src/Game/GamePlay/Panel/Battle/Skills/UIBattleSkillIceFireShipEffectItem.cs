using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Throws until the ship of ice comes.</summary>
public sealed class UIBattleSkillIceFireShipEffectItem : UIBattleSkillEffectItem<IceTriggerCountToFire>
{
    /// <summary>While the ship rests, the count goes on.</summary>
    public override int GetCount() => Math.Max(0, effect.MaxCount - effect.CurCount);
}
