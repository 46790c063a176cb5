using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One battery of the gauge.</summary>
public sealed class UIBattleBatteryItem : UIItemBase
{
    const float FlashTime = 1.45f;

    static readonly Color Full = new(0, 1, 0);

    [Child] Image imgItem = null!;
    [Child] SceneObject goEffect = null!;

    /// <summary>Lights the battery with a flash, or puts it out.</summary>
    public void SetEnable(bool enabled)
    {
        imgItem.Enabled = enabled;
        goEffect.SetActive(enabled);
        if (enabled) StartSingleTimer(FlashTime, () => goEffect.SetActive(false));
    }

    public void SetFull() => imgItem.Color = Full;
}
