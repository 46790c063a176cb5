using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A card that comes with a pet's quality. A touch explains it.</summary>
public sealed class UIPetQualityPropertyItem : UIItemBase
{
    /// <summary>The distance from the cell's middle to the tip of the bubble.</summary>
    const float BubbleDistance = 70;

    [Child] UIImageItem img_bgquality = null!, img_icon = null!, img_quality = null!;
    [Child] Text txt_name = null!;
    [Child] SceneObject go_lock = null!, goCenter = null!;
    [Child] MButton btn_self = null!;
    PropertyUnlock data = null!;

    public override void Awake()
    {
        BindClick(btn_self, OnClick);
    }

    public void SetData(PropertyUnlock data, bool unlock)
    {
        this.data = data;
        Quality.Data quality = Quality.Get(data.unlockQuality)!;
        txt_name.Content = data.name != "" ? data.name : Utils.GetLanguage(quality.Name!);
        img_bgquality.SetImage(quality.ItemBg, false);
        img_quality.SetImage(quality.PetBgQuality, false);
        img_icon.SetImage(BattleLearn.Get(data.chooseId)!.Icon, false);
        go_lock.SetActive(!unlock);
    }

    void OnClick() => OpenPanel<UILearnPropertyPopup>(new UILearnPropertyPopup.OpenData { propertyUnlock = data, pos = goCenter.Position, targetOffsetY = BubbleDistance });
}
