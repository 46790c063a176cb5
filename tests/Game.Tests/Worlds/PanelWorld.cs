using Engine.UI;
using GamePlay.Panel;

namespace Game.Tests.Worlds;

/// <summary>The game with its lobby open, for a player in some chapter.</summary>
public abstract class PanelWorld : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
    readonly string screen, adverts;

    /// <param name="adverts">"house" shows videos, which otherwise pay at once.</param>
    protected PanelWorld(int chapter = 1, string screen = "9:16", string adverts = "none")
    {
        GameRun.MakePlayer(folder.FullName, chapter);
        (this.screen, this.adverts) = (screen, adverts);
        Game = Start();
    }

    private protected GameRun Game { get; private set; }

    protected static UIManager Panels => UIManager.Instance;

    public void Dispose()
    {
        Game.Dispose();
        folder.Delete(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>The game ends as in a crash, and the player starts it again.</summary>
    protected void Restart()
    {
        Game.Dispose();
        Game = Start();
    }

    protected static SceneObject Part<T>(string name) where T : UIPanelBase => Panels.GetOpenPanel<T>()!.PanelObj!.FindBelow(name)!;

    protected static string TextOf<T>(string name) where T : UIPanelBase => Part<T>(name).Get<Text>()!.Content;

    /// <summary>Presses a part of an open panel, and gives hasty double taps time to count again.</summary>
    protected void Press<T>(string name) where T : UIPanelBase
    {
        Part<T>(name).Get<Engine.UI.Controls.Button>()!.Click();
        Game.Host.Run(0.6);
    }

    GameRun Start()
    {
        GameRun run = new(folder.FullName, "--screen", screen, "--adverts", adverts);
        run.Host.WaitFor(Panels.IsPanelOpen<UIMain>, GameRun.LoadingFrame);
        run.Host.Run(0.2);
        return run;
    }
}
