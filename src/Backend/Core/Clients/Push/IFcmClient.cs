namespace Quelto.Norvek;

/// <summary>
/// Tells the backend where to send push notifications, which FCM delivers to phones, and which ones were opened. Only a server for developers allows the debug
/// calls.
/// </summary>
public interface IFcmClient : INorvekClient, IInitializable
{
    Task<FcmTokenData?> GetToken(CancellationToken cancellationToken = default);

    /// <summary>Null when the backend has taken the token, but its answer can't be read.</summary>
    Task<FcmTokenData?> UpdateToken(string token, MobilePlatform platform, CancellationToken cancellationToken = default);

    /// <inheritdoc cref="UpdateToken"/>
    Task<FcmTokenData?> DeleteToken(CancellationToken cancellationToken = default);
    Task NotificationConsumed(string messageId, long openedUnix, FcmConsumptionType consumptionType, CancellationToken cancellationToken = default);

    /// <summary>Gives the ids that the backend knows.</summary>
    Task<List<string>> NotificationsConsumed(List<FcmNotificationConsumption> consumptions, CancellationToken cancellationToken = default);
    Task<FcmSendEvent?> SendPushDebug(
        string userId, string? title, string? body, Dictionary<string, string>? data, CancellationToken cancellationToken = default);
    Task<List<FcmPushEvent>> GetUserEventsDebug(string userId, CancellationToken cancellationToken = default);
    Task<FcmPush?> GetPushDebug(string pushId, CancellationToken cancellationToken = default);
}
