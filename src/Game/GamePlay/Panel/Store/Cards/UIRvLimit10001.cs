using Engine.UI;

namespace GamePlay.Panel;

/// <summary>
/// Says that today's videos are used up, and sells the cards for a game without adverts. Who buys one gets at once what the video
/// was for. Opened with the action that gives it.
/// </summary>
public sealed class UIRvLimit10001 : UINoAdCardPanel
{
    [Child] Text txt_title = null!;
    Action<bool>? OnComplete;

    public override string PrefabPath => "Battle/NoAd/UIRvLimit";
    public override int SortingOrder => 10001;

    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        OnComplete = args is [Action<bool> onComplete, ..] ? onComplete : null;
        RewardVideoManager videos = RewardVideoManager.Instance;
        if (ABConfig.rvDoorLimit.Open) txt_title.Content = Utils.FormatLanguage("UINoAds7", videos.TodayRvDoorCount, videos.GetTodayMaxRvDoorCount());
        else if (ABConfig.rvLimit.Open) txt_title.Content = Utils.FormatLanguage("UINoAds7", videos.TodayRvCount, videos.GetTodayMaxRvCount());
    }

    protected override void OnCardChange(object[] args)
    {
        base.OnCardChange(args);
        if (!SDKManager.CheckSkipAd(AdType.RewardVideo)) return;
        Action<bool>? callback = OnComplete;
        OnComplete = null;
        callback?.Invoke(true);
        CloseSelfPanel();
    }
}
