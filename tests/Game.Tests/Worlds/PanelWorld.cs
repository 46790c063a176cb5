using Engine.UI;
using GamePlay.Panel;

namespace Game.Tests.Worlds;

/// <summary>The game with its lobby open, for a player in some chapter.</summary>
public abstract class PanelWorld : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");

    protected PanelWorld(int chapter = 1, string screen = "9:16")
    {
        GameRun.MakePlayer(folder.FullName, chapter);
        Game = new(folder.FullName, "--screen", screen);
        Assert.True(Game.WaitFor<UIMain>());
        Game.Host.Run(0.2);
    }

    private protected GameRun Game { get; }

    protected static UIManager Panels => UIManager.Instance;

    public void Dispose()
    {
        Game.Dispose();
        folder.Delete(true);
        GC.SuppressFinalize(this);
    }

    protected static SceneObject Part<T>(string name) where T : UIPanelBase => Panels.GetOpenPanel<T>()!.PanelObj!.FindBelow(name)!;

    protected static string TextOf<T>(string name) where T : UIPanelBase => Part<T>(name).Get<Text>()!.Content;

    /// <summary>Presses a part of an open panel, and gives hasty double taps time to count again.</summary>
    protected void Press<T>(string name) where T : UIPanelBase
    {
        Part<T>(name).Get<Engine.UI.Controls.Button>()!.Click();
        Game.Host.Run(0.6);
    }
}
