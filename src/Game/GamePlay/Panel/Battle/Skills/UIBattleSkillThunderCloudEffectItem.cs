using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Bolts until the next thunder cloud.</summary>
public sealed class UIBattleSkillThunderCloudEffectItem : UIBattleSkillEffectItem<CallThunderCloud>
{
    public override int GetCount() => effect.MaxCount - effect.AtkCount;
}
