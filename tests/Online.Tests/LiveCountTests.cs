using Backend.Tests.SignIn;
using Online.Tests.Schedules;
using Quelto.Norvek.BattlePass;
using Quelto.Norvek.DailyRewards;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.StreakTournament;

namespace Online.Tests;

/// <summary>
/// Hasty taps on bad lines, in games that are killed again and again, on two devices whose games make way for each other. In the end the player
/// owns what he has claimed, counted by the events' own records.
/// </summary>
public sealed class LiveCountTests : IDisposable
{
    const int Sessions = 8, TapsInEach = 15, Piece = 4001;

    static readonly (string Section, string Button)[] Buttons =
    [
        ("Gifts", "Claim all"), ("Daily rewards", "Claim the next"), ("Daily rewards", "Claim all"), ("Daily rewards", "Sync"),
        ("Battle pass", "+ 40 tokens"), ("Battle pass", "Claim the next"), ("Battle pass", "Buy the paid track"), ("Battle pass", "Sync"),
        ("Lava quest", "Start"), ("Lava quest", "Win a level"), ("Lava quest", "Win a level"), ("Lava quest", "Claim"), ("Lava quest", "Sync"),
        ("Streak tournament", "Win a battle"), ("Streak tournament", "Lose"), ("Streak tournament", "Claim the next milestone"), ("Streak tournament", "Sync"),
    ];
    static readonly string[] Calls =
    [
        "ClaimGifts", "GetPendingGifts", "DailyRewardClaim", "DailyRewardSync", "BattlePassSync", "BattlePassUnlockTrack", "LavaQuestSync", "LavaQuestStart",
        "StreakTournamentSync", "SyncedStoragePutObjectsAtomic",
    ];

    readonly Home home = new();

    public void Dispose() => home.Dispose();

    [Trait("Long", "")]
    [Theory]
    [InlineData(4)]
    [InlineData(7)]
    public void Nothing_comes_that_he_has_not_claimed_and_nothing_is_missing(int seed)
    {
        Random dice = new(seed);
        GameRun.MakePlayer(home.GameFolder, 2);
        string[] devices = [home.GameFolder, ""];
        (int Gold, int Gems)? first = null;
        for (int session = 0; session < Sessions; session++)
        {
            if (session == 1) devices[1] = OnlineGame.AddDevice(home);
            int device = session < devices.Length ? session : dice.Next(devices.Length);
            home.Faults.Clear();
            using Line line = new(home.Address);
            using GameRun game = OnlineGame.Start(line.Address, devices[device]);
            LivePage page = new(game);
            first ??= LivePage.Purse;
            if (session == 0)
            {
                page.Press("Daily rewards", "Next day", 6);
                // Else the other device would begin a new game.
                page.Rest(700);
            }
            for (int tap = 0; tap < TapsInEach; tap++)
            {
                string call = Calls[dice.Next(Calls.Length)];
                int trouble = dice.Next(12);
                if (trouble == 0) home.Faults.LoseAnswer(call);
                if (trouble == 1) home.Faults.Fail(call);
                if (trouble is 2 or 3) line.IsCut = trouble == 2;
                for (int battles = dice.Next(3); battles > 0; battles--) MoneyManager.Instance.AddMoney(Piece, 1, ItemTransactionPlacement.battle_result);
                (string section, string button) = Buttons[dice.Next(Buttons.Length)];
                page.Tap(section, button);
                page.Rest(dice.Next(4) * dice.Next(4) * dice.Next(12));
            }
            devices[device] = LivePage.Kill(devices[device]);
        }
        home.Faults.Clear();
        // The first one may yet give way to the other, which has then to tell him what it has given.
        foreach (string device in (string[])[.. devices, .. devices])
        {
            using GameRun game = OnlineGame.Start(home, device);
            LivePage page = new(game);
            foreach (string section in (string[])["Battle pass", "Lava quest", "Streak tournament"]) page.Press(section, "Sync");
            // A game that was killed may have given something before the event had noted it. Then he is still offered it, and doesn't get it again.
            page.Press("Battle pass", "Claim the next", TapsInEach);
            page.Press("Lava quest", "Claim");
            page.Press("Streak tournament", "Claim the next milestone", TapsInEach);
            page.Press("Gifts", "Claim all");
            page.Press("Daily rewards", "Claim all");
            page.Rest(700);
            Assert.Empty(MoneyManager.Instance.OpenClaims);
            if (device == devices[^1])
            {
                List<Dictionary<string, int>> claimed = [new() { ["2"] = 300, ["6"] = 50 }, .. Claimed()];
                Assert.Equal((first!.Value.Gold + Sum(claimed, "2"), first.Value.Gems + Sum(claimed, "6")), LivePage.Purse);
            }
            game.Close();
        }
    }

    static int Sum(List<Dictionary<string, int>> rewards, string money) => rewards.Sum(reward => reward.GetValueOrDefault(money));

    static IEnumerable<Dictionary<string, int>> Claimed()
    {
        foreach (DailyRewardTrackGoal step in DailyRewardsModule.Api.CurrentData!.Tracks.SelectMany(static track => track.Steps))
            if (step.Status == DailyRewardTrackGoalStatus.Claimed) yield return step.Rewards;
        foreach (BattlePassMilestoneData milestone in BattlePassModule.Api.CurrentData!.Tracks.Values.SelectMany(static track => track.Milestones.Values))
            if (milestone.Status == BattlePassMilestoneStatus.Claimed) yield return milestone.Rewards;
        if (LavaQuestModule.Api.CurrentData!.Run is { State: LavaQuestRunState.Claimed } run) yield return run.Prize;
        StreakTournamentRaceData race = StreakTournamentModule.Api.CurrentData!.Race!;
        foreach (StreakTournamentMilestone milestone in race.Milestones)
            if (milestone.MilestoneNum <= race.LastClaimedMilestoneNum) yield return milestone.Rewards;
    }
}
