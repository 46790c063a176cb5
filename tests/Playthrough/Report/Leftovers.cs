using Engine;
using FrameWork;

namespace Playthrough;

/// <summary>Remembers each screen that was open, and says which are still in memory long after they have closed, and who holds them.</summary>
sealed class Leftovers
{
    /// <summary>The pools sweep twice a minute.</summary>
    const float Every = 60;

    readonly List<Seen> seen = [];
    readonly object player;
    double next;

    /// <param name="player">He looks at all screens, and must keep none of them either.</param>
    public Leftovers(object player)
    {
        this.player = player;
        MessageCenter.Register(MessageConst.PanelOpen, OnOpen);
    }

    /// <summary>Once a minute. Whatever a second look still finds is an error.</summary>
    public void Look()
    {
        if (Time.Elapsed < next) return;
        next = Time.Elapsed + Every;
        GC.Collect();
        seen.RemoveAll(static one => !one.Part.IsAlive);
        foreach (Seen one in seen)
            if (one.Part.Target is { } part && !IsInUse(part) && ++one.Looks == 2)
                Log.Error($"{one.Name} has closed and stays in memory: {Holder.Of(part, player)}");
    }

    static bool IsInUse(object part) => part is UIPanelBase panel ? panel.PanelObj != null : ((SceneObject)part).Exists();

    void OnOpen(object[] args)
    {
        if (UIManager.Instance.GetOpenPanel((Type)args[0]) is not { } panel) return;
        seen.Add(new(panel.GetType().Name, new(panel)));
        seen.Add(new(panel.GetType().Name, new(panel.PanelObj)));
    }

    sealed class Seen(string name, WeakReference part)
    {
        public string Name => name;
        public WeakReference Part => part;
        public int Looks { get; set; }
    }
}
