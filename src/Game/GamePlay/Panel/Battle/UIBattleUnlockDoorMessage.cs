using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Asks whether a door may be opened for a video or for gems.</summary>
public sealed class UIBattleUnlockDoorMessage : UIMessageBox
{
    [Child("txt_content2")] Text txtContent2 = null!;

    public override string PrefabPath => "Battle/Main/UIBattleUnlockDoorMessage";
    public override bool HoldsBattle => true;

    /// <summary>Below the shop for gems, which opens from it.</summary>
    public override int SortingOrder => 10000;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.AddExtReqRvCount] = _ => ShowLimit() };

    public static new void Open(UIMessageBoxItem.OpenData openData) => UIManager.Instance.OpenPanelSync<UIBattleUnlockDoorMessage>(openData);

    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        ShowLimit();
    }

    /// <summary>How many doors can still be opened for videos today, when there is a limit.</summary>
    void ShowLimit()
    {
        bool isLimited = ABConfig.rvDoorLimit.Open && !SDKManager.CheckSkipAd(AdType.RewardVideo);
        txtContent2.Owner.SetActive(isLimited);
        RewardVideoManager videos = RewardVideoManager.Instance;
        if (isLimited) txtContent2.Content = Utils.FormatLanguage("AdOpenDoor", videos.GetTodayRemainRvDoorCount(), videos.GetTodayMaxRvDoorCount());
    }
}
