namespace LocalServer.LiveOps.BattlePass;

/// <summary>What a player has done in one season of the battle pass.</summary>
sealed class BattlePassState
{
    /// <summary>How much the player has collected of each thing: tokens, and what he has claimed for them.</summary>
    public Dictionary<string, int> Balance { get; init; } = [];

    /// <summary>The milestones whose rewards the player has taken, by track.</summary>
    public Dictionary<string, HashSet<int>> Claimed { get; init; } =
        BattlePassOffer.Season.Tracks.Keys.ToDictionary(static track => track, static _ => new HashSet<int>());
    public HashSet<string> OpenTracks { get; init; } =
        [.. BattlePassOffer.Season.Tracks.Where(static track => !track.Value.IsPremium).Select(static track => track.Key)];

    /// <summary>How often the player has bought the reward that can be bought again and again.</summary>
    public int InfiniteClaims { get; set; }

    /// <summary>
    /// Takes over what the player has claimed on his device, whatever he had reached: the game never takes a claim back. Each claim changes the balance here.
    /// Where the game sends an amount itself, that holds: it includes the claims already.
    /// </summary>
    public void Merge(Wire.BattlePassSyncReq report)
    {
        foreach (Wire.BattlePassClaimedMilestone claim in report.ClaimedMilestones)
            if (SetClaimed(claim.TrackId, claim.MilestoneNum, true))
                Add(BattlePassOffer.Season.Tracks[claim.TrackId].Milestones[claim.MilestoneNum].Rewards, 1);
        if (report.InfiniteClaimCount > InfiniteClaims)
        {
            int claims = report.InfiniteClaimCount - InfiniteClaims;
            Add(BattlePassOffer.Season.InfiniteReward.Requirements, -claims);
            Add(BattlePassOffer.Season.InfiniteReward.Rewards, claims);
            InfiniteClaims = report.InfiniteClaimCount;
        }
        foreach ((string key, int amount) in report.Balance) Balance[key] = amount;
    }

    /// <summary>Whether that has changed something.</summary>
    public bool SetClaimed(string track, int milestone, bool isClaimed) =>
        BattlePassOffer.Season.Tracks.GetValueOrDefault(track)?.Milestones.ContainsKey(milestone) == true
        && (isClaimed ? Claimed[track].Add(milestone) : Claimed[track].Remove(milestone));

    public Wire.BattlePassData ToWire()
    {
        Wire.BattlePassData data = new()
        {
            Balance = { Balance }, InfiniteClaimCount = InfiniteClaims, InfiniteReward = BattlePassOffer.Season.InfiniteReward,
        };
        foreach ((string id, Wire.BattlePassTrackServerConfig offer) in BattlePassOffer.Season.Tracks)
        {
            Wire.BattlePassTrackData track = data.Tracks[id] = new() { Locked = !OpenTracks.Contains(id) };
            foreach ((int number, Wire.BattlePassMilestoneServerConfig milestone) in offer.Milestones)
            {
                track.Milestones[number] = new()
                {
                    Claimed = Claimed[id].Contains(number), Requirements = { milestone.Requirements }, Rewards = { milestone.Rewards },
                };
            }
        }
        return data;
    }

    void Add(IEnumerable<KeyValuePair<string, int>> amounts, int times)
    {
        foreach ((string key, int amount) in amounts)
            Balance[key] = (int)Math.Clamp(Balance.GetValueOrDefault(key) + (long)amount * times, int.MinValue, int.MaxValue);
    }
}
