namespace Quelto.Norvek
{
    public enum AccountMergeOption { KeepCurrent, KeepOther, Cancel }

    /// <summary>One of the two accounts that are to become one. It is blank for the one that isn't signed in: nothing is known of that yet.</summary>
    public sealed record MergeClientData(string? UserId = null, string? SessionToken = null);

    /// <summary>Decides which of two accounts remains: the old one, which is signed in, or the new one, which the player tried to link.</summary>
    public interface INorvekAccountMergeHandler
    {
        Task<AccountMergeOption> MergeAccounts(MergeClientData oldClient, MergeClientData newClient);
    }
}

namespace Quelto.Norvek.Services
{
    public enum MergeFailureReason
    {
        None, HandlerMissing, NoPendingConflict, Cancelled, ReAuthFailed, MergeRpcFailed, Unknown,

        /// <summary>The accounts are one, and the session is the other one's, but not everybody could follow.</summary>
        PostMergeAuthFailed,
        MergeInProgress,

        /// <summary>Meanwhile another link has met yet another account.</summary>
        ConflictChanged,
    }

    /// <param name="ResultSession">The player's session when it is another one than before.</param>
    public sealed record AccountMergeResult(
        bool Success, AccountMergeOption Option, MergeFailureReason FailureReason = MergeFailureReason.None, string? ErrorMessage = null, Session? ResultSession = null);

    public enum LinkOrMergeStatus { Linked, Merged, Aborted, Failed }

    public enum LinkOrMergeErrorCode
    {
        None, ResolverRequired, ResolverLoadFailed, LinkFailed, NoPendingConflict, ReAuthFailed, MergeRpcFailed, Unknown, PostMergeAuthFailed, MergeInProgress,
        ConflictChanged,
    }

    /// <param name="Choice">What the player has chosen, if he was asked.</param>
    /// <param name="Session">The player's session when it is another one than before.</param>
    public sealed record LinkOrMergeResult(
        LinkOrMergeStatus Status, AccountConflictChoice? Choice = null, LinkOrMergeErrorCode ErrorCode = LinkOrMergeErrorCode.None, string? ErrorMessage = null,
        Session? Session = null)
    {
        public static LinkOrMergeResult Linked { get; } = new(LinkOrMergeStatus.Linked);
        public static LinkOrMergeResult Aborted { get; } = new(LinkOrMergeStatus.Aborted, AccountConflictChoice.Abort);

        public static LinkOrMergeResult Failed(LinkOrMergeErrorCode errorCode, string? errorMessage, Session? session = null, AccountConflictChoice? choice = null) =>
            new(LinkOrMergeStatus.Failed, choice, errorCode, errorMessage, session);
    }
}
