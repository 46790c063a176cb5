namespace Quelto.Norvek;

/// <summary>An account: its user and the ways to sign in.</summary>
public class Account
{
    public User? User { get; set; }

    /// <summary>Empty when none is linked.</summary>
    public string? Email { get; set; }
    public List<Device>? Devices { get; set; }

    /// <summary>When the backend disabled the account, in UTC.</summary>
    public DateTime? DisableTime { get; set; }
}

public class Device
{
    /// <summary>Whoever knows it can sign in with it: no log may have it in full.</summary>
    public string? Id { get; set; }
}

/// <summary>The backend's user. Ids of sign-ins that aren't linked are empty.</summary>
public class User
{
    public string? Id { get; set; }
    public string? DisplayName { get; set; }
    public string? CountryCode { get; set; }
    public string? AvatarId { get; set; }
    public string? AvatarUrl { get; set; }
    public string? FrameId { get; set; }
    public List<string>? BadgeIds { get; set; }
    public string? FacebookId { get; set; }
    public string? GoogleId { get; set; }

    /// <summary>In UTC, as <see cref="UpdateTime"/>; the earliest time there is when the backend doesn't tell.</summary>
    public DateTime CreateTime { get; set; }
    public DateTime UpdateTime { get; set; }
    public string? AppleId { get; set; }
    public string? GameCenterId { get; set; }
    public List<string>? DeviceIds { get; set; }
    public List<string>? QueltoIds { get; set; }
}

/// <summary>The proof that Apple's Game Center gives a game of who its player is.</summary>
public class AccountGameCenter
{
    public string? PlayerId { get; set; }
    public string? BundleId { get; set; }
    public long TimestampSeconds { get; set; }
    public string? Salt { get; set; }
    public string? Signature { get; set; }
    public string? PublicKeyUrl { get; set; }
}

/// <summary>An account with the publisher's own ids of its player.</summary>
public class QueltoAccount
{
    public Account? Account { get; set; }
    public List<QueltoId>? QueltoIds { get; set; }
}

public class QueltoId
{
    public string? Id { get; set; }
}
