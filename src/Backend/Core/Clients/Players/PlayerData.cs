namespace Quelto.Norvek;

/// <summary>What others see of a player, in his profile and on rankings.</summary>
public class PlayerData
{
    public string? Id { get; set; }
    public string? DisplayName { get; set; }
    public string? AvatarUrl { get; set; }
    public string? AvatarId { get; set; }

    /// <summary>The player's points on the ranking from which this record comes.</summary>
    public long Points { get; set; }

    /// <summary>The player's place on the ranking from which this record comes; the first is 1.</summary>
    public int PositionInRanking { get; set; }
    public string? CountryCode { get; set; }
    public Badge? Badge { get; set; }
    public SubscriptionType SubscriptionType { get; set; }

    /// <summary>The frame that the player has chosen for his profile.</summary>
    public string? FrameId { get; set; }

    /// <summary>The badges that the player shows on his profile, beside the <see cref="Badge"/> from a ranking.</summary>
    public List<string>? BadgeIds { get; set; }
    public GuildData? Guild { get; set; }
    public bool Online { get; set; }
    public int LastActiveUnix { get; set; }
    public PlayerPresence? Presence { get; set; }
}

public enum SubscriptionType { NoSub, Gold, Elite }

/// <summary>What a player has to show for his places on a ranking.</summary>
public class Badge
{
    /// <summary>The best place that the player has reached.</summary>
    public int BestInPosition { get; set; }

    /// <summary>The number on the badge. What it counts is up to the backend.</summary>
    public int Counter { get; set; }

    /// <summary>The ranking that gave the badge.</summary>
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

/// <summary>What the backend wants shown in place of a guild's name.</summary>
public class NameOverride
{
    public List<string>? Values { get; set; }
}

/// <summary>What the backend wants shown in place of a guild's frame.</summary>
public class FrameOverride
{
    public List<string>? Values { get; set; }
}
