namespace Quelto.Norvek;

public enum FcmTokenActionType { None, Create, Resend, Delete, Revoke }
public enum FcmSendStatus { Failure, Success, NoToken, RateLimited, NoPushData, Disabled, Revoked }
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

/// <summary>By the server's clock and by the device's.</summary>
public class FcmConsumedEvent
{
    public FcmConsumptionType ConsumptionType { get; set; }
    public long ServerUnix { get; set; }
    public long ClientUnix { get; set; }
}
