using Boot.Patch;
using GamePlay.Battle;

namespace Boot;

/// <summary>Ends the game with its host, however much of it has been started. The next one in this process finds nothing of it.</summary>
public static class GameEnd
{
    /// <summary>Call it with a new host, before the game's first use.</summary>
    public static void ComesWithHost()
    {
        App.Quitting += static () => GameSaveManager.Instance.WriteLast();
        App.Quitting += CloseScreens;
        // Objects ask for managers and screens until they are gone themselves.
        App.Ended += PatchEvents.Reset;
        App.Ended += static () => NumericalManager.Instance.Destroy();
        App.Ended += GameManager.ClearStatus;
        App.Ended += CloseScreens;
        App.Ended += static () => GameSaveManager.Instance.Destroy();
        App.Ended += ServiceLocator.Clear;
        App.Ended += ABConfig.Reset;
        App.Ended += static () => BattleManager.FixedSeed = null;
    }

    static void CloseScreens() => UIManager.Instance.Destroy();
}
