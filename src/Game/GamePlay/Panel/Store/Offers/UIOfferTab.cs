using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A tab that stands for an offer, made when the offers are known.</summary>
public sealed class UIOfferTab : UIItemBase
{
    [Child] UIImageItem imgIcon = null!;
    [Child] Text txtName = null!;
    [Child] SceneObject CommonRedDot = null!;

    public void Set(UISwitch group, int id, string? icon, string name)
    {
        UISwitchItem tab = uiObj!.Get<UISwitchItem>()!;
        (tab.id, tab.group) = (id, group);
        group.Reg(tab);
        imgIcon.SetImage(icon, false);
        txtName.Content = name;
    }

    public void SetRed(bool isRed) => CommonRedDot.SetActive(isRed);
}
