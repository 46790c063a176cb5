using Engine.Input;
using Engine.UI;
using FrameWork;
using GamePlay;
using GamePlay.Panel;

namespace Playthrough;

// The live events of the account server, which only developers see.
sealed partial record Stop
{
    public static async Task PlayLiveEvents(Visitor visitor)
    {
        GameManager.IsDeveloper = true;
        Hands.Strike(Key.F2);
        await visitor.Until(UIManager.Instance.IsPanelOpen<UISdkDebug>, "no developers' pages");
        await visitor.Tap("Live ops");
        // Its row shows another button now, which takes no second tap so soon.
        await visitor.Rest(1);
        foreach (string button in (string[])["Claim the next", "Look", "+ 40 tokens", "Start", "Win a level", "Win a battle"])
        {
            await visitor.ScrollTo(button);
            await visitor.Tap(button);
            await visitor.Until(() => HasWorked(button), $"'{button}' has not worked");
        }
        await visitor.Tap("btnClose");
    }

    /// <summary>The answer stands beside the button. A call that fails tells its status.</summary>
    static bool HasWorked(string button) =>
        UIManager.Instance.GetOpenPanel<UISdkDebug>()!.PanelObj!.FindBelow(button)!.FindBelow("txtValue")!.Get<Text>()!.Content is { Length: > 1 } answer
        && !answer.StartsWith("Status(", StringComparison.Ordinal);
}
