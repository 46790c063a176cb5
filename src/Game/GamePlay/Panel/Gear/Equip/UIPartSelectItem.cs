using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A slot by which the stones can be filtered.</summary>
public sealed class UIPartSelectItem : UIItemBase
{
    [Child] Text txt_part = null!, txt_part_unselect = null!;
    [Child] UIImageItem img_icon = null!, img_icon_unselect = null!;
    [Child] SceneObject goSelect = null!, goUnselect = null!;
    [Child] MButton btn_this = null!;
    EEquipPart part;
    Action<EEquipPart>? callback;

    public override void Awake()
    {
        BindClick(btn_this, OnClick);
    }

    public void SetPart(EEquipPart part, Action<EEquipPart> callback)
    {
        (this.part, this.callback) = (part, callback);
        Part.Data row = Part.Get(part)!;
        Utils.SetLang(txt_part, row.Name!);
        Utils.SetLang(txt_part_unselect, row.Name!);
        img_icon.SetImage(row.Icon, false);
        img_icon_unselect.SetImage(row.Icon, false);
    }

    public void Select(EEquipPart current)
    {
        goSelect.SetActive(current == part);
        goUnselect.SetActive(current != part);
    }

    void OnClick()
    {
        AudioMgr.Instance.PlaySound("ui_select");
        callback?.Invoke(part);
    }
}
