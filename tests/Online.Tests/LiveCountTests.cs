using Backend.Tests.SignIn;
using Online.Tests.Schedules;
using Quelto.Norvek.BattlePass;
using Quelto.Norvek.DailyRewards;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.StreakTournament;

namespace Online.Tests;

/// <summary>Hasty taps on a bad line, in a game that is killed again and again. In the end the player owns what he has claimed, counted by the events' own records.</summary>
public sealed class LiveCountTests : IDisposable
{
    const int Sessions = 6, TapsInEach = 25;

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
        "StreakTournamentSync",
    ];

    readonly Home home = new();

    public void Dispose() => home.Dispose();

    [Theory]
    [InlineData(2)]
    [InlineData(7)]
    public void Nothing_comes_that_he_has_not_claimed_and_nothing_is_missing(int seed)
    {
        Random dice = new(seed);
        GameRun.MakePlayer(home.GameFolder, 2);
        string folder = home.GameFolder;
        (int Gold, int Gems)? first = null;
        for (int session = 0; session < Sessions; session++)
        {
            using Line line = new(home.Address);
            using GameRun game = OnlineGame.Start(line.Address, folder);
            LivePage page = new(game);
            first ??= LivePage.Purse;
            if (session == 0) page.Press("Daily rewards", "Next day", 6);
            for (int tap = 0; tap < TapsInEach; tap++)
            {
                string call = Calls[dice.Next(Calls.Length)];
                int trouble = dice.Next(12);
                if (trouble == 0) home.Faults.LoseAnswer(call);
                if (trouble == 1) home.Faults.Fail(call);
                if (trouble is 2 or 3) line.IsCut = trouble == 2;
                (string section, string button) = Buttons[dice.Next(Buttons.Length)];
                page.Tap(section, button);
                page.Rest(dice.Next(4) * dice.Next(4));
            }
            folder = LivePage.Kill(folder);
        }
        using (GameRun game = OnlineGame.Start(home, folder))
        {
            LivePage page = new(game);
            // Each fault that is left costs one tap.
            page.Press("Gifts", "Claim all", 4);
            page.Press("Daily rewards", "Claim all", 4);
            Assert.True(game.WaitFor(static () => MoneyManager.Instance.OpenClaims.Count == 0));
            List<Dictionary<string, int>> claimed = [new() { ["2"] = 300, ["6"] = 50 }, .. Claimed()];
            Assert.Equal((first!.Value.Gold + Sum(claimed, "2"), first.Value.Gems + Sum(claimed, "6")), LivePage.Purse);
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
