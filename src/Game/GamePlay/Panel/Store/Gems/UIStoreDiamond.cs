namespace GamePlay.Panel;

/// <summary>The shelf with gems, for whoever lacks them somewhere else.</summary>
public sealed class UIStoreDiamond : UIPanelBase
{
    [Child] UIStoreGemGroup gemRoot = null!;

    public override string PrefabPath => "Store/UIStoreDiamond";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 10001;

    public override void OnOpen(object[] args) => gemRoot.Init();

    public override void OnClose() { }
}
