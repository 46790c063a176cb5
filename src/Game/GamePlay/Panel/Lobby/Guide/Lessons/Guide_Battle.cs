using GamePlay.Battle;
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

/// <summary>Remembers that the player has come into his first battle.</summary>
public sealed class Guide_Battle : GuideBase
{
    public override GuideConst.GuideId GuideId => GuideConst.GuideId.Battle;

    public override bool CheckStart() => BattleManager.Instance is { inBattle: true, data.ChapterId: 0 };

    public override List<GuideStep> SetStepList()
    {
        DLog.Log("Start Guide [Battle]");
        return [new GuideStep_MarkFinish()];
    }
}
