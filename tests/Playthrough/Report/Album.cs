using ConfigData;
using Engine;
using Engine.Desktop;
using FrameWork;
using GamePlay;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>Pictures of a battle: one every few seconds, one whenever the screen is fuller than ever before, and one of each screen that opens.</summary>
sealed class Album
{
    const double Every = 3;

    /// <summary>So many times as many foes make a picture of its own.</summary>
    const float Fuller = 1.2f;

    /// <summary>Time for a screen to come in.</summary>
    const double Entrance = 0.7;

    readonly string folder;
    readonly Queue<(double Due, string Name)> screens = new();
    double next;
    int count, mostFoes;

    public Album(string folder, PictureHost host)
    {
        this.folder = Directory.CreateDirectory(folder).FullName;
        Host = host;
        MessageCenter.Register(MessageConst.PanelOpen, args => screens.Enqueue((Time.Elapsed + Entrance, ((Type)args[0]).Name)));
    }

    public PictureHost Host { get; }

    public void Look()
    {
        if (screens.TryPeek(out (double Due, string Name) screen) && Time.Elapsed >= screen.Due) Take(screens.Dequeue().Name);
        if (Foes() is var foes && foes > mostFoes * Fuller)
        {
            mostFoes = foes;
            Take("crowd");
        }
        if (Time.Elapsed < next) return;
        next = Time.Elapsed + Every;
        Take("battle");
    }

    static int Foes() =>
        BattleManager.Instance is { inBattle: true } battle && !UIManager.Instance.IsPanelOpen<UILoadBattlePanel>()
            ? battle.units.units.Values.Count(static unit => unit.race == ERace.Enemy && !unit.dead && Utils.IsVisible(unit.GetPosition())) : 0;

    public void Take(string name) => Host.SavePicture(Path.Combine(folder, $"{++count:000}-{name}.png"));
}
