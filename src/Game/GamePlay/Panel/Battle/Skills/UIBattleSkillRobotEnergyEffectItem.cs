using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Calls until all robots are mended.</summary>
public sealed class UIBattleSkillRobotEnergyEffectItem : UIBattleSkillEffectItem<RobotSummonToFillEnergy>
{
    public override int GetCount() => effect.MaxCount - effect.CurCount;
}
