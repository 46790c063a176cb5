namespace GamePlay.Panel;

/// <summary>One star of an outfit.</summary>
public sealed class UISkinSelectStar : UIItemBase
{
    SceneObject goStar = null!, goEff = null!;

    public override void Awake()
    {
        goStar = MComponent.GetObj<SceneObject>("goStar")!;
        goEff = MComponent.GetObj<SceneObject>("goEff")!;
        goEff.SetActive(false);
    }

    public void Show(bool isReached) => goStar.SetActive(isReached);

    /// <summary>A flash for a star that has just come.</summary>
    public void ShowEff() => goEff.SetActive(true);
}
