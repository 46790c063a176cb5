using GamePlay.Guide.Base;

namespace GamePlay.Panel;

/// <summary>Leads the player to the shelter, as soon as he can pay for its first room.</summary>
public sealed class Guide_Shelter : GuideBase
{
    const int Room = 1;

    /// <summary>How dark the screen gets at the first press.</summary>
    const float Dark = 100;

    public override GuideConst.GuideId GuideId => GuideConst.GuideId.Shelter;

    /// <summary>
    /// While the room is being built there is no button to press. Whoever has built it by himself knows the way, and keeps what its next level
    /// costs.
    /// </summary>
    public override bool CheckStart()
    {
        ShelterManager shelter = ShelterManager.Instance;
        return FunctionUnlockMgr.Instance.IsUnlock(EFunction.Shelter) && ShelterManager.IsRoomUnlock(Room) && shelter.GetShelterLv(Room) == 0
            && !shelter.HasShelterUpgradeWaitTime(Room) && shelter.CanUpgradeByPlayerLv(Room)
            && MoneyManager.Instance.CheckMoney(shelter.GetShelterUpgradeNeedMoney(Room));
    }

    public override List<GuideStep> SetStepList()
    {
        DLog.Log("Start Guide [Shelter]");
        return
        [
            new GuideStep_HideSkip(),
            new GuideStep_WaitPanelOpen(typeof(UIBottom)),
            new GuideStep_WaitTime(0.2f, false),
            new GuideStep_RunTask(HidePlayFinger),
            new GuideStep_ClickTarget(typeof(UIBottom), GuideConst.BottomShelter, "", 0, 0, "click1", Dark),
            new GuideStep_WaitPanelOpen(typeof(UIShelter)),
            new GuideStep_WaitTime(0.2f, false),
            new GuideStep_ClickTarget(typeof(UIShelter), GuideConst.ShelterRoom1, "", 0, 0, "click2", 0),
            new GuideStep_WaitPanelOpen(typeof(UIShelterInfo)),
            new GuideStep_WaitTime(0.6f, false),
            new GuideStep_ClickTarget(typeof(UIShelterInfo), GuideConst.ShelterInfoUpgrade, "", 0, 0, "click3", 0),
            new GuideStep_MarkFinish(),
        ];
    }

    static void HidePlayFinger() => UIManager.Instance.GetOpenPanel<UIMain>()?.GetGuideTarget(GuideConst.MainPlayChapter1Tips)?.Owner.SetActive(false);
}
