using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Shows on the storm coil's icon how many bolts are left until the next thunder cloud.</summary>
public sealed class UIBattleSkillThunderCloudEffectItem : UIBattleSkillEffectItem<CallThunderCloud>
{
    public override int GetCount() => effect.MaxCount - effect.AtkCount;
}
