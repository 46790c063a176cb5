namespace UserAuthProvider;

/// <summary>What a Google sign-in gives: a token that the backend checks itself, or a code that it exchanges once.</summary>
public enum GoogleSignInTokenMode { IdToken, AuthCode }

/// <summary>How the application is known to Google.</summary>
public static class GoogleSignInAuthConfig
{
    public static string? WebClientId { get; set; }
    public static GoogleSignInTokenMode TokenMode { get; set; }
}
