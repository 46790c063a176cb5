using Quelto.Norvek.Services;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Internal;

/// <summary>
/// Makes one account of two: the player's, and another one to which the sign-in leads that he wanted to link with his. This is called a conflict. Only one
/// merge runs at a time.
/// </summary>
public sealed partial class NorvekAccountMergeHandler(INorvekServer server, NorvekAuthenticationHandler authHandler, NorvekLinkingHandler linkingHandler)
{
    const string LOG_TAG = nameof(NorvekAccountMergeHandler);
    const string NoPendingConflict = "No pending link conflict. It takes a preceding Link*Async call that returned LinkResult.AnotherAccountAlreadyExists.";

    Attempt? _running;
    TaskCompletionSource<AccountMergeOption>? _mergeCompletionSource;

    public event OnAccountMergedDelegate? OnAccountMerged;

    static LogCategory Log => NorvekLogger.Accounts;

    IAccountClient Accounts =>
        server.IsInitialized ? server.GetClient<IAccountClient>() : throw new InvalidOperationException("Norvek server is not initialized.");

    /// <summary>A merge that runs.</summary>
    /// <param name="DecidedOn">The conflict that the player is asked about.</param>
    sealed record Attempt(NorvekAuthenticatorInfo? DecidedOn)
    {
        /// <summary>Everybody has been told how it ended: the next merge may begin.</summary>
        public bool HasPublished { get; set; }
    }

    /// <param name="mergeHandler">Decides which account remains.</param>
    /// <param name="oldToken">Of the player's session.</param>
    /// <param name="cancellationToken">Once the backend merges, it can no longer be stopped: then the cancellation is thrown.</param>
    /// <param name="expectedLinkInfo">The conflict that is meant; null takes the last one.</param>
    public async Task<AccountMergeResult> MergeAccountsAsync(
        INorvekAccountMergeHandler? mergeHandler, string? oldToken, CancellationToken cancellationToken = default, NorvekAuthenticatorInfo? expectedLinkInfo = null)
    {
        if (_running is { HasPublished: false })
        {
            return Fail(MergeFailureReason.MergeInProgress,
                "A merge is already in progress; overlapping MergeAccountsAsync calls are not supported. Await the first call before starting another.");
        }
        Attempt attempt = _running = new(expectedLinkInfo ?? linkingHandler.LastLinkInfo);
        try
        {
            return mergeHandler == null ? Fail(MergeFailureReason.HandlerMissing, "Merge handler is required")
                : linkingHandler.LastLinkInfo == null ? Fail(MergeFailureReason.NoPendingConflict, NoPendingConflict)
                : await MergeAsync(mergeHandler, attempt.DecidedOn!, oldToken, cancellationToken);
        }
        finally
        {
            ResetSessionState();
            if (!attempt.HasPublished) _mergeCompletionSource?.TrySetCanceled(CancellationToken.None);
            if (_running == attempt) _running = null;
        }
    }

    /// <summary>Ends with the next merge, whoever starts it.</summary>
    public Task<AccountMergeOption> WaitForMergeCompletedAsync(CancellationToken cancellationToken = default)
    {
        _mergeCompletionSource?.TrySetCanceled(CancellationToken.None);
        _mergeCompletionSource = new(TaskCreationOptions.RunContinuationsAsynchronously);
        return _mergeCompletionSource.Task.WaitAsync(cancellationToken);
    }

    /// <summary>Tells everybody of a merge that was made elsewhere.</summary>
    public void SignalMergeCompleted(AccountMergeOption option)
    {
        if (_running == null) Publish(option);
        else Log.WarnTag(LOG_TAG, "SignalMergeCompleted ignored: a merge is in flight and drives its own completion.");
    }

    /// <summary>
    /// Another player is signed in now: whoever waits for this one's merge waits in vain, unless it is the merge that has changed the player.
    /// </summary>
    public void CancelArmedWaitOnUserChange()
    {
        if (_running == null) _mergeCompletionSource?.TrySetCanceled(CancellationToken.None);
    }

    async Task<AccountMergeResult> MergeAsync(
        INorvekAccountMergeHandler mergeHandler, NorvekAuthenticatorInfo decidedOn, string? oldToken, CancellationToken token)
    {
        MergeFailureReason step = MergeFailureReason.Unknown;
        try
        {
            AccountMergeOption option = await mergeHandler.MergeAccounts(new(authHandler.UserId, oldToken), new());
            Log.InfoTag(LOG_TAG, $"Merge decision returned by handler: {option}.");
            if (option == AccountMergeOption.Cancel) return Cancel();
            if (!Enum.IsDefined(option)) return Fail(MergeFailureReason.Unknown, "Unknown merge option");
            if (!IsSame(linkingHandler.LastLinkInfo, decidedOn))
            {
                return Fail(MergeFailureReason.ConflictChanged,
                    "The pending link conflict changed while the merge decision was pending (a concurrent Link*Async replaced it). Aborting to avoid merging the wrong account.");
            }
            step = MergeFailureReason.ReAuthFailed;
            Session other = await GetOtherSessionAsync(decidedOn, token);
            string current = await GetFreshTokenAsync(oldToken, token);
            step = MergeFailureReason.MergeRpcFailed;
            return await ExecuteAsync(option, current, other, decidedOn.LoginType, token);
        }
        catch (Exception exception) when (GrpcCallCancellation.IsCancellation(exception))
        {
            if (step != MergeFailureReason.MergeRpcFailed) return Cancel();
            throw new OperationCanceledException("Account merge cancelled during or after the merge RPC.", exception, token);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Account merge failed: " + step);
            return new(false, AccountMergeOption.Cancel, step, exception.Message);
        }

        AccountMergeResult Cancel()
        {
            Publish(AccountMergeOption.Cancel);
            return new(false, AccountMergeOption.Cancel, MergeFailureReason.Cancelled);
        }
    }

    /// <summary>The account whose session makes the call remains; the one that is named in it goes.</summary>
    async Task<AccountMergeResult> ExecuteAsync(AccountMergeOption option, string current, Session other, NorvekLoginType loginType, CancellationToken token)
    {
        bool isSwitch = option == AccountMergeOption.KeepOther;
        string? leaving = isSwitch ? authHandler.RefreshToken : other.RefreshToken;
        try
        {
            if (isSwitch) await Accounts.MergeAccountAsync(current, other.Token, token);
            else await Accounts.MergeAccountAsync(other.Token!, null, token);
        }
        catch (Exception exception) when (!GrpcCallCancellation.IsCancellation(exception))
        {
            // Perhaps only the answer was lost, of this call or of an earlier one. Then there is one account left, and the player goes on with it.
            if (!await authHandler.IsSessionRefusedAsync(leaving, token)) throw;
            Log.WarnTag(LOG_TAG, $"The merge failed ({exception.Message}), but the account that was to go is gone.");
        }
        linkingHandler.ClearLastLinkInfo();
        AccountMergeResult result = new(true, option, ResultSession: isSwitch ? other : null);
        try
        {
            // Everybody follows as if the player had just signed in there.
            if (isSwitch) await authHandler.AdoptAsync(other, token);
            await linkingHandler.RecordLinkedProviderAsync(loginType, token);
        }
        catch (Exception exception) when (isSwitch)
        {
            Log.Exception(exception, "KeepOther merge RPC succeeded but post-merge processing failed; session is already switched to the merged account.");
            result = result with { Success = false, FailureReason = MergeFailureReason.PostMergeAuthFailed, ErrorMessage = exception.Message };
        }
        Publish(option);
        return result;
    }

    void Publish(AccountMergeOption option)
    {
        if (_running != null) _running.HasPublished = true;
        _mergeCompletionSource?.TrySetResult(option);
        try { OnAccountMerged?.Invoke(option); }
        catch (Exception exception)
        {
            Log.Exception(exception, $"An OnAccountMerged subscriber threw while handling the '{option}' merge completion. The merge outcome itself is unaffected.");
        }
    }

    static AccountMergeResult Fail(MergeFailureReason reason, string message)
    {
        Log.WarnTag(LOG_TAG, "Merge aborted: " + message);
        return new(false, AccountMergeOption.Cancel, reason, message);
    }
}
