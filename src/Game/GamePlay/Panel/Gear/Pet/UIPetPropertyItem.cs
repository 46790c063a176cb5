using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A value of a pet, and what the next step makes of it.</summary>
public sealed class UIPetPropertyItem : UIItemBase
{
    [Child] Text txt_name = null!, txt_value = null!, txt_newValue = null!;
    [Child] SceneObject go_arrow = null!;

    public void SetData(string name, string value, string newValue)
    {
        txt_name.Content = name;
        txt_value.Content = value;
        txt_newValue.Content = newValue;
        txt_newValue.Owner.SetActive(newValue != "");
        go_arrow.SetActive(newValue != "");
    }
}

/// <summary>Stands between what is and what comes next, while there is something next.</summary>
public sealed class UIPetStatus : UIItemBase
{
    [Child] SceneObject go_new = null!, go_arrow = null!;

    public void ShowNew(bool status)
    {
        go_new.SetActive(status);
        go_arrow.SetActive(status);
    }
}
