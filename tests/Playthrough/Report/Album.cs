using Engine;
using Engine.Desktop;
using FrameWork;

namespace Playthrough;

/// <summary>Pictures of a battle: one every few seconds, and one of each screen that opens.</summary>
sealed class Album
{
    const double Every = 3;

    /// <summary>Time for a screen to come in.</summary>
    const double Entrance = 0.7;

    readonly string folder;
    readonly Queue<(double Due, string Name)> screens = new();
    double next;
    int count;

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
        if (Time.Elapsed < next) return;
        next = Time.Elapsed + Every;
        Take("battle");
    }

    void Take(string name) => Host.SavePicture(Path.Combine(folder, $"{++count:000}-{name}.png"));
}
