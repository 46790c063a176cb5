/*
 * Answers the account calls of a client: reading, renaming, merging, deleting, and linking or
 * unlinking ways to sign in. Each method works for the user of the injected call and leaves the
 * storage to Player, Identities, Sessions and the code helpers. Bad input ends in a Refusal with a
 * gRPC status, whereas UnlinkDeviceV2 reports its failures in the response. The unlinking methods
 * guard the last way to sign in, which only a forced device removal may take.
 */
using Google.Protobuf.WellKnownTypes;
using Grpc.Core;
using LocalServer.Calls;
using LocalServer.Players;
using UnlinkStatus = Norvek.Protobuf.UnlinkDeviceV2Resp.Types.UnlinkDeviceV2Status;

namespace LocalServer.Accounts;

sealed class AccountService(Call call) : Wire.AccountService.AccountServiceBase
{
    public override Task<Wire.Account> GetAccount(Empty request, ServerCallContext context) => Task.FromResult(AccountInfo.Of(call));

    public override Task<Wire.UpdateAccountResp> UpdateAccount(Wire.UpdateAccountReq request, ServerCallContext context)
    {
        // A name that is absent is allowed and means no change; one that is present has to pass
        // before anything is stored.
        if (request.DisplayName != null && !Player.IsName(request.DisplayName)) throw new Refusal(StatusCode.InvalidArgument, "a name has 1 to 64 characters");
        Player player = Player.Find(call, call.User)!;
        // Null keeps the stored value, so a client can send the name, the picture or both.
        player.Name = request.DisplayName ?? player.Name;
        player.AvatarUrl = request.AvatarUrl ?? player.AvatarUrl;
        player.Store(call);
        return Task.FromResult(new Wire.UpdateAccountResp());
    }

    public override Task<Wire.MergeAccountResp> MergeAccount(Wire.MergeAccountReq request, ServerCallContext context)
    {
        // The session token proves that the caller may also use the other account; an unknown or
        // ended session is refused.
        Session other = Sessions.Find(call, request.FromAccountSessionToken)
            ?? throw new Refusal(StatusCode.InvalidArgument, "no living session of the other account");
        // With a token of the caller's own account there is nothing to merge. Without this check
        // the account would be deleted by its own merge.
        if (other.User != call.User)
        {
            // The identities move before the other user is deleted, since deletion takes
            // everything that still belongs to him. The caller's account is the one that remains.
            Identities.Move(call, other.User, call.User);
            Delete(other.User);
        }
        return Task.FromResult(new Wire.MergeAccountResp { Account = AccountInfo.Of(call) });
    }

    public override Task<Wire.DeleteAccountResp> DeleteAccount(Wire.DeleteAccountReq request, ServerCallContext context)
    {
        Delete(call.User);
        return Task.FromResult(new Wire.DeleteAccountResp());
    }

    /// <summary>Deletes a user with everything that belongs to him.</summary>
    void Delete(string user) => call.Run("DELETE FROM users WHERE id = @user", new { user });

    public override Task<Wire.LinkDeviceResp> LinkDevice(Wire.LinkDeviceReq request, ServerCallContext context)
    {
        // An empty id would otherwise be linked as if it were a device.
        if (request.Id.Length == 0) throw new Refusal(StatusCode.InvalidArgument, "no device id");
        Identities.Link(call, Identities.Device, request.Id);
        return Task.FromResult(new Wire.LinkDeviceResp());
    }

    public override async Task<Wire.LinkEmailResp> LinkEmail(Wire.LinkEmailReq request, ServerCallContext context)
    {
        await Passwords.Set(call, request.Email, request.Password);
        return new();
    }

    public override async Task<Wire.LinkEmailRequestCodeResp> LinkEmailRequestCode(Wire.LinkEmailRequestCodeReq request, ServerCallContext context)
    {
        await EmailCodes.Send(call, request.Email);
        return new();
    }

    public override async Task<Wire.LinkEmailVerifyCodeResp> LinkEmailVerifyCode(Wire.LinkEmailVerifyCodeReq request, ServerCallContext context)
    {
        // The address that gets linked is the one EmailCodes.Take returns for the code, not the
        // text of the request, and linking happens only if Take doesn't throw.
        Identities.Link(call, Identities.Email, await EmailCodes.Take(call, request.Email, request.Code));
        return new();
    }

    /// <summary>
    /// Refuses every request; LinkGoogleWithCode is the way that works.
    /// </summary>
    public override Task<Wire.LinkGoogleResp> LinkGoogle(Wire.LinkGoogleReq request, ServerCallContext context) =>
        throw new Refusal(StatusCode.InvalidArgument, "only codes are known here, no tokens");

    public override Task<Wire.LinkGoogleWithCodeResp> LinkGoogleWithCode(Wire.LinkGoogleWithCodeReq request, ServerCallContext context)
    {
        // Take exchanges the code for the Google identity, which is then linked to the caller.
        Identities.Link(call, Identities.Google, PlatformCodes.Take(call, request.Code));
        return Task.FromResult(new Wire.LinkGoogleWithCodeResp());
    }

    public override Task<Wire.UnlinkDeviceV2Resp> UnlinkDeviceV2(Wire.UnlinkDeviceV2Req request, ServerCallContext context)
    {
        // The order of the cases matters. Ownership comes first, so another user's device gets the
        // same answer as an unknown one, and Force cannot get past it. Force only skips the test
        // for the last way to sign in.
        UnlinkStatus status =
            Identities.Owner(call, Identities.Device, request.Id) != call.User ? UnlinkStatus.FailureIdNotFound
            : !request.Force && Identities.IsLast(call, Identities.Device, request.Id) ? UnlinkStatus.FailureOnlyLoginMethod
            : UnlinkStatus.Success;
        // Both failures leave the identities untouched.
        if (status == UnlinkStatus.Success) Identities.Remove(call, Identities.Device, request.Id);
        return Task.FromResult(new Wire.UnlinkDeviceV2Resp { Status = status });
    }

    public override Task<Wire.UnlinkEmailResp> UnlinkEmail(Wire.UnlinkEmailReq request, ServerCallContext context)
    {
        Unlink(Identities.Email);
        return Task.FromResult(new Wire.UnlinkEmailResp());
    }

    public override Task<Wire.UnlinkGoogleResp> UnlinkGoogle(Wire.UnlinkGoogleReq request, ServerCallContext context)
    {
        Unlink(Identities.Google);
        return Task.FromResult(new Wire.UnlinkGoogleResp());
    }

    void Unlink(string kind)
    {
        // An account without an identity of this kind passes through with no change, and the call
        // still succeeds.
        foreach (string value in Identities.Of(call, call.User, kind))
        {
            // Asked anew for each value, because a removal can turn the next one into the last.
            // With a device and one address, the address may go; with the address alone, the call
            // is refused.
            if (Identities.IsLast(call, kind, value)) throw new Refusal(StatusCode.FailedPrecondition, "the only way to sign in");
            Identities.Remove(call, kind, value);
        }
    }
}
