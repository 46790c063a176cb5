using GamePlay.Battle;
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

/// <summary>Tells that the gun fires by itself, until the first waves are gone. No player gets it at present.</summary>
public sealed class Guide_Attack : GuideBase
{
    public override GuideConst.GuideId GuideId => GuideConst.GuideId.Attack;

    public override bool CheckStart() =>
        BattleManager.Instance is { inBattle: true, data.ChapterId: 1 } battle && battle.mapObj.GetRoom(2) is { IsUnlock: true };

    public override List<GuideStep> SetStepList()
    {
        DLog.Log("Start Guide [Attack]");
        return
        [
            new GuideStep_HideSkip(),
            new GuideStep_TipsShow(Utils.GetLanguage("Guide5"), 150),
            new GuideStep_WaitUnitsDead([1, 2]),
            new GuideStep_TipsHide(),
            new GuideStep_MarkFinish(),
        ];
    }
}
