using Engine;
using FrameWork;
using GamePlay.Manager;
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
        SortedDictionary<int, int> income = [];
        MoneyManager.Paid += Notice;
        player.Visit(day, 1);
        MoneyManager.Paid -= Notice;
        player.Diary.Insert(0, $"Came in: {string.Join(", ", income.Select(static money => $"{money.Value} {MoneyManager.GetMoneyName(money.Key)}"))}");
        return player;

        void Notice(int id, int num, ItemTransactionPlacement _)
        {
            if (num > 0) income[id] = income.GetValueOrDefault(id) + num;
        }
    }
}
