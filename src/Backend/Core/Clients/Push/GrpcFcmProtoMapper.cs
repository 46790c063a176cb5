namespace Quelto.Norvek.Internal;

/// <summary>Notifications from the wire and to it.</summary>
static class GrpcFcmProtoMapper
{
    public static FcmTokenData? MapTokenData(Wire.FcmTokenData? source) => source == null ? null : new()
    {
        LastAction = source.LastAction is { } action
            ? new() { ActionType = WireEnum.Known((FcmTokenActionType)action.ActionType, "actionType"), Unix = action.Unix }
            : null,
        Token = source.Token is { } token
            ? new() { Token = token.Token, Platform = WireEnum.Known((MobilePlatform)token.Platform, "platform"), CreatedUnix = token.CreatedUnix }
            : null,
    };

    public static Wire.FcmConsumptionType MapConsumptionType(FcmConsumptionType source) =>
        (Wire.FcmConsumptionType)WireEnum.Known(source, "consumptionType");

    public static Wire.FcmNotificationConsumption MapNotificationConsumption(FcmNotificationConsumption source) => new()
    {
        MessageId = source.MessageId, OpenedUnix = source.OpenedUnix, ConsumptionType = MapConsumptionType(source.ConsumptionType),
    };

    public static FcmPush? MapPush(Wire.FcmPush? source) => source == null ? null : new()
    {
        Id = source.Id,
        Titles = source.Titles.ToDictionary(),
        Contents = source.Contents.ToDictionary(),
        NotificationType = source.NotificationType,
        Data = source.Data.ToDictionary(),
    };

    public static FcmPushEvent MapPushEvent(Wire.FcmPushEvent source) => new()
    {
        PushId = source.PushId,
        QueueEvent = source.QueueEvent is { } queued ? new() { EnqueuedUnix = queued.EnqueuedUnix, ScheduledUnix = queued.ScheduledUnix } : null,
        SendEvent = MapSendEvent(source.SendEvent),
        ConsumedEvent = source.ConsumedEvent is not { } consumed ? null : new()
        {
            ConsumptionType = WireEnum.Known((FcmConsumptionType)consumed.ConsumptionType, "consumptionType"),
            ServerUnix = consumed.ServerUnix,
            ClientUnix = consumed.ClientUnix,
        },
    };

    public static FcmSendEvent? MapSendEvent(Wire.FcmSendEvent? source) => source == null ? null : new()
    {
        Status = WireEnum.Known((FcmSendStatus)source.Status, "status"), Unix = source.Unix, MessageId = source.MsgId, UserId = source.UserId,
    };
}
