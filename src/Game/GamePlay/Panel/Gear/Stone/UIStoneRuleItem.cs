/*
 * Writes one merge rule as a pair of texts, each in the colour of its quality.
 */
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>What stones of one quality become.</summary>
public sealed class UIStoneRuleItem : UIItemBase
{
    [Child] Text txtLeft = null!, txtRight = null!;

    /// <summary>
    /// The quality above must have a name and a colour too, so the highest one can't be passed;
    /// UIStoneMergeRules stops before Quality7.
    /// </summary>
    public void SetQuality(EQuality quality)
    {
        txtLeft.Content = $"{Name(quality)} x{Constants.STONE_QUALITY_MERGE_COUNT[quality]}";
        txtRight.Content = $"{Name(quality + 1)} x1";
        txtLeft.Color = UIStoneDetail.StoneNameColorConfig[quality];
        txtRight.Color = UIStoneDetail.StoneNameColorConfig[quality + 1];
    }

    static string Name(EQuality quality) => Utils.GetLanguage($"EquipGemName{(int)quality}b");
}
