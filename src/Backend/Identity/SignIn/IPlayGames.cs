namespace UserAuthProvider.Android;

public enum SignInStatus { Success, InternalError, Canceled }

/// <summary>The platform's games service, which knows its players.</summary>
public interface IPlayGames
{
    /// <summary>To be called before anything else; throws when the service isn't there.</summary>
    void Activate();
    bool IsAuthenticated { get; }

    /// <summary>Null when nobody is signed in.</summary>
    string? UserId { get; }
    Task<SignInStatus> ManuallyAuthenticateAsync();

    /// <summary>A code for the backend, good for one call. Null when there is none to be had now.</summary>
    Task<string?> RequestServerSideAccessAsync();
}
