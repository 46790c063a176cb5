/*
 * Maps the backend's daily reward messages to the game's records, from MapData down through
 * streak, timing, tracks and steps. A message that is absent stays null, and a status that the
 * game doesn't know becomes a default with a warning, so one odd value doesn't cost the player the
 * whole answer. The way back exists only for the streak status of debug requests, and there an
 * unsupported value throws.
 */
using Quelto.Norvek.DailyRewards.Diagnostics;

namespace Quelto.Norvek.DailyRewards.Internal.Grpc;

/// <summary>Turns what the backend says about daily rewards into the game's own records.</summary>
public static class DailyRewardProtoMapper
{
    /// <summary>An epic failure is the backend's word for a request that it can't answer at all: it doesn't know the container.</summary>
    public static void ThrowIfEpicFailure(bool flag)
    {
        if (flag) throw new InvalidOperationException("Server returned an epic failure for the Daily Rewards request.");
    }

    /// <summary>
    /// Null means that no data came at all; a message without tracks gives a record with an empty
    /// list.
    /// </summary>
    public static DailyRewardData? MapData(Wire.DailyRewardData? source) => source == null ? null : new()
    {
        Streak = MapStreak(source.Streak), Tracks = [.. source.Tracks.Select(MapTrack)],
    };

    /// <summary>
    /// Protobuf leaves an unset message field null, so a player without a streak has null here,
    /// which readers have to expect.
    /// </summary>
    public static DailyRewardStreakData? MapStreak(Wire.DailyRewardStreakData? source) => source == null ? null : new()
    {
        Status = MapStreakStatus(source.Status), StreakLength = source.StreakLength, CurrentCycleTiming = MapTiming(source.CurrentCycleTiming),
    };

    public static CycleTiming? MapTiming(Wire.TimingData? source) => source == null ? null : new()
    {
        StartDeltaSeconds = source.StartDeltaSeconds, EndDeltaSeconds = source.EndDeltaSeconds,
    };

    /// <summary>
    /// Takes no null, unlike the methods above: protobuf lists can't hold null elements.
    /// </summary>
    public static DailyRewardTrack MapTrack(Wire.DailyRewardTrack source) => new()
    {
        TrackId = source.TrackId,
        CurrentStep = source.CurrentStep,
        Steps = [.. source.Steps.Select(MapGoal)],
        ParticipationCount = source.ParticipationCount,
    };

    /// <summary>
    /// The rewards are copied into a dictionary of their own, so the record doesn't depend on the
    /// message afterwards.
    /// </summary>
    public static DailyRewardTrackGoal MapGoal(Wire.DailyRewardTrackGoal source) => new()
    {
        Status = MapGoalStatus(source.Status), StepNum = source.StepNum, Rewards = new(source.Rewards),
    };

    public static DailyRewardConfig? MapConfig(Wire.DailyRewardConfig? source) =>
        source == null ? null : new() { CycleDurationSecs = source.CycleDurationSecs };

    /// <summary>Maps by name, since the backend numbers them differently.</summary>
    public static DailyRewardStreakStatus MapStreakStatus(Wire.DailyRewardStreakStatus value)
    {
        if (value == Wire.DailyRewardStreakStatus.StreakRunning) return DailyRewardStreakStatus.Running;
        if (value == Wire.DailyRewardStreakStatus.StreakStopped) return DailyRewardStreakStatus.Stopped;
        // Reached by every value but the two above.
        DailyRewardsLogger.Service.Warn($"Unknown proto streak status: {(int)value}, defaulting to NotStarted");
        return DailyRewardStreakStatus.NotStarted;
    }

    public static DailyRewardTrackGoalStatus MapGoalStatus(Wire.DailyRewardTrackGoal.Types.DailyRewardTrackGoalStatus value)
    {
        // Casts by number, unlike MapStreakStatus, so both enums have to keep the same numbers.
        // IsDefined only tells whether the game's enum has the number, not whether it means the
        // same there: renumbering one side would map wrongly without a warning.
        if (Enum.IsDefined((DailyRewardTrackGoalStatus)value)) return (DailyRewardTrackGoalStatus)value;
        DailyRewardsLogger.Service.Warn($"Unknown proto goal status: {(int)value}, defaulting to NotReached");
        return DailyRewardTrackGoalStatus.NotReached;
    }

    /// <summary>
    /// Throws instead of choosing a default, since a guess would change the player's state on the
    /// server. A status that MapStreakStatus turned into NotStarted therefore can't be sent back.
    /// </summary>
    public static Wire.DailyRewardStreakStatus ToProtoStreakStatusForDebugRequest(DailyRewardStreakStatus status) => status switch
    {
        DailyRewardStreakStatus.Running => Wire.DailyRewardStreakStatus.StreakRunning,
        DailyRewardStreakStatus.Stopped => Wire.DailyRewardStreakStatus.StreakStopped,
        _ => throw new ArgumentOutOfRangeException(
            nameof(status), status, "Debug set-streak-status only supports Running or Stopped; NotStarted is not representable on the server."),
    };
}
