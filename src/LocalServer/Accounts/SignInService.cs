/*
 * Answers the calls around signing in. Each way in first turns its proof, such as a device id, a
 * password or a code, into a user, then has Sessions.Start write a session row for that user and
 * return its tokens. The rows keep hashes, so the tokens can't be read back from them later.
 * SessionRefresh skips the proof and goes by the refresh token of an earlier session.
 */
using Google.Protobuf.WellKnownTypes;
using Grpc.Core;
using LocalServer.Calls;
using LocalServer.Players;

namespace LocalServer.Accounts;

/// <summary>Signs players in, by their device, an e-mail address or their platform, and answers what a game asks before and right after that.</summary>
sealed class SignInService(Call call) : Wire.Norvek.NorvekBase
{
    static readonly string OwnVersion = typeof(SignInService).Assembly.GetName().Version!.ToString(3);

    public override Task<Wire.EchoResponse> Echo(Empty request, ServerCallContext context) =>
        Task.FromResult(new Wire.EchoResponse { Ips = { context.GetHttpContext().Connection.RemoteIpAddress!.ToString() } });

    public override Task<StringValue> Version(Empty request, ServerCallContext context) => Task.FromResult(new StringValue { Value = OwnVersion });

    public override Task<Wire.ServerTime> ServerTime(Empty request, ServerCallContext context) =>
        Task.FromResult(new Wire.ServerTime { EpochSeconds = (int)call.Now });

    public override Task<Wire.Session> SessionRefresh(Wire.SessionRefreshRequest request, ServerCallContext context)
    {
        // Use marks the old session as used now and ends the one that it had itself replaced.
        // Start then notes the old one in the new row without deleting it, so a game that lost
        // this answer can refresh with the old token again.
        Session old = Sessions.FindByRefreshToken(call, request.Token) ?? throw new Refusal(StatusCode.Unauthenticated, "unknown or expired refresh token");
        Sessions.Use(call, old);
        return Task.FromResult(Sessions.Start(call, old.User, old));
    }

    public override Task<Wire.Session> AuthenticateDevice(Wire.AuthenticateDeviceRequest request, ServerCallContext context)
    {
        string device = request.Account?.Id ?? "";
        if (device.Length == 0) throw new Refusal(StatusCode.InvalidArgument, "no device id");
        string user = Identities.OwnerOrNew(call, Identities.Device, device);
        if (request.QueltoId.Length > 0) call.Run("INSERT OR IGNORE INTO publisherIds (user, id) VALUES (@user, @QueltoId)", new { user, request.QueltoId });
        return Task.FromResult(Sessions.Start(call, user));
    }

    /// <summary>
    /// Creates no user, unlike the other ways in: an address that nobody has linked is refused. A
    /// missing account is passed on as empty strings.
    /// </summary>
    public override async Task<Wire.Session> AuthenticateEmail(Wire.AuthenticateEmailRequest request, ServerCallContext context) =>
        Sessions.Start(call, await Passwords.SignIn(call, request.Account?.Email ?? "", request.Account?.Password ?? ""));

    public override Task<Wire.Session> AuthenticateGoogle(Wire.AuthenticateGoogleRequest request, ServerCallContext context) =>
        throw new Refusal(StatusCode.InvalidArgument, "only codes are known here, no tokens");

    /// <summary>
    /// The code is deleted in the transaction that also starts the session, so a failure before the
    /// commit leaves the code usable.
    /// </summary>
    public override Task<Wire.Session> AuthenticateGoogleWithCode(Wire.AuthenticateGoogleWithCodeRequest request, ServerCallContext context) =>
        Task.FromResult(SignIn(Identities.Google, PlatformCodes.Take(call, request.Code)));

    public override async Task<Empty> AuthenticateEmailRequestCode(Wire.AuthenticateEmailRequestCodeRequest request, ServerCallContext context)
    {
        await EmailCodes.Send(call, request.Email);
        return new();
    }

    public override async Task<Wire.Session> AuthenticateEmailVerifyCode(Wire.AuthenticateEmailVerifyCodeRequest request, ServerCallContext context) =>
        SignIn(Identities.Email, await EmailCodes.Take(call, request.Email, request.Code));

    /// <summary>
    /// An unknown identity gets a new user here, so the value must be proven first; both callers
    /// take a code before they come here.
    /// </summary>
    Wire.Session SignIn(string kind, string value) => Sessions.Start(call, Identities.OwnerOrNew(call, kind, value));

    public override Task<Wire.OnSessionInitResp> OnSessionInit(Wire.OnSessionInitReq request, ServerCallContext context)
    {
        Installations.Keep(call, request.Platform, request.Version);
        return Task.FromResult(new Wire.OnSessionInitResp());
    }
}
