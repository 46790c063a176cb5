/*
 * Shows the kind and amount of what a room has to collect; UIShelterRoom calls SetData before it
 * switches the item on, and a click claims the reward for the row kept from then.
 */
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>What a room has earned. A touch takes it.</summary>
public sealed class UIShelterRoomOutput : UIItemBase
{
    [Child] SceneObject goFull = null!;
    [Child] Text txtNum = null!;
    [Child] UIImageItem imgIcon = null!;
    [Child] MButton btnSelf = null!;
    ShelterUnlock.Data data = null!;

    public override void Awake()
    {
        BindClick(btnSelf, OnSelfBtnClick);
    }

    public void SetData(ShelterUnlock.Data row)
    {
        data = row;
        imgIcon.SetImage(MoneyConfig.Get(row.MoneyId)!.Icon, false);
        ShelterManager shelter = ShelterManager.Instance;
        // With a limit of 3600 seconds, a reward last taken at 1000 counts as full from 4600 on.
        goFull.SetActive(Utils.GetTime() - shelter.GetShelterGetTime(row.Id) >= ShelterManager.GetMaxRewardSeconds());
        txtNum.Content = $"x{shelter.GetShelterRoomCanRewardNum(row.Id)}";
    }

    public void OnSelfBtnClick()
    {
        DLog.Log("领取 " + MoneyManager.GetMoneyName(data.MoneyId));
        ShelterManager.Instance.GetShelterRoomReward(data.Id);
    }
}
