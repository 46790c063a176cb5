using FrameWork;
using GamePlay.Panel;

namespace Playthrough;

// The lobby's own screens.
sealed partial record Stop
{
    static async Task OpenChests(Visitor visitor)
    {
        await visitor.Open<UIChapterChest>("btnChapterChest");
        await visitor.Tap("goBox0");
        // What was in it, or what will be.
        await visitor.Until(
            static () => UIManager.Instance.IsPanelOpen<UICommonReward>() || UIManager.Instance.IsPanelOpen<UIRewardPopup>(), "the chest shows nothing");
        await visitor.BackTo<UIMain>();
    }

    static async Task ReadMissions(Visitor visitor)
    {
        await visitor.Open<UIModTaskPanel>("btnModTask");
        await visitor.Tap("goSwitch", 1);
        await visitor.Tap("btnDiff");
        await visitor.Tap("goDiffBox");
        await visitor.Tap("btnToMain");
        await visitor.BackTo<UIMain>();
    }
}
