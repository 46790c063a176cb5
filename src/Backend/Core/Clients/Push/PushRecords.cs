namespace Quelto.Norvek;

/// <summary>What last happened to a player's push token, the address of his device. Revoke: the backend itself has withdrawn it.</summary>
public enum FcmTokenActionType { None, Create, Resend, Delete, Revoke }
public enum FcmSendStatus { Failure, Success, NoToken, RateLimited, NoPushData, Disabled, Revoked }

/// <summary>How a player met a notification: he tapped it, or the game was open already.</summary>
public enum FcmConsumptionType { Clicked, AppAlreadyOpen }

/// <summary>Where the backend sends a player's notifications.</summary>
public class FcmTokenData
{
    public FcmTokenAction? LastAction { get; set; }

    /// <summary>Null when there is nowhere to send them.</summary>
    public FcmToken? Token { get; set; }
}

public class FcmToken
{
    public string? Token { get; set; }
    public MobilePlatform Platform { get; set; }
    public long CreatedUnix { get; set; }
}

public class FcmTokenAction
{
    public FcmTokenActionType ActionType { get; set; }
    public long Unix { get; set; }
}

/// <summary>A notification that the player has opened.</summary>
public class FcmNotificationConsumption
{
    public string? MessageId { get; set; }
    public long OpenedUnix { get; set; }
    public FcmConsumptionType ConsumptionType { get; set; }
}

/// <summary>A notification as the backend keeps it. Titles and contents are by language.</summary>
public class FcmPush
{
    public string? Id { get; set; }
    public Dictionary<string, string>? Titles { get; set; }
    public Dictionary<string, string>? Contents { get; set; }
    public string? NotificationType { get; set; }
    public Dictionary<string, string>? Data { get; set; }
}

/// <summary>What became of a notification.</summary>
public class FcmPushEvent
{
    public string? PushId { get; set; }
    public FcmQueueEvent? QueueEvent { get; set; }
    public FcmSendEvent? SendEvent { get; set; }
    public FcmConsumedEvent? ConsumedEvent { get; set; }
}

public class FcmQueueEvent
{
    public long EnqueuedUnix { get; set; }
    public long ScheduledUnix { get; set; }
}

public class FcmSendEvent
{
    public FcmSendStatus Status { get; set; }
    public long Unix { get; set; }
    public string? MessageId { get; set; }
    public string? UserId { get; set; }
}

/// <summary>When a player opened a notification, by the server's clock and by his device's.</summary>
public class FcmConsumedEvent
{
    public FcmConsumptionType ConsumptionType { get; set; }
    public long ServerUnix { get; set; }
    public long ClientUnix { get; set; }
}
