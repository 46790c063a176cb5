using FrameWork;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>What lies between a battle and the next: the windows that open over the lobby.</summary>
sealed class Popups
{
    /// <summary>He has asked for these: what he takes, answers, and new mods.</summary>
    static readonly HashSet<Type> Wanted = [typeof(UICommonReward), typeof(UITip), typeof(UIWeaponInfo)];

    readonly List<string> names = [];

    public Popups() => MessageCenter.Register(MessageConst.PanelOpen, OnOpen);

    /// <summary>Those since the last time, in their order.</summary>
    public IReadOnlyList<string> Take()
    {
        string[] taken = [.. names];
        names.Clear();
        return taken;
    }

    void OnOpen(object[] args)
    {
        Type window = (Type)args[0];
        UIManager screens = UIManager.Instance;
        bool coversLobby = window != typeof(UIMain) && screens.GetOpenPanel(window) is { NoPauseOther: false }
            && screens.IsForeFrontPanel(typeof(UIMain), [window]);
        if (coversLobby && !Wanted.Contains(window)) names.Add(window.Name);
    }
}
