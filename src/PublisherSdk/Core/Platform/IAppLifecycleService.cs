using Engine;

namespace Quelto.Plimsa.Core.Platform;

/// <summary>What happens to the program, always told on the main thread.</summary>
public interface IAppLifecycleService
{
    /// <summary>The object that carries the SDK's components. It lives as long as the program.</summary>
    SceneObject Owner { get; }

    /// <summary>Once a frame, after everything has moved.</summary>
    event Action? OnLateUpdate;

    /// <summary>True when the player has left the game, false when he is back.</summary>
    event Action<bool>? OnPause;

    /// <summary>True when the window gets the player's keys, false when another one does.</summary>
    event Action<bool>? OnFocus;

    event Action? OnQuit;
}
