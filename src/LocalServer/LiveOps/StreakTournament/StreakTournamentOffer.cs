namespace LocalServer.LiveOps.StreakTournament;

/// <summary>What brings the player points in a tournament's race, and which rewards he gets for them.</summary>
static class StreakTournamentOffer
{
    /// <summary>What each point counts without a win in a row, after one, after two and so on.</summary>
    static readonly int[] Multipliers = [1, 2, 3, 5];
    static readonly (string Item, int Points)[] Items = [("battle", 30), ("extraction", 70), ("boss", 100)];
    static readonly (int Points, string Reward, int Amount)[] Milestones =
    [
        (100, Rewards.Gold, 200), (300, Rewards.Gems, 15), (700, Rewards.WeaponPieces, 3), (1500, Rewards.Gems, 40), (3000, Rewards.BetterRandomGem, 1),
    ];

    /// <summary>Gems from the first place on.</summary>
    static readonly int[] Ranks = [100, 60, 40, 15, 15, 15, 15, 15, 15, 15];

    public static void AddTo(Wire.StreakTournamentRaceData race)
    {
        race.StreakMultipliers.Add(Multipliers);
        foreach ((string item, int points) in Items) race.ProgressItems[item] = new() { ItemId = item, EarnedScore = points };
        foreach ((int index, (int points, string reward, int amount)) in Milestones.Index())
            race.Milestones.Add(new Wire.StreakTournamentMilestoneClientConfig { MilestoneNum = index + 1, RequiredProgress = points, Rewards = { [reward] = amount } });
        foreach ((int index, int gems) in Ranks.Index())
            race.LeaderboardRewards.Add(new Wire.StreakTournamentLeaderboardRankRewardClientConfig { Rank = index + 1, Rewards = { [Rewards.Gems] = gems } });
    }
}
