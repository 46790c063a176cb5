/*
 * Sets up one configuration that holds for all seasons: the service and the player states read the
 * same Season object, whichever instance is asked for. MakeTrack numbers the milestones from 1 and
 * asks the given function for the reward of each. A changed number here therefore shows up at once
 * in seasons that players have already begun.
 */
namespace LocalServer.LiveOps.BattlePass;

/// <summary>What each season of the battle pass offers: a free and a paid track, and a reward that can be bought again and again.</summary>
static class BattlePassOffer
{
    const string Tokens = "tokens";
    const int MilestoneCount = 20, TokensPerMilestone = 40, GiftEvery = 5;

    /// <summary>
    /// On the free track milestone 4 brings 100 + 20 * 4 = 180 gold, and milestone 5 brings 30 gems
    /// instead.
    /// </summary>
    public static readonly Wire.BattlePassServerConfig Season = new()
    {
        Tracks =
        {
            ["free"] = MakeTrack(false, static number => IsGift(number) ? (Rewards.Gems, 30) : (Rewards.Gold, 100 + 20 * number)),
            ["battlepass_premium"] = MakeTrack(true, static number => IsGift(number) ? (Rewards.BetterRandomGem, 1) : (Rewards.WeaponPieces, 3)),
        },
        InfiniteReward = new() { Enabled = true, Requirements = { [Tokens] = 60 }, Rewards = { [Rewards.Gems] = 10 }, MaxClaims = 10 },
    };

    static bool IsGift(int number) => number % GiftEvery == 0;

    static Wire.BattlePassTrackServerConfig MakeTrack(bool isPremium, Func<int, (string Key, int Amount)> rewardOf)
    {
        Wire.BattlePassTrackServerConfig track = new() { IsPremium = isPremium };
        for (int number = 1; number <= MilestoneCount; number++)
        {
            (string key, int amount) = rewardOf(number);
            // Requirements count from the season's start, not from the milestone before: number 3
            // asks for 120 tokens, number 20 for 800.
            track.Milestones[number] = new() { Requirements = { [Tokens] = TokensPerMilestone * number }, Rewards = { [key] = amount } };
        }
        return track;
    }
}
