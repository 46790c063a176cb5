/*
 * Keeps one push token per user in pushTokens and a record of each test push in pushes. The calls
 * about tokens change the caller's row and then answer with what Read finds there.
 * FcmDebugSendPush stores a push as two serialized messages, its content and its event; Consume
 * later adds the player's report to the event, and the other debug calls read both back.
 */
using Google.Protobuf;
using Grpc.Core;
using LocalServer.Calls;
using LocalServer.Players;
using Action = Norvek.Protobuf.FcmTokenAction.Types.TokenActionType;
using SendStatus = Norvek.Protobuf.FcmSendEvent.Types.SendStatus;

namespace LocalServer.Push;

/// <summary>Keeps where notifications would go and what became of them; nothing here sends any.</summary>
sealed class PushService(Call call) : Wire.Fcm.FcmBase
{
    /// <summary>
    /// A row of pushTokens. Token is null after a revocation or deletion, while the row stays to
    /// tell the last action and its time.
    /// </summary>
    sealed class Row
    {
        public string? Token { get; init; }
        public Wire.MobilePlatform Platform { get; init; }
        public long Created { get; init; }
        public Action Action { get; init; }
        public long ActionTime { get; init; }
    }

    public override Task<Wire.FcmTokenGetResp> FcmTokenGet(Wire.FcmTokenGetReq request, ServerCallContext context) =>
        Task.FromResult(new Wire.FcmTokenGetResp { Data = Read() });

    public override Task<Wire.FcmTokenUpdateResp> FcmTokenUpdate(Wire.FcmTokenUpdateReq request, ServerCallContext context)
    {
        // Only NULL stands for "no token" in the table, so an empty text would pass for a real
        // one.
        if (request.Token.Length == 0) throw new Refusal(StatusCode.InvalidArgument, "no token");
        // A device notifies the player who uses it now.
        call.Run("UPDATE pushTokens SET token = NULL, action = @Revoke, actionTime = @Now WHERE token = @Token AND user <> @User",
            new { Action.Revoke, call.Now, request.Token, call.User });
        // The expressions see the row as it was before the update, so both comparisons use the old
        // token although the same statement replaces it. Token A at 100 and again at 200 keeps
        // created at 100 and becomes a Resend; token B at 300 sets created to 300 and is a Create.
        // A token that was revoked or deleted is NULL, so sending it again is a Create, too.
        call.Run("""
            INSERT INTO pushTokens (user, token, platform, created, action, actionTime) VALUES (@User, @Token, @Platform, @Now, @Create, @Now)
            ON CONFLICT DO UPDATE SET
                created = iif(token IS excluded.token, created, @Now), action = iif(token IS excluded.token, @Resend, @Create),
                token = excluded.token, platform = excluded.platform, actionTime = @Now
            """, new { call.User, request.Token, request.Platform, call.Now, Action.Create, Action.Resend });
        return Task.FromResult(new Wire.FcmTokenUpdateResp { Data = Read() });
    }

    public override Task<Wire.FcmTokenDeleteResp> FcmTokenDelete(Wire.FcmTokenDeleteReq request, ServerCallContext context)
    {
        // The test for NULL lets a repeated deletion change nothing, so the action and time of the
        // first one, or of a revocation, stay.
        call.Run("UPDATE pushTokens SET token = NULL, action = @Delete, actionTime = @Now WHERE user = @User AND token IS NOT NULL",
            new { Action.Delete, call.Now, call.User });
        return Task.FromResult(new Wire.FcmTokenDeleteResp { Data = Read() });
    }

    Wire.FcmTokenData Read()
    {
        // A user without a row gets an empty Row: no token, and an action and time of zero.
        Row row = call.Find<Row>("SELECT * FROM pushTokens WHERE user = @User", new { call.User }) ?? new();
        return new()
        {
            LastAction = new() { ActionType = row.Action, Unix = row.ActionTime },
            Token = row.Token == null ? null : new() { Token = row.Token, Platform = row.Platform, CreatedUnix = row.Created },
        };
    }

    public override Task<Wire.FcmNotificationConsumedResp> FcmNotificationConsumed(Wire.FcmNotificationConsumedReq request, ServerCallContext context)
    {
        // The result is dropped, so the caller gets the same answer for an unknown message.
        // FcmNotificationsConsumed tells the difference by its acknowledged ids.
        Consume(request.MessageId, request.OpenedUnix, request.ConsumptionType);
        return Task.FromResult(new Wire.FcmNotificationConsumedResp());
    }

    public override Task<Wire.FcmNotificationsConsumedResp> FcmNotificationsConsumed(Wire.FcmNotificationsConsumedReq request, ServerCallContext context)
    {
        Wire.FcmNotificationsConsumedResp response = new();
        // An unknown id is only left out and doesn't stop the others. One that was reported before
        // is acknowledged again, since Consume returns true for it as well.
        foreach (Wire.FcmNotificationConsumption opened in request.Consumptions)
            if (Consume(opened.MessageId, opened.OpenedUnix, opened.ConsumptionType))
                response.AckedMessageIds.Add(opened.MessageId);
        return Task.FromResult(response);
    }

    /// <summary>False for a message that the caller never got. The first report stands.</summary>
    bool Consume(string message, long opened, Wire.FcmConsumptionType type)
    {
        // Searching by user, too, makes another player's message count as unknown.
        byte[]? bytes = call.Find<byte[]>("SELECT event FROM pushes WHERE message = @message AND user = @User", new { message, call.User });
        if (bytes == null) return false;
        Wire.FcmPushEvent push = Wire.FcmPushEvent.Parser.ParseFrom(bytes);
        // With ??= a second report changes nothing: opened at 500 and then reported again with
        // 900, ClientUnix stays 500. ServerUnix comes from this server's clock, ClientUnix from
        // the request.
        push.ConsumedEvent ??= new() { ConsumptionType = type, ServerUnix = call.Now, ClientUnix = opened };
        // The message id is enough here, because the query above has already tied it to the
        // caller.
        call.Run("UPDATE pushes SET event = @Event WHERE message = @message", new { message, Event = push.ToByteArray() });
        return true;
    }

    public override Task<Wire.FcmDebugSendPushResp> FcmDebugSendPush(Wire.FcmDebugSendPushReq request, ServerCallContext context)
    {
        Player.Require(call, request.UserId);
        // Decides only which status the event reports; the push is stored either way.
        bool hasToken = call.Find<string>("SELECT token FROM pushTokens WHERE user = @UserId", request) != null;
        // One id serves as the push's Id, as PushId and MsgId of the event, and as the key in
        // pushes by which Consume and FcmDebugPushGet find the row.
        string id = Guid.NewGuid().ToString();
        Wire.FcmPush push = new() { Id = id, Titles = { ["en"] = request.Title }, Contents = { ["en"] = request.Body }, Data = { request.Data } };
        Wire.FcmPushEvent sent = new()
        {
            PushId = id,
            QueueEvent = new() { EnqueuedUnix = call.Now, ScheduledUnix = call.Now },
            SendEvent = new() { Status = hasToken ? SendStatus.Success : SendStatus.NoToken, Unix = call.Now, MsgId = id, UserId = request.UserId },
        };
        // The content stays as stored here, while Consume rewrites the event; two columns let it
        // do so without touching the push.
        call.Run("INSERT INTO pushes (message, user, push, event) VALUES (@id, @UserId, @Push, @Event)",
            new { id, request.UserId, Push = push.ToByteArray(), Event = sent.ToByteArray() });
        return Task.FromResult(new Wire.FcmDebugSendPushResp { Event = sent.SendEvent });
    }

    /// <summary>
    /// Ordering by rowid keeps an event in its place when a report is added to it later.
    /// </summary>
    public override Task<Wire.FcmDebugUserEventsGetResp> FcmDebugUserEventsGet(Wire.FcmDebugUserEventsGetReq request, ServerCallContext context) =>
        Task.FromResult(new Wire.FcmDebugUserEventsGetResp
        {
            Pushes = { call.List<byte[]>("SELECT event FROM pushes WHERE user = @UserId ORDER BY rowid", request).Select(Wire.FcmPushEvent.Parser.ParseFrom) },
        });

    public override Task<Wire.FcmDebugPushGetResp> FcmDebugPushGet(Wire.FcmDebugPushGetReq request, ServerCallContext context)
    {
        // An unknown id isn't refused: the answer then comes without a Push.
        byte[]? bytes = call.Find<byte[]>("SELECT push FROM pushes WHERE message = @PushId", request);
        return Task.FromResult(new Wire.FcmDebugPushGetResp { Push = bytes == null ? null : Wire.FcmPush.Parser.ParseFrom(bytes) });
    }
}
