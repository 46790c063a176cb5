using ConfigData;

namespace GamePlay.Panel;

/// <summary>Everything that a stone may be recast into. Opened with its id.</summary>
public sealed class UIStoneWashProperty : UIPanelBase
{
    [Child] UIItemGroupLogic<UIStoneWashPropertyItem> itemGroup = null!;

    public override string PrefabPath => "UIStone/UIStoneWashProperty";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void OnOpen(object[] args)
    {
        foreach (Stone.Data stone in StoneManager.GetWashStones(StoneManager.GetStoneConfig((int)args[0])!, addSelf: true)) itemGroup.AddItem().SetData(stone);
    }

    public override void OnClose() { }
}
