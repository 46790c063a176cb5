/*
 * Base for selectable items in a row. It binds the click and draws picture, frame and quality
 * effect through Show; subclasses decide what a selection does and drive the lock, dot and
 * selection mark.
 */
namespace GamePlay.Panel;

/// <summary>Something to wear in a row of others: picture, quality, lock and dot.</summary>
public abstract class UILookItem : UIItemBase
{
    [Child] UIImageItem imgIcon = null!, img_quality = null!;
    [Child] SceneObject goEffectUp = null!;

    [Child] protected SceneObject goSelect = null!, goLock = null!, goRed = null!;
    [Child] MButton btnSelect = null!;

    /// <summary>
    /// A subclass that overrides this must call it, or its clicks never reach OnSelect.
    /// </summary>
    public override void Awake()
    {
        goSelect.SetActive(false);
        BindClick(btnSelect, OnSelect);
    }

    public abstract void OnSelect();

    protected void Show(string? icon, EQuality quality)
    {
        imgIcon.SetImage(icon, true);
        // A quality without an entry gives the default instead of throwing.
        img_quality.SetImage(Constants.QUALITY_BG_DIC.GetValueOrDefault(quality), false);
        QualityEffect.Show(goEffectUp, Constants.QUALITY_MONEY_EFF_DIC, quality);
    }
}
