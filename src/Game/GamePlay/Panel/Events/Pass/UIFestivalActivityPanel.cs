namespace GamePlay.Panel;

/// <summary>The track of a festival: candy is found in battles, or bought for gems.</summary>
public sealed class UIFestivalActivityPanel : UIPanelBase
{
    static readonly List<int> passGroup = [18, 19];

    public override string PrefabPath => "FestivalActivity/UIFestivalActivityPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void OnOpen(object[] args)
    {
        UIFestivalGroup track = BindItem<UIFestivalGroup>("go_part1")!;
        track.Show(passGroup);
        SDKManager.TrackPurchaseShow(ConfigData.Pass.Get(passGroup[1])!.ProductId!, PurchaseType.Halloween);
    }

    public override void OnClose() { }
}
