namespace Game.Tests.Worlds;

/// <summary>A player with the game's real managers and tables, started in the game's own order, without any screen.</summary>
sealed class Session : GameWorld
{
    public Session(string? dataFolder = null) : base(dataFolder)
    {
        new TablePackage(Host).ShipOurs();
        Start();
    }

    /// <summary>Ends the game and starts it again from what it has saved, on a clock that may have been moved, with an update perhaps.</summary>
    public void Restart(TimeSpan later = default, Action? update = null)
    {
        GameSaveManager.Instance.FlushAllToLocal();
        GameManager.ClearStatus();
        GameSaveManager.Instance.ResetForAccountSwitch();
        Host.SetClock(Host.Now + later);
        update?.Invoke();
        Start();
    }

    static void Start()
    {
        TimeUtils.ResetNetTime();
        Constants.Init();
        GameSaveManager.Instance.InitLocal();
        GameManager.InitCoreManagers();
        GameManager.InitSecondaryManagers();
    }
}
