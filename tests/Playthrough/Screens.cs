using FrameWork;
using GamePlay.Panel.Common;

namespace Playthrough;

/// <summary>Which screens are open, and which have ever been.</summary>
sealed class Screens
{
    readonly List<string> open = [];

    public Screens()
    {
        MessageCenter.Register(MessageConst.PanelOpen, args =>
        {
            if (UIManager.Instance.GetOpenPanel((Type)args[0]) is { NoPauseOther: false } and not UITip)
            {
                open.Add(NameOf(args));
                Opened[NameOf(args)] = Opened.GetValueOrDefault(NameOf(args)) + 1;
            }
        });
        MessageCenter.Register(MessageConst.PanelClose, args => open.Remove(NameOf(args)));
    }

    public Dictionary<string, int> Opened { get; } = [];
    public SortedDictionary<string, int> Frames { get; } = new(StringComparer.Ordinal);

    public void Look()
    {
        string top = open.Count == 0 ? "" : open[^1];
        Frames[top] = Frames.GetValueOrDefault(top) + 1;
    }

    public override string ToString() => string.Join(", ", open);

    static string NameOf(object[] args) => ((Type)args[0]).Name;
}
