using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A chest on the way through a chapter.</summary>
public sealed class ChestMark : UIItemBase
{
    SceneObject goReached = null!, goFull = null!, goEmptied = null!;
    Text txtPercent = null!;

    public override void Awake()
    {
        goReached = MComponent.GetObj<SceneObject>("goReached")!;
        goFull = MComponent.GetObj<SceneObject>("goFull")!;
        goEmptied = MComponent.GetObj<SceneObject>("goEmptied")!;
        txtPercent = MComponent.GetComp<Text>("txtPercent")!;
    }

    public void Show(int percent, int progress, bool isEmptied)
    {
        goReached.SetActive(progress >= percent);
        goFull.SetActive(!isEmptied);
        goEmptied.SetActive(isEmptied);
        txtPercent.Content = $"{percent}%";
    }
}
