using Grpc.Core;
using Quelto.Norvek.Services;

namespace Quelto.Norvek.Internal;

// Signs in to the other account, to show it to the player and to merge it. The session in force stays his own meanwhile.
public sealed partial class NorvekAccountMergeHandler
{
    // From a look at the other account: the merge that follows needn't sign in to it again.
    Session? _previewMergeSession;
    NorvekAuthenticatorInfo? _previewLinkInfo;

    public void ResetSessionState() => (_previewMergeSession, _previewLinkInfo) = (null, null);

    /// <summary>Tells whose the other account is, so that the player can choose.</summary>
    /// <param name="expectedLinkInfo">The conflict that is meant; null takes the one of the running merge, else the last one.</param>
    /// <param name="cancellationToken">Ends it as a cancellation.</param>
    public async Task<AccountConflictIncomingPreview> PreviewConflictingAccountAsync(
        NorvekAuthenticatorInfo? expectedLinkInfo = null, CancellationToken cancellationToken = default)
    {
        NorvekAuthenticatorInfo conflict = linkingHandler.LastLinkInfo ?? throw new InvalidOperationException(NoPendingConflict);
        if ((expectedLinkInfo ?? _running?.DecidedOn) is { } expected && !IsSame(conflict, expected))
        {
            throw new InvalidOperationException("The pending link conflict has changed since this AccountConflict was built (a concurrent Link*Async replaced it). " +
                "Refusing to preview a different account under this conflict's label.");
        }
        try
        {
            Session other = await GetOtherSessionAsync(conflict, cancellationToken);
            // Without a name there is no telling whose session it is.
            if (FingerprintOf(conflict) != null) (_previewMergeSession, _previewLinkInfo) = (other, conflict);
            User? user = await FindUserAsync(other, cancellationToken);
            return new(other.UserId!, other.Token!, user?.DisplayName, AccountCreatedAt.ToNullable(user?.CreateTime));
        }
        catch (RpcException cancelled) when (cancelled.StatusCode == StatusCode.Cancelled)
        {
            throw new OperationCanceledException("Incoming account preview cancelled.", cancelled, cancellationToken);
        }
    }

    async Task<User?> FindUserAsync(Session session, CancellationToken token)
    {
        try { return (await Accounts.GetAccountAsync(token, session.Token)).User; }
        catch (Exception exception) when (!GrpcCallCancellation.IsCancellation(exception))
        {
            Log.WarnTag(LOG_TAG, "Incoming preview metadata fetch failed (continuing with UserId/Token only): " + exception.Message);
            return null;
        }
    }

    async Task<Session> GetOtherSessionAsync(NorvekAuthenticatorInfo conflict, CancellationToken token)
    {
        if (_previewMergeSession is { } known && IsSame(_previewLinkInfo, conflict) && await TryRefreshAsync(known, token) is { } refreshed) return refreshed;
        ResetSessionState();
        Session other = await authHandler.AuthenticateWithPlatformAsyncFromAuthInfo(conflict, token);
        return IsUsable(other)
            ? other
            : throw new InvalidOperationException("Merge re-authentication failed: no platform session (could not obtain a fresh platform token).");
    }

    /// <summary>Renews the player's own session: the backend merges only when both accounts show one that is in force.</summary>
    async Task<string> GetFreshTokenAsync(string? fallback, CancellationToken token)
    {
        Session own = new() { UserId = authHandler.UserId, Token = authHandler.AuthToken, RefreshToken = authHandler.RefreshToken };
        if (!IsUsable(own)) return fallback ?? "";
        if (await TryRefreshAsync(own, token) is not { } refreshed || refreshed.UserId != own.UserId) return own.Token!;
        authHandler.ReplaceSession(refreshed);
        return refreshed.Token!;
    }

    async Task<Session?> TryRefreshAsync(Session session, CancellationToken token)
    {
        if (string.IsNullOrEmpty(session.RefreshToken)) return session;
        try
        {
            Session refreshed = await authHandler.GetApiClient().SessionRefreshAsync(session.RefreshToken, token);
            if (!IsUsable(refreshed)) return null;
            if (string.IsNullOrEmpty(refreshed.RefreshToken)) refreshed.RefreshToken = session.RefreshToken;
            return refreshed;
        }
        catch (Exception exception) when (!GrpcCallCancellation.IsCancellation(exception))
        {
            Log.WarnTag(LOG_TAG, $"SessionRefreshAsync failed ({exception.Message}).");
            return null;
        }
    }

    static bool IsUsable(Session? session) => session is { Token.Length: > 0, UserId.Length: > 0 };

    static bool IsSame(NorvekAuthenticatorInfo? a, NorvekAuthenticatorInfo? b) =>
        FingerprintOf(a) is { } one && FingerprintOf(b) is { } other ? one == other : a == b;

    static (NorvekLoginType, string?, string?)? FingerprintOf(NorvekAuthenticatorInfo? info) =>
        string.IsNullOrEmpty(info?.UserId) && string.IsNullOrEmpty(info?.Email) ? null : (info.LoginType, info.UserId ?? "", info.Email ?? "");
}
