using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Explains a stone that the player may not have. Opened with its id.</summary>
public sealed class UIStoneInfo : UIPanelBase
{
    UIStoneItem item = null!;
    Image imgBG = null!;
    Text txtName = null!, txtDesc = null!;

    public override string PrefabPath => "UIStone/UIStoneInfo";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 16000;

    public override void Awake()
    {
        item = BindItem<UIStoneItem>("item")!;
        imgBG = MComponent.GetComp<Image>("imgBG")!;
        txtName = MComponent.GetComp<Text>("txtName")!;
        txtDesc = MComponent.GetComp<Text>("txtDesc")!;
    }

    public override void OnOpen(object[] args)
    {
        AudioMgr.Instance.PlaySound("ui_tips");
        UIStoneDetail.ShowStone(StoneManager.GetStoneConfig((int)args[0])!, false, item, imgBG, txtName, txtDesc);
    }

    public override void OnClose() { }
}
