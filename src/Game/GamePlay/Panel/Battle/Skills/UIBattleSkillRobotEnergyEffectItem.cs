using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Shows on the robot's icon how many calls are left until all robots are mended.</summary>
public sealed class UIBattleSkillRobotEnergyEffectItem : UIBattleSkillEffectItem<RobotSummonToFillEnergy>
{
    public override int GetCount() => effect.MaxCount - effect.CurCount;
}
