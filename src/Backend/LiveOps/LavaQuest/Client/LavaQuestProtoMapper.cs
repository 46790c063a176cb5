/*
 * Converts between the wire messages and the quest's records for both gRPC clients. An answer goes
 * in at MapStartResult, MapSyncResult, MapConfigs or MapData, which call the smaller mappers for
 * the run, the rules and the times. Enums cross by number through Known, and a missing message
 * becomes null instead of an empty record. The methods keep no state.
 */
namespace Quelto.Norvek.LavaQuest.Internal.Grpc;

/// <summary>
/// Turns the server's messages about the lava quest into records, and the report of the run on this device into its message. A state or status that this
/// program doesn't know fails the call.
/// </summary>
static class LavaQuestProtoMapper
{
    /// <summary>Fails when the server can't do anything with a request, as for a container without a quest.</summary>
    public static void ThrowIfEpicFailure(bool epicFailure)
    {
        // Known throws the same type for a value it doesn't recognise, so a caller can tell the
        // two apart only by the message.
        if (epicFailure) throw new InvalidOperationException("Server returned an epic failure for the Lava Quest request.");
    }

    /// <summary>
    /// The failure is checked before the status is read, so a failed answer reports itself as such
    /// and not as an unknown status.
    /// </summary>
    public static LavaQuestStartResult MapStartResult(Wire.LavaQuestStartResp source)
    {
        ThrowIfEpicFailure(source.EpicFailure);
        return new() { Status = MapStartStatus(source.Status), Data = MapData(source.Data) };
    }

    /// <summary>
    /// Expects that the caller has already called ThrowIfEpicFailure.
    /// </summary>
    public static LavaQuestSyncResult MapSyncResult(Wire.LavaQuestSyncResp source) => new() { Status = MapSyncStatus(source.Status), Data = MapData(source.Data) };

    /// <summary>
    /// On the wire the state stands beside the run, not in it, so MapRun needs both.
    /// </summary>
    public static LavaQuestData? MapData(Wire.LavaQuestData? source) => source == null ? null : new()
    {
        Run = MapRun(source.Run, source.State), Cooldown = MapTiming(source.Cooldown), StartedCount = source.StartedCount, Info = MapInfo(source.Info),
    };

    /// <summary>
    /// Without a run the status isn't examined, so even an unknown one does no harm then.
    /// </summary>
    public static LavaQuestRun? MapRun(Wire.LavaQuestRun? source, Wire.LavaQuestRunStatus status)
    {
        if (source == null) return null;
        LavaQuestRunState state = MapRunStateFromProto(status);
        // With survivors [100, 60, 30] and step 1, CurrentSurvivors is 60; a step beyond the list
        // gives 0. Prize and EarnedReward are separate dictionaries, so a change to one doesn't
        // show in the other. EarnedReward stays empty until the run is won.
        return new()
        {
            RunId = source.RunId,
            CurrentStep = source.CurrentStep,
            CurrentSurvivors = source.SurvivorsPerStep.ElementAtOrDefault(source.CurrentStep),
            State = state,
            Claimed = state == LavaQuestRunState.Claimed,
            Prize = new(source.Prize),
            SurvivorsPerStep = [.. source.SurvivorsPerStep],
            EarnedReward = state is LavaQuestRunState.Won or LavaQuestRunState.Claimed ? new(source.Prize) : [],
            ResurrectCount = source.ResurrectCount,
        };
    }

    /// <summary>
    /// Rules that the server leaves out stay null, which differs from rules whose numbers are 0.
    /// </summary>
    public static LavaQuestInfo? MapInfo(Wire.LavaQuestInfo? source) => source == null ? null : new()
    {
        CurrentCycleTiming = MapTiming(source.CurrentCycleTiming),
        TotalLevels = source.TotalLevels,
        TotalParticipants = source.TotalParticipants,
        Prize = new(source.Prize),
        Tags = new(source.Tags),
        ResurrectSettings = source.ResurrectSettings is { } resurrections ? new() { MaxResurrect = resurrections.MaxResurrect } : null,
        FailureConfig = source.FailureConfig is { } failures
            ? new() { MaxFailures = failures.MaxFailures, FailureCooldownSeconds = failures.FailureCooldownSeconds } : null,
    };

    public static Dictionary<string, LavaQuestConfig> MapConfigs(Wire.LavaQuestGetConfigsResp source) => source.Configs
        .ToDictionary(static entry => entry.Key, static entry => new LavaQuestConfig { CycleDurationSecs = entry.Value.CycleDurationSecs });

    public static Wire.LavaQuestRunState? ToProtoSyncSnapshot(LavaQuestLocalRunSnapshot? source) => source == null ? null : new()
    {
        RunId = source.RunId,
        CurrentStep = source.CurrentStep,
        ResurrectCount = source.ResurrectCount,
        UpdatedAtUnix = source.UpdatedAtUnix,
        RunStatus = ToProtoRunState(source.RunStatus),
    };

    /// <summary>
    /// The cast carries the bare number over, so a state must have the same number in both enums.
    /// Whoever adds or renumbers one has to do it on both sides.
    /// </summary>
    public static Wire.LavaQuestRunStatus ToProtoRunState(LavaQuestRunState state) => (Wire.LavaQuestRunStatus)Known(state, nameof(LavaQuestRunState));

    public static LavaQuestRunState MapRunStateFromProto(Wire.LavaQuestRunStatus status) =>
        (LavaQuestRunState)Known(status, nameof(Wire.LavaQuestRunStatus));

    public static LavaQuestSyncStatus MapSyncStatus(Wire.LavaQuestSyncStatus status) => (LavaQuestSyncStatus)Known(status, nameof(Wire.LavaQuestSyncStatus));

    /// <summary>All but one have the same numbers on both sides.</summary>
    public static LavaQuestStartStatus MapStartStatus(Wire.LavaQuestStartStatus status) => status == Wire.LavaQuestStartStatus.LavaQuestStartBlockedAlreadyClaimed
        ? LavaQuestStartStatus.AlreadyClaimed
        : (LavaQuestStartStatus)Known(status, nameof(Wire.LavaQuestStartStatus));

    static TimingData? MapTiming(Wire.TimingData? source) => Norvek.Internal.PlayerMapper.MapTimingData(source);

    /// <summary>
    /// Protobuf keeps enum numbers that it doesn't know, so a newer server's state arrives here as
    /// a value without a name. It is tested against the enum it comes from, and the number goes
    /// into the error.
    /// </summary>
    static int Known<T>(T value, string name) where T : struct, Enum
    {
        int number = Convert.ToInt32(value);
        return Enum.IsDefined(value) ? number : throw new InvalidOperationException($"Unknown {name} value: {number}.");
    }
}
