namespace Quelto.Norvek;

/// <summary>A player as profiles and rankings show him.</summary>
public class PlayerData
{
    public string? Id { get; set; }
    public string? DisplayName { get; set; }
    public string? AvatarUrl { get; set; }
    public string? AvatarId { get; set; }

    /// <summary>The player's points on the ranking that lists him, as his position.</summary>
    public long Points { get; set; }
    public int PositionInRanking { get; set; }
    public string? CountryCode { get; set; }
    public Badge? Badge { get; set; }
    public SubscriptionType SubscriptionType { get; set; }
    public string? FrameId { get; set; }
    public List<string>? BadgeIds { get; set; }
    public GuildData? Guild { get; set; }
    public bool Online { get; set; }
    public int LastActiveUnix { get; set; }
    public PlayerPresence? Presence { get; set; }
}

public enum SubscriptionType { NoSub, Gold, Elite }

/// <summary>What a ranking left to the player.</summary>
public class Badge
{
    public int BestInPosition { get; set; }
    public int Counter { get; set; }
    public string? CampaignId { get; set; }
    public int Tier { get; set; }
}

public class GuildData
{
    public string? Id { get; set; }
    public string? Name { get; set; }
    public string? Logo { get; set; }
    public NameOverride? NameOverride { get; set; }
    public FrameOverride? FrameOverride { get; set; }
}

public class NameOverride
{
    public List<string>? Values { get; set; }
}

public class FrameOverride
{
    public List<string>? Values { get; set; }
}
