using Boot;
using Engine.Assets;
using GamePlay.Panel;

namespace Game.Tests.Worlds;

/// <summary>The whole game with our own content, from its first scene on.</summary>
sealed class GameRun : IDisposable
{
    public GameRun(string dataFolder, params string[] args)
    {
        Settings settings = Settings.Load(["--data", dataFolder, "--adverts", "none", .. args]);
        Screen.Choose(settings.ScreenSize.Width, settings.ScreenSize.Height);
        Host = MakeHost(settings.Data, settings.Content);
        ReadTables();
        Log.Written += (level, text) =>
        {
            if (level == LogLevel.Error) Errors.Add(text);
        };
        try { GameStart.Begin(settings); }
        catch (Exception)
        {
            Host.Dispose();
            throw;
        }
    }

    /// <summary>Makes the host from its data and content folders. Another one can draw pictures.</summary>
    public static Func<string, string, HeadlessHost> MakeHost { get; set; } = static (data, content) => new(data, content);

    /// <summary>Saves as a player has them who has come to a chapter.</summary>
    public static void MakePlayer(string dataFolder, int chapterId)
    {
        using GameWorld world = new(dataFolder);
        LocalSaveService.EncryptKey = Settings.Load().SaveKey;
        GameSaveManager.CurrentUserId = "local";
        LocalSaveService.SaveToLocal("local", typeof(SaveChapterData), new SaveChapterData { Sequence = 2, chapterId = chapterId });
    }

    /// <summary>Other tests leave other tables behind. A process of its own would read them when they are needed.</summary>
    static void ReadTables()
    {
        Settings settings = Settings.Load();
        GameStart.Prepare(settings);
        AssetLoader.FindOrCreate("DefaultPackage").Open(settings.Content, new GameDecryption());
        TablePackage.ReadAll();
    }

    public HeadlessHost Host { get; }
    public List<string> Errors { get; } = [];

    public bool WaitFor<T>(double seconds = 20) where T : UIPanelBase => Host.RunUntil(UIManager.Instance.IsPanelOpen<T>, seconds);

    /// <summary>Runs frames until a task is done.</summary>
    public T Finish<T>(Task<T> task)
    {
        Assert.True(Host.RunUntil(() => task.IsCompleted, 20));
        return task.Result;
    }

    /// <summary>Waits in real time as well: for answers from outside.</summary>
    public bool WaitSlowlyFor<T>() where T : UIPanelBase => Host.RunUntil(() =>
    {
        Thread.Sleep(1);
        return UIManager.Instance.IsPanelOpen<T>();
    }, 100);

    /// <summary>Presses a button of the open message box.</summary>
    public void Answer(string button) =>
        UIManager.Instance.GetOpenPanel<UIMessageBox>()!.PanelObj!.FindBelow(button)!.Get<MButton>()!.Click();

    /// <summary>Ends the game as a crash would, and forgets what a process would take with it.</summary>
    public void Dispose()
    {
        GameManager.ClearStatus();
        UIManager.Instance.Destroy();
        GameSaveManager.Instance.Destroy();
        ServiceLocator.Clear();
        Host.Dispose();
        Screen.Choose(1080, 1920);
        GameWorld.ForgetSettings();
    }
}
