using Quelto.Plimsa.Core;

namespace GamePlay.Manager;

/// <summary>The names under which the attribution service counts our milestones.</summary>
public sealed class AttributionTokensAsset : SettingsAsset<AttributionTokensAsset>
{
    /// <summary>The first consumable purchases, by their number.</summary>
    public Dictionary<int, string> Purchases = [];

    /// <summary>Chapters, when they are left behind.</summary>
    public Dictionary<int, string> Chapters = [];

    /// <summary>What an advert has earned.</summary>
    public string AdRevenue = "";

    /// <summary>Empty until the game has started.</summary>
    public static AttributionTokensAsset Current { get; set; } = new();
}
