using Quelto.Plimsa.Core.Extensions;

namespace Quelto.ZIF.Internal;

/// <summary>One advert of the histories, as it is kept on this device.</summary>
sealed class ZifAdData
{
    /// <summary>Of the impression.</summary>
    public string? Id;
    public string? Placement;
    public string? AdNetwork;
    public double? Cpm;
    public string? CreativeId;
    public string? ReviewCreativeId;
    public bool IsShown;
    public bool? IsClicked;

    /// <summary>The seconds that the advert lasts.</summary>
    public int? Duration;
    public bool? IsSkipped;
    public string? Date;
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
