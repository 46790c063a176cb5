namespace FrameWork;

/// <summary>The ways to sign in.</summary>
public enum NorvekLoginType { Apple, GooglePlayGames, EmailPassword, Mock, GameCenter, EmailCode, GoogleSignIn }

/// <summary>How linking another sign-in to the account went.</summary>
public enum LinkResult { Success, Fail, Cancel, AnotherAccountAlreadyExists }
