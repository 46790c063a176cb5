using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One of the difficulties, and the chance that it gives.</summary>
public sealed class UIModTaskDiffItem : UIItemBase
{
    UIImageItem imgIcon = null!;
    Text txtName = null!, txtRatio = null!;
    SceneObject goLock = null!;

    public override void Awake()
    {
        imgIcon = BindItem<UIImageItem>("imgIcon")!;
        txtName = MComponent.GetComp<Text>("txtName")!;
        txtRatio = MComponent.GetComp<Text>("txtRatio")!;
        goLock = MComponent.GetObj<SceneObject>("goLock")!;
    }

    public void SetData(ChapterDiff.Data data)
    {
        Color color = Color.TryParse(data.Color!, out Color parsed) ? parsed : Color.White;
        imgIcon.SetImage(data.Icon, true);
        imgIcon.SetColor(color);
        txtName.Content = Utils.GetLanguage(data.Name!);
        txtName.Color = txtRatio.Color = color;
        bool isLocked = ChapterManager.Instance.ChapterId < data.Unlock;
        goLock.SetActive(isLocked);
        txtRatio.Owner.SetActive(!isLocked);
        txtRatio.Content = data.Ratio ?? "";
    }
}
