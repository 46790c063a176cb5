namespace FrameWork;

/// <summary>Why another game is on the player's screen.</summary>
public enum EGameChange
{
    /// <summary>It is the one that was there.</summary>
    None,

    /// <summary>The player has just asked for it.</summary>
    Wanted,

    /// <summary>It is his own from another device, and has come further.</summary>
    Further,

    /// <summary>It is his own, and on another device he has chosen it.</summary>
    Chosen,

    /// <summary>It belongs to another account, which is signed in although nobody has signed out.</summary>
    SignedOut,
}
