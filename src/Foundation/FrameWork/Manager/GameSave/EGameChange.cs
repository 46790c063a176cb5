namespace FrameWork;

/// <summary>Why another game is on the player's screen.</summary>
public enum EGameChange
{
    /// <summary>The game is the one that was there.</summary>
    None,

    /// <summary>The player has just asked for it.</summary>
    Wanted,

    /// <summary>The game is the player's own from another device, and has come further.</summary>
    Further,

    /// <summary>The game is the player's own, and on another device he has chosen it.</summary>
    Chosen,

    /// <summary>The game belongs to another account, which is signed in although nobody has signed out.</summary>
    SignedOut,
}
