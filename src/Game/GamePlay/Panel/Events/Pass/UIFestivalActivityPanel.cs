namespace GamePlay.Panel;

/// <summary>The track of a festival: candy is found in battles, or bought for gems.</summary>
public sealed class UIFestivalActivityPanel : UIPanelBase
{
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
