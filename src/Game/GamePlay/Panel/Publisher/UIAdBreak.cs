namespace GamePlay.Panel;

/// <summary>Says that an advert is coming, once a day, and offers the card for a game without them.</summary>
public sealed class UIAdBreak : UIPublisherPanel
{
    Action<bool> callback = null!;
    InterstitialType type;

    public override string PrefabPath => "Ad/UIAdBreak";
    public override int SortingOrder => 9990;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.CardChange] = OnCardChange };

    public override void Awake()
    {
        BindItem<UINoAdItem>("btnNoAd")!.SetActive(true);
        MComponent.GetComp<MButton>("btnShow", () =>
        {
            callback(true);
            SDKManager.ShowInterstitial(null, type);
            CloseSelfPanel();
        });
    }

    /// <summary>Takes what to call when the player goes on, and the occasion.</summary>
    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        (callback, type) = ((Action<bool>)args[0], (InterstitialType)args[1]);
    }

    public override void OnClose()
    {
        base.OnClose();
        RewardVideoManager.Instance.InterstitialSkipShowCount++;
    }

    void OnCardChange(object[] args)
    {
        if (SDKManager.CheckSkipAd(AdType.RewardVideo)) CloseSelfPanel();
    }
}
