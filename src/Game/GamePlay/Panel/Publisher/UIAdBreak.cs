namespace GamePlay.Panel;

/// <summary>Says that an advert is coming, once a day, and offers the card for a game without them.</summary>
public sealed class UIAdBreak : UIPublisherPanel
{
    [Child] UINoAdItem btnNoAd = null!;
    [Child] MButton btnShow = null!;
    Action<bool> callback = null!;
    InterstitialType type;

    public override string PrefabPath => "Ad/UIAdBreak";
    public override int SortingOrder => 9990;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.CardChange] = OnCardChange };

    public override void Awake()
    {
        btnNoAd.SetActive(true);
        BindClick(btnShow, () =>
        {
            callback(true);
            SDKManager.ShowInterstitial(null, type);
            CloseSelfPanel();
        });
    }

    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        (callback, type) = (OpenData)args[0];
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

    /// <param name="callback">Called when the player goes on.</param>
    /// <param name="type">The occasion.</param>
    public readonly record struct OpenData(Action<bool> callback, InterstitialType type);
}
