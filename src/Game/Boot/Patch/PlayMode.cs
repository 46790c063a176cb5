namespace Boot.Patch;

/// <summary>Where the package's files come from.</summary>
public enum PlayMode
{
    /// <summary>Works as <see cref="Offline"/> does.</summary>
    EditorSimulate,

    /// <summary>All came with the game.</summary>
    Offline,

    /// <summary>Newer ones come from a content server.</summary>
    Host,

    /// <summary>Works as <see cref="Host"/> does.</summary>
    Web,
}
