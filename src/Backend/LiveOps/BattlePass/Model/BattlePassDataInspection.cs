namespace Quelto.Norvek.BattlePass;

/// <summary>Tells how far the player has come with his active battle pass, and what he can claim.</summary>
public interface IBattlePassDataInspection
{
    /// <param name="trackId">Empty for all tracks.</param>
    /// <param name="status">Which milestones are wanted.</param>
    IReadOnlyList<(string TrackId, int MilestoneNum, BattlePassMilestoneData Milestone)> GetMilestonesByStatus(
        string? trackId, BattlePassMilestoneStatus status);

    /// <summary>Null when everything is claimed.</summary>
    int? GetNextUnclaimedMilestone(string? trackId);

    /// <summary>The last milestone that so many tokens reach; null when they reach none.</summary>
    int? GetHighestSatisfiedMilestoneByTokens(string? trackId, IReadOnlyDictionary<string, int>? balance);

    /// <summary>Why the player shouldn't claim a milestone; claims themselves don't ask. Empty when nothing speaks against it.</summary>
    IReadOnlyList<string> ListBlockingReasonsForClaim(string? trackId, int milestoneNum);
}

/// <summary>Tells how far a player has come with a battle pass, and what he can claim.</summary>
public static class BattlePassDataInspection
{
    const string Tokens = "tokens";

    public static IReadOnlyList<(string TrackId, int MilestoneNum, BattlePassMilestoneData Milestone)> GetMilestonesByStatus(
        BattlePassData? data, string? trackId, BattlePassMilestoneStatus status) => data == null ? [] :
    [
        .. from entry in data.TracksInOrder()
           where string.IsNullOrEmpty(trackId) || entry.Id == trackId
           from one in entry.Track.MilestonesInOrder()
           where one.Milestone.Status == status
           select (entry.Id, one.Number, one.Milestone),
    ];

    public static int? GetNextUnclaimedMilestone(string? trackId, BattlePassData? data)
    {
        foreach ((int number, BattlePassMilestoneData milestone) in data?.FindTrack(trackId)?.MilestonesInOrder() ?? [])
            if (milestone.Status == BattlePassMilestoneStatus.Unclaimed) return number;
        return null;
    }

    public static int? GetHighestSatisfiedMilestoneByTokens(string? trackId, IReadOnlyDictionary<string, int>? balance, BattlePassData? data)
    {
        int? highest = null;
        foreach ((int number, BattlePassMilestoneData milestone) in data?.FindTrack(trackId)?.MilestonesInOrder() ?? [])
            if (IsSatisfied(milestone, balance)) highest = number;
        return highest;
    }

    public static IReadOnlyList<string> ListBlockingReasonsForClaim(string? trackId, int milestoneNum, BattlePassData? data)
    {
        if (data == null) return ["No battle pass data."];
        if (data.FindTrack(trackId) is not { } track) return ["Unknown track."];
        List<string> reasons = [];
        if (track.Locked) reasons.Add("Track is locked.");
        if (track.Milestones.GetValueOrDefault(milestoneNum) is not { } milestone)
        {
            reasons.Add("Unknown milestone.");
            return reasons;
        }
        if (milestone.Status == BattlePassMilestoneStatus.Claimed) reasons.Add("Milestone already claimed.");
        if (!IsSatisfied(milestone, data.Balance))
        {
            reasons.Add($"Insufficient tokens (balance {GetBalanceForRequirementKey(data.Balance, milestone.Requirements)}, " +
                $"required {GetTokenRequirementThreshold(milestone.Requirements)}).");
        }
        if (GetNextUnclaimedMilestone(trackId, data) is { } earlier && earlier < milestoneNum)
            reasons.Add($"Earlier milestone {earlier} is still unclaimed (heuristic; server rules may differ).");
        return reasons;
    }

    public static int GetTokenRequirementThreshold(IReadOnlyDictionary<string, int>? requirements) =>
        FindCountingKey(requirements) is { } key ? requirements![key] : 0;

    public static int GetBalanceForRequirementKey(IReadOnlyDictionary<string, int>? balance, IReadOnlyDictionary<string, int>? requirements) =>
        FindCountingKey(requirements) is { } key ? balance?.GetValueOrDefault(key) ?? 0 : 0;

    static bool IsSatisfied(BattlePassMilestoneData milestone, IReadOnlyDictionary<string, int>? balance) =>
        GetBalanceForRequirementKey(balance, milestone.Requirements) >= GetTokenRequirementThreshold(milestone.Requirements);

    /// <summary>What a milestone counts: tokens, however they are spelt, or the only thing that it asks for.</summary>
    static string? FindCountingKey(IReadOnlyDictionary<string, int>? requirements) =>
        requirements?.Keys.FirstOrDefault(static key => key.Equals(Tokens, StringComparison.OrdinalIgnoreCase))
        ?? (requirements?.Count == 1 ? requirements.Keys.First() : null);
}
