using GamePlay.Guide.Base;

namespace GamePlay.Panel;

/// <summary>Shows whoever looks at his gear that there is a pet, and how it comes along.</summary>
public sealed class Guide_Pet : GuideBase
{
    /// <summary>How dark the screen gets at the first press.</summary>
    const float Dark = 100;

    public override GuideConst.GuideId GuideId => GuideConst.GuideId.Pet;

    public override bool CheckStart() =>
        ABConfig.petABConfig.Open && FunctionUnlockMgr.Instance.IsUnlock(EFunction.Pet) && UIManager.Instance.IsPanelOpen<UIEquip>()
        && PetManager.Instance.GetUnlockPet() is [var first, ..] && !PetManager.Instance.IsUp(first.id) && PetManager.Instance.GetFirstEmptySeatIndex() >= 0;

    public override List<GuideStep> SetStepList()
    {
        DLog.Log("Start Guide [Pet]");
        return
        [
            new GuideStep_HideSkip(),
            new GuideStep_WaitPanelOpen(typeof(UIEquip)),
            new GuideStep_WaitTime(0.6f, false),
            new GuideStep_ClickTarget(typeof(UIEquip), GuideConst.EquipPet, "", 0, 0, "click5", Dark),
            new GuideStep_WaitPanelOpen(typeof(UIPet)),
            new GuideStep_WaitTime(0.6f, false),
            new GuideStep_ClickTarget(typeof(UIPet), GuideConst.PetFirst, "", 0, 0, "click4", 0),
            new GuideStep_WaitPanelOpen(typeof(UIPetDetail)),
            new GuideStep_WaitTime(0.6f, false),
            new GuideStep_ClickTarget(typeof(UIPetDetail), GuideConst.PetDetailUse, "", 0, 0, "click6", 0),
            new GuideStep_MarkFinish(),
        ];
    }
}
