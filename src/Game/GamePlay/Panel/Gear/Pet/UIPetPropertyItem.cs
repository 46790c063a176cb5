using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A value of a pet, and what the next step makes of it.</summary>
public sealed class UIPetPropertyItem : UIItemBase
{
    Text txt_name = null!, txt_value = null!, txt_newValue = null!;
    SceneObject go_arrow = null!;

    public override void Awake()
    {
        txt_name = MComponent.GetComp<Text>("txt_name")!;
        txt_value = MComponent.GetComp<Text>("txt_value")!;
        txt_newValue = MComponent.GetComp<Text>("txt_newValue")!;
        go_arrow = MComponent.GetObj<SceneObject>("go_arrow")!;
    }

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
    SceneObject go_new = null!, go_arrow = null!;

    public override void Awake()
    {
        go_new = MComponent.GetObj<SceneObject>("go_new")!;
        go_arrow = MComponent.GetObj<SceneObject>("go_arrow")!;
    }

    public void ShowNew(bool status)
    {
        go_new.SetActive(status);
        go_arrow.SetActive(status);
    }
}
