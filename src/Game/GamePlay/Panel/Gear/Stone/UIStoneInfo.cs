/*
 * Shows a tip about one stone, drawn by UIStoneDetail.ShowStone from the stone's config row and
 * not from anything the player holds.
 */
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Explains a stone that the player may not have. Opened with its id.</summary>
public sealed class UIStoneInfo : UIPanelBase
{
    [Child] UIStoneItem item = null!;
    [Child] Image imgBG = null!;
    [Child] Text txtName = null!, txtDesc = null!;

    public override string PrefabPath => "UIStone/UIStoneInfo";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 16000;

    public override void OnOpen(object[] args)
    {
        AudioMgr.Instance.PlaySound("ui_tips");
        // The first argument must be the id, as an int, of a stone that has a config row.
        UIStoneDetail.ShowStone(StoneManager.GetStoneConfig((int)args[0])!, false, item, imgBG, txtName, txtDesc);
    }

    public override void OnClose() { }
}
