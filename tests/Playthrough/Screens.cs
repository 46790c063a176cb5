using FrameWork;

namespace Playthrough;

/// <summary>Which screens are open, from the lowest to the topmost.</summary>
sealed class Screens
{
    readonly List<string> open = [];

    public Screens()
    {
        MessageCenter.Register(MessageConst.PanelOpen, args => open.Add(NameOf(args)));
        MessageCenter.Register(MessageConst.PanelClose, args => open.Remove(NameOf(args)));
    }

    public override string ToString() => string.Join(", ", open);

    static string NameOf(object[] args) => ((Type)args[0]).Name;
}
