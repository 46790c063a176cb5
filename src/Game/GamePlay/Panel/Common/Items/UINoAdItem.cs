namespace GamePlay.Panel;

/// <summary>Offers a game without adverts beside what costs a video.</summary>
public sealed class UINoAdItem : UIItemBase
{
    [Child] MButton btnItem = null!;

    /// <summary>The owner wants it to be seen.</summary>
    bool isOtherActive;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.CardChange] = OnCardChange };

    public override void Awake() => BindClick(btnItem, () => OpenPanel<UINoAdCardPanel>());

    /// <summary>Shows only to players who can buy it and haven't done so.</summary>
    public override void SetActive(bool isActive)
    {
        isOtherActive = isActive;
        base.SetActive(isActive && CanActive());
    }

    public static bool CanActive() => !SDKManager.CheckSkipAd(AdType.RewardVideo) && FunctionUnlockMgr.Instance.IsUnlock(EFunction.VipCard);

    void OnCardChange(object[] args) => SetActive(isOtherActive);
}
