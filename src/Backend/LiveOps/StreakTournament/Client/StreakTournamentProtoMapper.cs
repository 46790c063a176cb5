/*
 * Stands between the gRPC clients and the program's records. MapData is the main way in and
 * descends through the cycle's info and the race to milestones, items and players; a missing
 * message stays null instead of becoming an empty record. All statuses pass through KnownOr, which
 * relies on the program's enums having the same numbers as the wire's. In the other direction
 * there is only ToSyncRequest.
 */
using Quelto.Norvek.Internal;
using Quelto.Norvek.StreakTournament.Diagnostics;

namespace Quelto.Norvek.StreakTournament.Internal.Grpc;

/// <summary>
/// Turns the server's messages about the streak tournament into records, and the report of the player's race into its message. A status that this program
/// doesn't know becomes a harmless one, with a warning.
/// </summary>
static class StreakTournamentProtoMapper
{
    /// <summary>Fails when the server can't do anything with a request, as for a container without a tournament.</summary>
    public static void ThrowIfEpicFailure(bool epicFailure, string operation, string containerId)
    {
        // The operation and container are in the text because the answer carries just a flag, with
        // no reason.
        if (epicFailure) throw new InvalidOperationException($"Server returned an epic failure for Streak Tournament {operation}. containerId={containerId}");
    }

    public static Dictionary<string, StreakTournamentConfig> MapConfigs(Wire.StreakTournamentGetConfigsResp source) => source.Configs
        .ToDictionary(static entry => entry.Key, static entry => new StreakTournamentConfig { CycleDurationSecs = entry.Value.CycleDurationSecs });

    /// <summary>
    /// Race and cycle info can each be null in the result, so users of the data must allow for
    /// either, as the analytics do by putting an empty race in its place.
    /// </summary>
    public static StreakTournamentData? MapData(Wire.StreakTournamentData? source) => source == null ? null : new()
    {
        CurrentCycleInfo = MapInfo(source.CurrentCycleInfo),
        Status = MapRaceStatus(source.Status),
        Race = MapRace(source.Race),
        CycleParticipationCount = source.CycleParticipationCount,
    };

    /// <summary>
    /// Timing stays null when the server sends none, so it can be told from a cycle whose deltas
    /// are both 0. Analytics then leave the start and end empty.
    /// </summary>
    public static StreakTournamentInfo? MapInfo(Wire.StreakTournamentInfo? source) => source == null ? null : new()
    {
        Timing = source.Timing is { } timing ? new() { StartDeltaSeconds = timing.StartDeltaSeconds, EndDeltaSeconds = timing.EndDeltaSeconds } : null,
        CycleId = source.CycleId,
        Tags = new(source.Tags),
    };

    /// <summary>
    /// The lists are new ones, in the order in which the server sent them; nothing is sorted here,
    /// so a participant's rank has to come from PositionInRanking.
    /// </summary>
    public static StreakTournamentRaceData? MapRace(Wire.StreakTournamentRaceData? source) => source == null ? null : new()
    {
        CycleId = source.CycleId,
        Progress = source.Progress,
        CurrentMultiplierStep = source.CurrentMultiplierStep,
        Milestones = [.. source.Milestones.Select(MapMilestone)],
        LastClaimedMilestoneNum = source.LastClaimedMilestoneNum,
        Leaderboard = [.. source.Leaderboard.Select(MapPlayerData)],
        ProgressItems = source.ProgressItems.ToDictionary(static item => item.Key, static item => MapProgressItem(item.Value)),
        StreakMultipliers = [.. source.StreakMultipliers],
        LeaderboardRewards = [.. source.LeaderboardRewards.Select(MapLeaderboardReward)],
    };

    static StreakTournamentMilestone MapMilestone(Wire.StreakTournamentMilestoneClientConfig source) => new()
    {
        MilestoneNum = source.MilestoneNum, RequiredProgress = source.RequiredProgress, Rewards = new(source.Rewards), Tags = new(source.Tags),
    };

    static StreakTournamentProgressItem MapProgressItem(Wire.ProgressItemClientConfig source) => new() { ItemId = source.ItemId, EarnedScore = source.EarnedScore };

    static StreakTournamentLeaderboardRankReward MapLeaderboardReward(Wire.StreakTournamentLeaderboardRankRewardClientConfig source) =>
        new() { Rank = source.Rank, Rewards = new(source.Rewards) };

    /// <summary>
    /// The shared mapper fills the player first; the subscription is then set again, so that an
    /// unknown number ends as NoSub with a warning. Swapping the two steps could lose that.
    /// </summary>
    static PlayerData MapPlayerData(Wire.PlayerData source)
    {
        PlayerData player = PlayerMapper.MapPlayerData(source);
        player.SubscriptionType = KnownOr((int)source.SubscriptionType, SubscriptionType.NoSub, SubscriptionType.Elite, "subscription type");
        return player;
    }

    /// <summary>
    /// Sends the totals of the race and not what changed since the last sync. The cycle's id goes
    /// along so that the server can tell to which race they belong.
    /// </summary>
    public static Wire.StreakTournamentSyncReq ToSyncRequest(StreakTournamentSyncInput input) => new()
    {
        ContainerId = StreakTournamentClientValidation.RequireContainerId(input.ContainerId, nameof(input.ContainerId)),
        CycleId = input.CycleId,
        Progress = input.Progress,
        CurrentMultiplierStep = input.CurrentMultiplierStep,
        LastClaimedMilestoneNum = input.LastClaimedMilestoneNum,
    };

    /// <summary>
    /// An unknown status counts as running, so a race isn't taken to be over by mistake.
    /// </summary>
    public static StreakTournamentRaceStatus MapRaceStatus(Wire.StreakTournamentRaceStatus status) =>
        KnownOr((int)status, StreakTournamentRaceStatus.Running, StreakTournamentRaceStatus.Finished, "race status");

    /// <summary>
    /// StaleCycle is the fallback, so an unknown answer isn't taken for a successful sync.
    /// </summary>
    public static StreakTournamentSyncStatus MapSyncStatus(Wire.StreakTournamentSyncStatus status) =>
        KnownOr((int)status, StreakTournamentSyncStatus.StaleCycle, StreakTournamentSyncStatus.BlockedUnclaimed, "sync status");

    /// <summary>
    /// NotFinished is the fallback, so an unknown answer isn't taken for a claimed reward.
    /// </summary>
    public static StreakTournamentClaimLeaderboardRewardStatus MapClaimLeaderboardRewardStatus(Wire.StreakRaceClaimLeaderboardRewardStatus status) => KnownOr(
        (int)status, StreakTournamentClaimLeaderboardRewardStatus.NotFinished, StreakTournamentClaimLeaderboardRewardStatus.AlreadyClaimed, "claim leaderboard status");

    /// <param name="number">From the wire, where it means the same.</param>
    /// <param name="fallback">For all that is unknown.</param>
    /// <param name="last">The highest that the wire has.</param>
    /// <param name="what">For the log.</param>
    static T KnownOr<T>(int number, T fallback, T last, string what) where T : struct, Enum
    {
        // Accepts 0 up to the number of last, and so needs enums without gaps. For a race status,
        // -1 fails the test, logs "Unknown proto race status: -1, defaulting to Running" and gives
        // Running. When an enum gets a higher member, the caller's last must be raised too, or the
        // new member turns into the fallback.
        if (number >= 0 && number <= Convert.ToInt32(last)) return (T)Enum.ToObject(typeof(T), number);
        StreakTournamentLogger.Service.Warn($"Unknown proto {what}: {number}, defaulting to {fallback}");
        return fallback;
    }
}
