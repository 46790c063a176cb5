using Grpc.Core;
using Stub = Norvek.Protobuf.Fcm.FcmClient;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IFcmClient"/>
public sealed class GrpcFcmClient() : GrpcClient<Stub>(static channel => new(channel)), IFcmClient
{
    public async Task<FcmTokenData?> GetToken(CancellationToken cancellationToken = default) =>
        GrpcFcmProtoMapper.MapTokenData((await Rpc.FcmTokenGetAsync(new(), UserHeaders(), cancellationToken: cancellationToken)).Data);

    public async Task<FcmTokenData?> UpdateToken(string token, MobilePlatform platform, CancellationToken cancellationToken = default)
    {
        Require(token, nameof(token), nameof(token));
        Wire.FcmTokenUpdateReq request = new() { Token = token, Platform = (Wire.MobilePlatform)WireEnum.Known(platform, nameof(platform)) };
        return await Change(async () => (await Rpc.FcmTokenUpdateAsync(request, UserHeaders(), cancellationToken: cancellationToken)).Data, cancellationToken);
    }

    public Task<FcmTokenData?> DeleteToken(CancellationToken cancellationToken = default) =>
        Change(async () => (await Rpc.FcmTokenDeleteAsync(new(), UserHeaders(), cancellationToken: cancellationToken)).Data, cancellationToken);

    public async Task NotificationConsumed(
        string messageId, long openedUnix, FcmConsumptionType consumptionType, CancellationToken cancellationToken = default)
    {
        Require(messageId, nameof(messageId), nameof(messageId));
        Wire.FcmConsumptionType type = GrpcFcmProtoMapper.MapConsumptionType(consumptionType);
        await Rpc.FcmNotificationConsumedAsync(
            new() { MessageId = messageId, OpenedUnix = openedUnix, ConsumptionType = type }, UserHeaders(), cancellationToken: cancellationToken);
    }

    public async Task<List<string>> NotificationsConsumed(List<FcmNotificationConsumption> consumptions, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(consumptions);
        Wire.FcmNotificationsConsumedReq request = new() { Consumptions = { consumptions.Select(GrpcFcmProtoMapper.MapNotificationConsumption) } };
        return [.. (await Rpc.FcmNotificationsConsumedAsync(request, UserHeaders(), cancellationToken: cancellationToken)).AckedMessageIds];
    }

    public async Task<FcmSendEvent?> SendPushDebug(
        string userId, string? title, string? body, Dictionary<string, string>? data, CancellationToken cancellationToken = default)
    {
        Require(userId, nameof(userId), nameof(userId));
        Wire.FcmDebugSendPushReq request = new() { UserId = userId, Title = title ?? "", Body = body ?? "", Data = { data ?? [] } };
        return GrpcFcmProtoMapper.MapSendEvent((await Rpc.FcmDebugSendPushAsync(request, UserHeaders(), cancellationToken: cancellationToken)).Event);
    }

    public async Task<List<FcmPushEvent>> GetUserEventsDebug(string userId, CancellationToken cancellationToken = default)
    {
        Require(userId, nameof(userId), nameof(userId));
        Wire.FcmDebugUserEventsGetResp answer =
            await Rpc.FcmDebugUserEventsGetAsync(new() { UserId = userId }, UserHeaders(), cancellationToken: cancellationToken);
        return [.. answer.Pushes.Select(GrpcFcmProtoMapper.MapPushEvent)];
    }

    public async Task<FcmPush?> GetPushDebug(string pushId, CancellationToken cancellationToken = default)
    {
        Require(pushId, nameof(pushId), nameof(pushId));
        return GrpcFcmProtoMapper.MapPush(
            (await Rpc.FcmDebugPushGetAsync(new() { PushId = pushId }, UserHeaders(), cancellationToken: cancellationToken)).Push);
    }

    /// <summary>Makes a call that changes the token. Any answer means that it has worked; this gives null for one that can't be read.</summary>
    static async Task<FcmTokenData?> Change(Func<Task<Wire.FcmTokenData?>> call, CancellationToken cancellationToken)
    {
        Wire.FcmTokenData? data;
        try { data = await call(); }
        catch (RpcException exception) when (exception.StatusCode == StatusCode.Cancelled && cancellationToken.IsCancellationRequested)
        {
            throw new OperationCanceledException(exception.Message, exception, cancellationToken);
        }
        try { return GrpcFcmProtoMapper.MapTokenData(data); }
        catch (Exception exception)
        {
            NorvekLogger.Fcm.Warn("FCM token RPC succeeded but its response could not be mapped: " + exception.Message);
            return null;
        }
    }
}
