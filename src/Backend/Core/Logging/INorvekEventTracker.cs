namespace Quelto.Norvek.Services;

/// <summary>The ways to sign in. Google and Email are second names of the values before them.</summary>
public enum NorvekLoginType
{
    Apple = 0, GooglePlayGames = 1, Google = 1, EmailPassword = 2, Email = 2, Mock = 3, GameCenter = 4, EmailCode = 5, GoogleSignIn = 6,
}

/// <summary>Hears how the player's sign-in goes. It is called on any thread.</summary>
public interface INorvekEventTracker
{
    void TrackAuthStarted(NorvekLoginType authType, bool isFirstLaunch);
    void TrackAuthSuccess(NorvekLoginType authType, int durationMs, string userId, bool isNewUser);
    void TrackNorvekUserIdReceived(string serverUserID, NorvekLoginType authType, bool isNewUser);
    void TrackAuthFailed(NorvekLoginType authType, string errorCode, string errorMessage, int retryCount);
    void TrackAccountLinkSuccess(NorvekLoginType authType);
    void TrackAccountLinkFailed(NorvekLoginType authType);
}
