using Engine;
using FrameWork;
using Playthrough.Life;

namespace Playthrough;

// A day of somebody's life, without its battles: those are won and lost by chance.
sealed partial class Session
{
    /// <param name="day">From 0.</param>
    /// <param name="opened">His saves are complete, and he is about to go to another chapter.</param>
    public async Task<DailyPlayer> SpendDay(int day, Action<int> opened)
    {
        await EnterLobby();
        DailyPlayer player = new(false);
        player.ChapterOpened += chapter =>
        {
            GameSaveManager.Instance.FlushAllToLocal();
            Preferences.Save();
            opened(chapter);
        };
        player.Visit(day, 1);
        return player;
    }
}
