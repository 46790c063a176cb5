using GamePlay.Panel;

namespace Playthrough;

// The lobby's own screens.
sealed partial record Stop
{
    static async Task OpenChests(Visitor visitor)
    {
        await visitor.Open<UIChapterChest>("btnChapterChest");
        await visitor.Tap("goBox0");
        await visitor.BackTo<UIMain>();
    }
}
