using System.Runtime.CompilerServices;
using Boot;
using Engine.Assets;
using GamePlay.Panel;

namespace Game.Tests.Worlds;

/// <summary>The whole game with our own content, from its first scene on.</summary>
sealed class GameRun : IDisposable
{
    /// <summary>Nobody looks at the loading screens: long frames bring them to their end sooner.</summary>
    public const float LoadingFrame = 0.1f;

    /// <param name="dataFolder">The player's; a new one has none.</param>
    /// <param name="args">As for a real start.</param>
    public GameRun(string? dataFolder, params string[] args)
    {
        Settings settings = Settings.Load(["--adverts", "none", .. args]);
        Host = MakeHost(dataFolder, settings.Content);
        Screen.Choose(settings.ScreenSize.Width, settings.ScreenSize.Height);
        ReadTables();
        GameStart.Begin(settings);
    }

    /// <summary>Makes the host from its data and content folders. Another one can draw pictures.</summary>
    public static Func<string?, string, HeadlessHost> MakeHost { get; set; } = static (data, content) => new(data, content);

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
    public string[] Errors => Host.Errors;

    public void WaitFor(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Host.WaitFor(condition, what: what);
    public void WaitFor<T>() where T : UIPanelBase => Host.WaitFor(UIManager.Instance.IsPanelOpen<T>, what: $"{typeof(T).Name} opens");

    /// <summary>Runs frames until a task is done.</summary>
    public T Finish<T>(Task<T> task, [CallerArgumentExpression(nameof(task))] string what = "")
    {
        WaitFor(() => task.IsCompleted, what);
        return task.Result;
    }

    /// <summary>Presses a button of the open message box.</summary>
    public void Answer(string button) =>
        UIManager.Instance.GetOpenPanel<UIMessageBox>()!.PanelObj!.FindBelow(button)!.Get<MButton>()!.Click();

    public void Dispose() => Host.Dispose();
}
