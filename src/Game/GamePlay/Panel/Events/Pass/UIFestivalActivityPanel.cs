namespace GamePlay.Panel;

/// <summary>The event of a festival: candy, which lies in battles or is bought for gems, opens one reward after the other.</summary>
public sealed class UIFestivalActivityPanel : UIPanelBase
{
    /// <summary>The free pass and the one for sale.</summary>
    static readonly List<int> passGroup = [18, 19];

    [Child] UIFestivalGroup go_part1 = null!;

    public override string PrefabPath => "FestivalActivity/UIFestivalActivityPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void OnOpen(object[] args)
    {
        go_part1.Show(passGroup);
        SDKManager.TrackPurchaseShow(ConfigData.Pass.Get(passGroup[1])!.ProductId!, PurchaseType.Halloween);
    }

    public override void OnClose() { }
}
