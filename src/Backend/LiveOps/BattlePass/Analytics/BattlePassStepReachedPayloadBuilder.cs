using Newtonsoft.Json;
using Quelto.Norvek.BattlePass.Settings;
using Keys = Quelto.Norvek.BattlePass.BattlePassLiveOpsStepReachedParameterKeys;

namespace Quelto.Norvek.BattlePass.Internal.Analytics;

/// <summary>One track of the battle pass, as analytics get it when the player's tokens have reached a higher milestone.</summary>
/// <param name="TrackId">Which track.</param>
/// <param name="ParticipationCount">A battle pass is taken part in once: always 0.</param>
/// <param name="CurrentStep">The highest milestone that the player's tokens reach, counted from 0.</param>
sealed record BattlePassStepReachedTrackRowDto(
    [property: JsonProperty("track_id")] string TrackId,
    [property: JsonProperty("participation_count")] int ParticipationCount,
    [property: JsonProperty("current_step")] int CurrentStep);

/// <summary>
/// Tells analytics of a milestone that the player's tokens have reached. They call it a step: its place in the track, from 0, whatever its number is.
/// </summary>
static class BattlePassStepReachedPayloadBuilder
{
    const string LiveOpsStepReachedEventName = "live_ops_step_reached_battlepass";

    public static BattlePassStepReachedEvent CreateEvent(
        string emissionTrackId, int currentStep0Based, BattlePassData data, string featureInstanceId, string liveOpsName, string premiumTrackId)
    {
        Dictionary<string, object> parameters = new()
        {
            [Keys.Name] = liveOpsName,
            [Keys.TrackId] = emissionTrackId,
            [Keys.CurrentStep] = currentStep0Based,
            [Keys.Rewards] = BuildRewardsForStep(emissionTrackId, currentStep0Based, data),
            [Keys.Balance] = BuildItems(data.Balance.OrderBy(static entry => entry.Key, StringComparer.Ordinal)),
            [Keys.IsLastStep] = ComputeIsLastStepForTrack(emissionTrackId, currentStep0Based, data),
            [Keys.IsTrackPayer] = ComputeIsTrackPayer(data, premiumTrackId),
            [Keys.FeatureInstanceId] = featureInstanceId,
            [Keys.Tracks] = BuildTracksJsonStepReached(data),
        };
        if (FindHighestClaimedStep(data.FindTrack(emissionTrackId)) is { } claimed && claimed != currentStep0Based) parameters[Keys.CompletedRewards] = claimed;
        return new(LiveOpsStepReachedEventName, parameters);
    }

    /// <summary>-1 when the player's tokens reach none.</summary>
    public static int ComputeHighestSatisfiedStepIndex0Based(string? trackId, BattlePassData? data)
    {
        if (BattlePassDataInspection.GetHighestSatisfiedMilestoneByTokens(trackId, data?.Balance, data) is not { } milestone) return -1;
        return data!.FindTrack(trackId)!.MilestonesInOrder().TakeWhile(one => one.Number < milestone).Count();
    }

    /// <summary>Null before the first claim.</summary>
    public static int? FindHighestClaimedStep(BattlePassTrackData? track)
    {
        int? highest = null;
        int step = 0;
        foreach ((_, BattlePassMilestoneData milestone) in track?.MilestonesInOrder() ?? [])
        {
            if (milestone.Status == BattlePassMilestoneStatus.Claimed) highest = step;
            step++;
        }
        return highest;
    }

    public static bool ComputeIsTrackPayer(BattlePassData data, string premiumTrackId) => data.FindTrack(premiumTrackId) is { Locked: false };

    public static string ResolvePremiumTrackId(IBattlePassSettings? settings) =>
        settings?.PremiumTrackId?.Trim() is { Length: > 0 } id ? id : BattlePassSettingsConstants.DefaultPremiumTrackId;

    static bool ComputeIsLastStepForTrack(string trackId, int step, BattlePassData data)
    {
        int count = data.FindTrack(trackId)?.Milestones.Count ?? 0;
        return count > 0 && step >= count - 1;
    }

    static List<IReadOnlyDictionary<string, object>> BuildRewardsForStep(string trackId, int step, BattlePassData data) =>
        BuildItems(data.FindTrack(trackId)?.MilestonesInOrder().ElementAtOrDefault(step).Milestone?.Rewards ?? []);

    static List<IReadOnlyDictionary<string, object>> BuildItems(IEnumerable<KeyValuePair<string, int>> amounts) =>
        [.. amounts.Select(static entry => new Dictionary<string, object> { ["item"] = entry.Key, ["nb_units"] = entry.Value })];

    static string BuildTracksJsonStepReached(BattlePassData data) => JsonConvert.SerializeObject(new
    {
        tracks = from entry in data.TracksInOrder()
                 where !entry.Track.Locked
                 let step = ComputeHighestSatisfiedStepIndex0Based(entry.Id, data)
                 where step >= 0
                 select new BattlePassStepReachedTrackRowDto(entry.Id, 0, step),
    });
}
