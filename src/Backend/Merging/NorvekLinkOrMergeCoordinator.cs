using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Internal;

/// <summary>Links a sign-in. When it leads to another account, the game asks the player which of the two remains.</summary>
public sealed class NorvekLinkOrMergeCoordinator(
    INorvekServer server, INorvekSettings settings, NorvekLinkingHandler linkingHandler, NorvekAccountMergeHandler mergeHandler)
{
    const string ResolverRequired = "An IAccountConflictResolver is required (pass one, or set AccountConflictResolverClass in Norvek Settings).";

    static LogCategory Log => NorvekLogger.Accounts;

    /// <param name="link">The link itself.</param>
    /// <param name="provider">What is linked.</param>
    /// <param name="resolver">Null takes the one that the game has registered.</param>
    /// <param name="cancellationToken">Ends it at any step before the backend merges.</param>
    public async Task<LinkOrMergeResult> LinkOrMergeAsync(
        Func<CancellationToken, Task<LinkResult>> link, NorvekLoginType provider, IAccountConflictResolver? resolver, CancellationToken cancellationToken)
    {
        resolver ??= AccountConflictResolverRegistry.Resolver;
        if (resolver == null)
        {
            bool isNamed = !string.IsNullOrEmpty(settings.AccountConflictResolverClass);
            string message = isNamed
                ? $"'{settings.AccountConflictResolverClass}' is configured, but no resolver was registered. Call AccountConflictResolverRegistry.Register at application start."
                : ResolverRequired;
            Log.Error("LinkOrMerge aborted: " + message);
            return LinkOrMergeResult.Failed(isNamed ? LinkOrMergeErrorCode.ResolverLoadFailed : LinkOrMergeErrorCode.ResolverRequired, message);
        }
        switch (await link(cancellationToken))
        {
            case LinkResult.Success: return LinkOrMergeResult.Linked;
            case LinkResult.Cancel: return LinkOrMergeResult.Aborted;
            case LinkResult.AnotherAccountAlreadyExists when linkingHandler.LastLinkInfo is { } conflict:
                return await ResolveConflictAsync(provider, resolver, conflict, cancellationToken);
            default: return LinkOrMergeResult.Failed(LinkOrMergeErrorCode.LinkFailed, "Link failed; see logs for the underlying reason.");
        }
    }

    async Task<LinkOrMergeResult> ResolveConflictAsync(
        NorvekLoginType provider, IAccountConflictResolver resolver, NorvekAuthenticatorInfo conflict, CancellationToken token)
    {
        User? user;
        try { user = (await server.GetClient<IAccountClient>().GetAccountAsync(token)).User; }
        catch (Exception exception)
        {
            if (GrpcCallCancellation.IsCancellation(exception)) return LinkOrMergeResult.Aborted;
            Log.Warn("Could not fetch current-account metadata for conflict UI (non-fatal): " + exception.Message);
            user = null;
        }
        AccountSide current = new(server.UserId, true, user?.DisplayName, AccountCreatedAt.ToNullable(user?.CreateTime));
        AccountConflict question = new(current, new(null, false), provider.ToString(), $"This {provider} account is already linked to another player.",
            provider == NorvekLoginType.EmailCode, look => mergeHandler.PreviewConflictingAccountAsync(conflict, look));
        AccountMergeResult result = await mergeHandler.MergeAccountsAsync(new Adapter(resolver, question, token), server.AuthToken, token, conflict);
        AccountConflictChoice choice =
            result.Option == AccountMergeOption.KeepOther ? AccountConflictChoice.SwitchToIncomingAccount : AccountConflictChoice.KeepCurrentAccount;
        if (result.Success) return new(LinkOrMergeStatus.Merged, choice, Session: result.ResultSession);
        if (result.FailureReason == MergeFailureReason.Cancelled) return LinkOrMergeResult.Aborted;
        return LinkOrMergeResult.Failed(result.FailureReason switch
        {
            MergeFailureReason.NoPendingConflict => LinkOrMergeErrorCode.NoPendingConflict,
            MergeFailureReason.ReAuthFailed => LinkOrMergeErrorCode.ReAuthFailed,
            MergeFailureReason.MergeRpcFailed => LinkOrMergeErrorCode.MergeRpcFailed,
            MergeFailureReason.PostMergeAuthFailed => LinkOrMergeErrorCode.PostMergeAuthFailed,
            MergeFailureReason.MergeInProgress => LinkOrMergeErrorCode.MergeInProgress,
            MergeFailureReason.ConflictChanged => LinkOrMergeErrorCode.ConflictChanged,
            _ => LinkOrMergeErrorCode.Unknown,
        }, result.ErrorMessage, result.ResultSession, result.FailureReason == MergeFailureReason.PostMergeAuthFailed ? choice : null);
    }

    /// <summary>Lets the game's resolver decide the merge.</summary>
    sealed class Adapter(IAccountConflictResolver resolver, AccountConflict question, CancellationToken token) : INorvekAccountMergeHandler
    {
        public async Task<AccountMergeOption> MergeAccounts(MergeClientData oldClient, MergeClientData newClient) =>
            await resolver.ResolveAsync(question, token) switch
            {
                AccountConflictChoice.KeepCurrentAccount => AccountMergeOption.KeepCurrent,
                AccountConflictChoice.SwitchToIncomingAccount => AccountMergeOption.KeepOther,
                _ => AccountMergeOption.Cancel,
            };
    }
}
