namespace Quelto.Norvek;

/// <summary>In what situation a player buys.</summary>
public class CheckoutSessionData
{
    public VerificationData? VerificationData { get; set; }

    /// <summary>Ties all events of one purchase together.</summary>
    public string? PurchaseTraceId { get; set; }
}

/// <summary>The offer, the player and his device at the moment of a purchase.</summary>
public class VerificationData
{
    /// <summary>Where in the game the offer stood.</summary>
    public string? Placement { get; set; }
    public float Discount { get; set; }
    public long PurchaseCount { get; set; }
    public string? ProductFamily { get; set; }
    public string? AppVersion { get; set; }
    public string? QueltoPlimsaVersion { get; set; }
    public string? OsVersion { get; set; }
    public string? Device { get; set; }
    public string? Connectivity { get; set; }
    public string? Locale { get; set; }
    public QanSessionData? SessionData { get; set; }
    public QueltoTuneSessionData? QueltoTuneSessionData { get; set; }
    public AttributionSdkData? AttributionSdkData { get; set; }
    public UserIdentifiers? AdditionalUserIdentifiers { get; set; }
    public UserAdvertisingPreferences? UserAdvertisingPreferences { get; set; }

    /// <summary>Whatever else the game wants to tell.</summary>
    public Dictionary<string, object?>? Context { get; set; }
}

/// <summary>The player's session as the publisher's analytics count it.</summary>
public class QanSessionData
{
    public string? SessionId { get; set; }
    public long SessionLengthSeconds { get; set; }
    public long SessionCount { get; set; }
}

/// <summary>Which of the publisher's trials the player is part of.</summary>
public class QueltoTuneSessionData
{
    public string? AbTestUuid { get; set; }
    public string? CohortUuid { get; set; }
    public string? SegmentUuid { get; set; }
    public string? VersionUuid { get; set; }
    public string? AbTestVersionNumber { get; set; }
}

public class AttributionSdkData
{
    public string? AppToken { get; set; }
    public string? AdId { get; set; }
}

public class UserIdentifiers
{
    public string? QueltoUserId { get; set; }
    public string? UserVendorId { get; set; }
    public string? AdvertisingId { get; set; }
}

public class UserAdvertisingPreferences
{
    public bool LimitAdTracking { get; set; }
    public bool AdsConsentGiven { get; set; }
    public bool AnalyticsConsentGiven { get; set; }
}
