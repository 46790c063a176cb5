namespace GamePlay.Panel;

/// <summary>How many stones of each quality make one of the next.</summary>
public sealed class UIStoneMergeRules : UIPanelBase
{
    [Child] UIItemGroupLogic<UIStoneRuleItem> itemGroup = null!;

    public override string PrefabPath => "UIStone/UIStoneMergeRules";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void OnOpen(object[] args)
    {
        for (EQuality quality = EQuality.Quality1; quality < EQuality.Quality7; quality++) itemGroup.AddItem().SetQuality(quality);
    }

    public override void OnClose() { }
}
