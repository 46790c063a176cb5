using Engine.Input;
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
        foreach (string button in (string[])["Claim the next", "Look", "+ 40 tokens", "Start", "Win a level", "Win a battle"])
        {
            await visitor.ScrollTo(button);
            await visitor.Tap(button);
            await visitor.Rest(1);
        }
        await visitor.Tap("btnClose");
    }
}
