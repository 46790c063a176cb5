using GamePlay.Panel;

namespace Game.Tests.Saves;

/// <summary>Of two devices the one wins on which more was played. What the game does by itself must never decide that.</summary>
public sealed class PlayTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
    readonly Func<string?, string, HeadlessHost> makeHost = GameRun.MakeHost;

    public void Dispose()
    {
        GameRun.MakeHost = makeHost;
        folder.Delete(true);
    }

    /// <summary>Power comes back, supplies and presents arrive, events begin, end and pay, the seasons of the ranking change.</summary>
    [Fact]
    public void Who_only_looks_into_the_lobby_day_after_day_has_not_played()
    {
        GameRun.MakePlayer(folder.FullName, 7);
        long played = Visit(0, static () =>
        {
            AccountManager.Instance.PlayerLv = 60;
            MoneyManager.Instance.CostMoney(MoneyType.Power, 20, ItemTransactionPlacement.power_battle_cost);
            PetManager.Instance.PetLotteryTotalNum = 30;
        });
        Assert.NotEqual(0, played);
        foreach (int days in (int[])[0, 1, 2, 3, 8, 15, 40]) Assert.Equal(played, Visit(days, static () => { }));
        long renamed = Visit(40, static () => AccountManager.Instance.UserName = "Nova");
        Assert.NotEqual(played, renamed);
        // A pass gives nothing at first, but it was paid.
        Assert.NotEqual(renamed, Visit(40, static () => PurchaseManager.Instance.OpenPass(2)));
    }

    long Visit(int days, Action play)
    {
        GameRun.MakeHost = (data, content) =>
        {
            HeadlessHost host = makeHost(data, content);
            // Midnight comes while he is there.
            host.SetClock(new DateTimeOffset(new DateTime(2026, 3, 2, 23, 59, 50)).AddDays(days));
            return host;
        };
        using GameRun game = new(folder.FullName);
        game.WaitFor<UIMain>();
        play();
        game.Host.Run(30);
        return GameSaveManager.Instance.GetData<GuideData>().Result.played;
    }
}
