namespace GamePlay.Panel;

/// <summary>One star of an outfit.</summary>
public sealed class UISkinSelectStar : UIItemBase
{
    [Child] SceneObject goStar = null!, goEff = null!;

    public override void Awake()
    {
        goEff.SetActive(false);
    }

    public void Show(bool isReached) => goStar.SetActive(isReached);

    /// <summary>A flash for a star that has just come.</summary>
    public void ShowEff() => goEff.SetActive(true);
}
