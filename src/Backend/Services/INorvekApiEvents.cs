namespace Quelto.Norvek.Services;

public delegate Task OnPostAuthenticationDelegate(string userId, bool recovered);
public delegate void OnInitFinishedDelegate();
public delegate void OnAuthenticationCompletedDelegate(string userId, bool recovered);
public delegate void OnAuthenticationFailedDelegate(string errorMessage);
public delegate void OnAccountLinkedDelegate(LinkResult result);
public delegate void OnAccountUnlinkedDelegate(bool success);
public delegate void OnAccountMergedDelegate(AccountMergeOption option);
public delegate void OnLegacyMigrationAttemptedDelegate(LegacyMigrationDiagnostics attempt);
public delegate Task OnPreLogoutDelegate(CancellationToken cancellationToken);
public delegate Task OnLogoutDelegate();
public delegate Task OnClearLocalDataDelegate();

/// <summary>What happens to the player's session. A session is recovered when the last one went on.</summary>
public interface INorvekApiEvents
{
    /// <summary>Somebody has signed in. All receivers end their work before <see cref="OnAuthenticationCompleted"/>.</summary>
    event OnPostAuthenticationDelegate? OnPostAuthentication;

    /// <summary>Nobody has to wait any longer. It doesn't mean that anybody is signed in.</summary>
    event OnInitFinishedDelegate? OnInitFinished;
    event OnAuthenticationCompletedDelegate? OnAuthenticationCompleted;

    /// <summary>One try has failed; others may follow.</summary>
    event OnAuthenticationFailedDelegate? OnAuthenticationFailed;

    /// <summary>Raised after each attempt, whatever came of it.</summary>
    event OnAccountLinkedDelegate? OnAccountLinked;
    event OnAccountUnlinkedDelegate? OnAccountUnlinked;
    event OnAccountMergedDelegate? OnAccountMerged;

    /// <summary>The device had an older id, under which the player may have an account.</summary>
    event OnLegacyMigrationAttemptedDelegate? OnLegacyMigrationAttempted;

    /// <summary>The last moment with a session. Nobody waits long for it.</summary>
    event OnPreLogoutDelegate? OnPreLogout;
    event OnLogoutDelegate? OnLogout;

    /// <summary>All that the device keeps of the player has to go.</summary>
    event OnClearLocalDataDelegate? OnClearLocalData;
}
