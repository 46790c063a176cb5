namespace Quelto.Plimsa.Internal.Analytics;

/// <summary>An interstitial fills the screen in a break of the game; a rewarded video is watched for what it pays.</summary>
public enum AdUnitFormat { Interstitial, RewardedVideo }

/// <summary>An advert, as analytics know it. It keeps its impression id from the request to the end.</summary>
public record AdAnalyticsInfo
{
    public string? AdNetworkName { get; init; }

    /// <summary>What the advert shows.</summary>
    public string? Creative { get; init; }
    public string? ImpressionId { get; init; }

    /// <summary>The place in the game that asked for it.</summary>
    public string? AdTag { get; init; }
}

/// <summary>Something that happens to an advert once the game wants to show it.</summary>
public record AdEventAnalyticsInfo : AdAnalyticsInfo
{
    /// <summary>Battles on this device so far.</summary>
    public int? GameCount { get; init; }

    /// <summary>Adverts of this format on this device so far.</summary>
    public int AdCount { get; init; }
}

public sealed record AdShownEventAnalyticsInfo : AdEventAnalyticsInfo;

public sealed record AdClickEventAnalyticsInfo : AdEventAnalyticsInfo;

public sealed record AdShowFailedEventAnalyticsInfo : AdEventAnalyticsInfo
{
    public string? ErrorMessage { get; init; }
}

public sealed record AdClosedEventAnalyticsInfo : AdEventAnalyticsInfo
{
    /// <summary>In milliseconds.</summary>
    public int AdDuration { get; init; }

    /// <summary>Whether it was watched to its end; only for videos.</summary>
    public bool? AdReward { get; init; }
}

/// <summary>An advert that was seen, with what it has earned.</summary>
public record ImpressionAnalyticsInfo : AdAnalyticsInfo
{
    public string? AdUnitId { get; init; }
    public AdUnitFormat? AdUnitFormat { get; init; }
    public string? Currency { get; init; }
    public double? Revenue { get; init; }
    public string? NetworkPlacementId { get; init; }
}

/// <summary>An impression that our own ad network reports.</summary>
public sealed record ZifImpressionAnalyticsInfo : ImpressionAnalyticsInfo;

/// <summary>An advert that is ready to be shown.</summary>
public sealed record AdLoadedEventAnalyticsInfo : ImpressionAnalyticsInfo
{
    /// <summary>What a thousand of them earn.</summary>
    public double? InterstitialCpm { get; init; }

    /// <inheritdoc cref="InterstitialCpm"/>
    public double? RewardedVideoCpm { get; init; }
}

/// <summary>What a review of the shown adverts has found.</summary>
public sealed record AdReviewAnalyticsInfo(string? AdReviewCreativeId, string? ImpressionId);

/// <summary>A player or a review has objected to an advert.</summary>
public record struct AdIncidentAnalyticsInfo(string? creativeId, string? adFormat, string? userDefinedApplication, string? reportReasons);

/// <summary>Through which campaign the player came.</summary>
public record struct AttributionAnalyticsInfo(string? Network, string? Campaign, string? CostType, double? CostAmount, string? CostCurrency);

/// <summary>How many pictures of the last battle came too late; the terrible ones are among the bad.</summary>
public record struct PerformanceMetricsAnalyticsInfo(int BadFrames, int TerribleFrames);
