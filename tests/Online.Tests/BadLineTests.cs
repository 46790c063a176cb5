using System.Diagnostics;
using Backend.Tests.SignIn;
using GamePlay.Panel;
using Online.Tests.Schedules;
using Quelto.Norvek.Storage;

namespace Online.Tests;

/// <summary>The line to the server is gone for a while, as for a laptop that sleeps.</summary>
public sealed class BadLineTests : IDisposable
{
    readonly Home home = new();
    readonly Line line;

    public BadLineTests() => line = new(home.Address);

    public void Dispose()
    {
        line.Dispose();
        home.Dispose();
    }

    /// <summary>He has started the game without it, or was playing when it went.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_cloud_is_back_two_seconds_after_the_line(bool wasPlaying)
    {
        GameRun.MakePlayer(home.GameFolder, 3);
        line.IsCut = !wasPlaying;
        using GameRun game = OnlineGame.Start(line.Address, home.GameFolder);
        game.WaitFor<UIMain>();
        if (wasPlaying) game.WaitForCloud();
        line.IsCut = true;
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 500, ItemTransactionPlacement.battle_result);
        double start = App.Uptime;
        game.WaitFor(() => App.Uptime >= start + 50);
        line.IsCut = false;
        start = App.Uptime;
        game.Host.WaitFor(() => wasPlaying ? IsInCloud : GameSaveManager.Instance.CloudReady, 0.001f);
        Assert.InRange(App.Uptime - start, 0, 2);
    }

    /// <summary>He sees nothing but the loading screen until then.</summary>
    [Fact]
    public void A_new_player_is_asked_soon_when_nobody_answers()
    {
        line.IsSilent = true;
        using GameRun game = OnlineGame.Start(line.Address, home.GameFolder);
        game.WaitFor<UILoadingWaiting>();
        long start = Stopwatch.GetTimestamp();
        game.WaitFor<UIMessageBox>();
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 0, 12);
        (line.IsCut, line.IsSilent) = (true, false);
        line.IsCut = false;
        game.Host.Run(3);
        game.Answer("btn_yes");
        game.WaitFor<UILoadBattlePanel>();
        Assert.True(GameSaveManager.Instance.CloudReady);
    }

    static bool IsInCloud => SyncedStorageSerializer.IsUnchangedSinceAncestor(GameSaveManager.Instance.GetData<SaveMoneyData>().Result);
}
