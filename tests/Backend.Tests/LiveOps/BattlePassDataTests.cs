using Quelto.Norvek.BattlePass;

namespace Backend.Tests.LiveOps;

public sealed class BattlePassDataTests
{
    [Theory]
    [InlineData("tokens:30,keys:1", "tokens:10", 30, 10)]
    [InlineData("Tokens:30", "tokens:10", 30, 0)]
    [InlineData("keys:2", "keys:5,tokens:9", 2, 5)]
    [InlineData("keys:2,gold:3", "keys:5,gold:5", 0, 0)]
    [InlineData("", "tokens:10", 0, 0)]
    public void One_currency_counts_for_a_milestone(string requirements, string balance, int threshold, int held)
    {
        Assert.Equal(threshold, BattlePassDataInspection.GetTokenRequirementThreshold(Parse(requirements)));
        Assert.Equal(held, BattlePassDataInspection.GetBalanceForRequirementKey(Parse(balance), Parse(requirements)));
    }

    [Fact]
    public void Inspection_tells_what_is_reached_and_what_stands_in_the_way()
    {
        BattlePassData data = new() { Balance = Parse("tokens:25"), Tracks = { ["paid"] = Track(10, 30, 20), ["free"] = Track(10) } };
        data.Tracks["paid"].Locked = true;
        data.Tracks["paid"].Milestones[1].Status = BattlePassMilestoneStatus.Claimed;
        Assert.Equal(3, BattlePassDataInspection.GetHighestSatisfiedMilestoneByTokens("paid", data.Balance, data));
        Assert.Null(BattlePassDataInspection.GetHighestSatisfiedMilestoneByTokens("free", Parse("tokens:9"), data));
        Assert.Equal(2, BattlePassDataInspection.GetNextUnclaimedMilestone("paid", data));
        Assert.Equal([("free", 1), ("paid", 2), ("paid", 3)],
            BattlePassDataInspection.GetMilestonesByStatus(data, "", BattlePassMilestoneStatus.Unclaimed).Select(one => (one.TrackId, one.MilestoneNum)));

        Assert.Empty(Reasons("free", 1));
        Assert.Equal(["Track is locked.", "Unknown milestone."], Reasons("paid", 9));
        Assert.Equal(["Track is locked.", "Milestone already claimed."], Reasons("paid", 1));
        Assert.Equal(["Track is locked.", "Insufficient tokens (balance 25, required 30)."], Reasons("paid", 2));
        Assert.Equal(["Track is locked.", "Earlier milestone 2 is still unclaimed (heuristic; server rules may differ)."], Reasons("paid", 3));
        Assert.Equal(["Unknown track."], Reasons("", 1));
        Assert.Equal(["No battle pass data."], BattlePassDataInspection.ListBlockingReasonsForClaim("free", 1, null));

        IReadOnlyList<string> Reasons(string track, int milestone) => BattlePassDataInspection.ListBlockingReasonsForClaim(track, milestone, data);
    }

    [Theory]
    [InlineData("A:Finished B:Running", "B", "B", "A")]
    [InlineData("A:Finished", "A", null, "A")]
    [InlineData("A:NotStarted B:running", "A", null, null)]
    [InlineData("A:NotStarted B:2 C:Anticipation", "B", "B", null)]
    [InlineData("A:Finished B:permanent", "B", "B", "A")]
    [InlineData("", null, null, null)]
    public void The_season_that_goes_on_is_the_active_one(string instances, string? preferred, string? running, string? finished)
    {
        BattlePassInstanceInfo[] infos = [.. instances.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(one => one.Split(':'))
            .Select(parts => new BattlePassInstanceInfo { ContainerId = parts[0], State = parts[1], IsPermanent = parts[1] == "permanent" })];
        BattlePassActiveContainerResolution active = BattlePassInstanceSelection.ResolveActiveContainer(infos);
        Assert.Equal((preferred, running, finished), (active.PreferredContainerId, active.RunningOrPermanentSlotId, active.FinishedSlotId));
        Assert.Equal(running == null && finished != null, active.ShouldNotifyFinishedOnly);
        Assert.Equal(infos.Length > 0 && running == null && finished == null, active.IsLifecycleUnspecified);
    }

    static BattlePassTrackData Track(params int[] thresholds) => new()
    {
        Milestones = thresholds.Index().ToDictionary(one => one.Index + 1, one => new BattlePassMilestoneData { Requirements = { ["tokens"] = one.Item } }),
    };

    static Dictionary<string, int> Parse(string amounts) =>
        amounts.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(one => one.Split(':')).ToDictionary(parts => parts[0], parts => int.Parse(parts[1]));
}
