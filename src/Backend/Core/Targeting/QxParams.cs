namespace Quelto.Norvek;

/// <summary>What the backend is told of device, installation and activity, to choose the events for this player.</summary>
public sealed class QxParams
{
    public int AppOpenCount { get; set; }
    public string? AppVersion { get; set; }
    public string? BundleId { get; set; }
    public string? DeviceManufacturer { get; set; }
    public string? DeviceModel { get; set; }
    public int GamesCount { get; set; }
    public string? Platform { get; set; }
    public int SessionCount { get; set; }
    public string? UserId { get; set; }

    /// <summary>The version of the publisher's SDK.</summary>
    public string? QpVersion { get; set; }
    public string? AdvertisingId { get; set; }
    public int BestScore { get; set; }
    public string? DeveloperDeviceId { get; set; }
    public string? Level { get; set; }
    public string? WinRate { get; set; }
    public string? AttributionSdkAdId { get; set; }
    public string? Locale { get; set; }
    public string? SessionId { get; set; }

    /// <summary>On how many days the player has played.</summary>
    public int ActivityDaysCount { get; set; }
    public int DaysSinceInstall { get; set; }

    /// <summary>Whole days since the player last played.</summary>
    public int LastActiveSince { get; set; }

    /// <summary>All that has no field of its own.</summary>
    public Dictionary<string, string>? CustomParams { get; set; }
}
