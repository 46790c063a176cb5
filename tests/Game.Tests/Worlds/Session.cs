
namespace Game.Tests.Worlds;

/// <summary>A player with the game's real managers and tables, started in the game's own order, without any screen.</summary>
sealed class Session : GameWorld
{
    readonly int thread = Environment.CurrentManagedThreadId;

    public Session(string? dataFolder = null) : base(dataFolder)
    {
        Log.Written += (level, text) =>
        {
            if (level == LogLevel.Error && Environment.CurrentManagedThreadId == thread) Errors.Add(text);
        };
        new TablePackage(Host).ShipOurs();
        Start();
    }

    /// <summary>What this game has done wrong. A game before it may still be ending on other threads, and the log doesn't tell one from the other.</summary>
    public List<string> Errors { get; } = [];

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

    public override void Dispose()
    {
        NumericalManager.Instance.Destroy();
        GameManager.ClearStatus();
        base.Dispose();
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
