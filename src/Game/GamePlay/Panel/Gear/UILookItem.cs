namespace GamePlay.Panel;

/// <summary>Something to wear in a row of others: picture, quality, lock and dot.</summary>
public abstract class UILookItem : UIItemBase
{
    UIImageItem imgIcon = null!, img_quality = null!;
    SceneObject goEffectUp = null!;

    protected SceneObject goSelect = null!, goLock = null!, goRed = null!;

    public override void Awake()
    {
        imgIcon = BindItem<UIImageItem>("imgIcon")!;
        img_quality = BindItem<UIImageItem>("img_quality")!;
        goEffectUp = MComponent.GetObj<SceneObject>("goEffectUp")!;
        goSelect = MComponent.GetObj<SceneObject>("goSelect")!;
        goSelect.SetActive(false);
        goLock = MComponent.GetObj<SceneObject>("goLock")!;
        goRed = MComponent.GetObj<SceneObject>("goRed")!;
        MComponent.GetComp<MButton>("btnSelect", OnSelect);
    }

    public abstract void OnSelect();

    protected void Show(string? icon, EQuality quality)
    {
        imgIcon.SetImage(icon, true);
        img_quality.SetImage(Constants.QUALITY_BG_DIC.GetValueOrDefault(quality), false);
        QualityEffect.Show(goEffectUp, Constants.QUALITY_MONEY_EFF_DIC, quality);
    }
}
