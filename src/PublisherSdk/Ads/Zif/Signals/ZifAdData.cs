using Quelto.Plimsa.Core.Extensions;

namespace Quelto.ZIF.Internal;

/// <summary>What became of one advert. This device remembers some of them, and tells the ad network.</summary>
sealed class ZifAdData
{
    /// <summary>Names the advert from its request to its end.</summary>
    public string? Id;
    public string? Placement;
    public string? AdNetwork;

    /// <summary>What the advert earns.</summary>
    public double? Cpm;

    /// <summary>What the advert shows.</summary>
    public string? CreativeId;

    /// <summary>What it shows, by the name that a review of the adverts has for it.</summary>
    public string? ReviewCreativeId;
    public bool IsShown;
    public bool? IsClicked;

    /// <summary>The seconds that the advert lasts.</summary>
    public int? Duration;
    public bool? IsSkipped;
    public string? Date;

    /// <summary>The program that it is for.</summary>
    public string? PromotedAppId;

    /// <summary>Takes over what has become known since.</summary>
    public void Update(ZifAdData data)
    {
        AdNetwork ??= data.AdNetwork;
        CreativeId ??= data.CreativeId;
        ReviewCreativeId ??= data.ReviewCreativeId;
        PromotedAppId ??= data.PromotedAppId;
        Cpm ??= data.Cpm;
        IsClicked ??= data.IsClicked;
        Duration ??= data.Duration;
        IsSkipped ??= data.IsSkipped;
        (Date, IsShown) = (data.Date, data.IsShown);
    }

    /// <summary>As the ad network gets it.</summary>
    public Dictionary<string, object> ToDictionary()
    {
        Dictionary<string, object> values = new() { ["placement"] = Placement! };
        values.AddIfNotNull("crea_id", CreativeId);
        values.AddIfNotNull("review_crea_id", ReviewCreativeId);
        values.AddIfNotNull("ad_network", AdNetwork);
        values.AddIfNotNull("cpm", Cpm);
        values.AddIfNotNull("date", Date);
        values.AddIfNotNull("duration", Duration);
        values.Add("is_shown", IsShown.ToInt());
        values.AddIfNotNull("is_clicked", IsClicked.ToInt());
        values.AddIfNotNull("is_skipped", IsSkipped.ToInt());
        values.AddIfNotNull("promoted_app_id", PromotedAppId);
        return values;
    }
}
