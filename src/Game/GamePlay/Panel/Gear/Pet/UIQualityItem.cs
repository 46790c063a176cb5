using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Names a quality, with the step within it.</summary>
public sealed class UIQualityItem : UIItemBase
{
    [Child] Text txt_quality = null!;
    [Child] UIImageItem img_bg = null!;

    public void SetData(EQuality quality, int qualityLv)
    {
        Quality.Data row = Quality.Get(quality)!;
        txt_quality.Content = Utils.GetLanguage(row.Name!) + (qualityLv > 0 ? $" +{qualityLv}" : "");
        img_bg.SetImage(row.PetBgQuality, false);
    }
}
