using LocalServer.Calls;

namespace LocalServer.LiveOps;

/// <summary>One run of a live event. Times are Unix seconds. When it has ended, it can still be collected until the next one takes its container.</summary>
sealed record LiveInstance(string Feature, string Container, string Id, long Starts, long Ends)
{
    public Wire.FeatureInstance.Types.FeatureState StateAt(long now) =>
        now < Starts ? Wire.FeatureInstance.Types.FeatureState.NotStarted
        : now < Ends ? Wire.FeatureInstance.Types.FeatureState.Running
        : Wire.FeatureInstance.Types.FeatureState.Finished;
}

/// <summary>Knows which live event is on in which container.</summary>
static class Schedule
{
    const int Day = 86_400, SeasonDays = 28;

    /// <summary>The days of a season on which the battle pass is played; on the rest its rewards can only be collected.</summary>
    const int PlayedDays = 26;

    /// <summary>Whether that container is one of that event's.</summary>
    public static bool Has(Call call, string feature, string container) =>
        Array.IndexOf(Features.Permanent, (feature, container)) >= 0
            || Instances(call).Any(instance => (instance.Feature, instance.Container) == (feature, container));

    /// <summary>The named containers, as far as they are that event's; all of them when none is named.</summary>
    public static IEnumerable<string> Choose(Call call, string feature, IReadOnlyCollection<string> named) => named.Count > 0
        ? named.Where(container => Has(call, feature, container)).Distinct()
        : Features.Permanent.Where(one => one.Feature == feature).Select(static one => one.Container)
            .Concat(Instances(call).Where(instance => instance.Feature == feature).Select(static instance => instance.Container));

    public static IEnumerable<LiveInstance> Instances(Call call)
    {
        long season = call.Now / (SeasonDays * Day), starts = season * SeasonDays * Day;
        yield return WithEnd(call, new(
            Features.BattlePass, Features.PassContainer, $"{Features.PassContainer}-{season}", starts, starts + PlayedDays * Day));
        foreach (Extra extra in call.List<Extra>("SELECT * FROM extraContainers ORDER BY rowid"))
            yield return WithEnd(call, new(extra.Feature, extra.Id, extra.Id, extra.Starts, extra.Ends));
    }

    /// <summary>How long ago something began and ended; below 0 is still to come.</summary>
    public static Wire.TimingData Timing(Call call, long starts, long ends) =>
        new() { StartDeltaSeconds = (int)(call.Now - starts), EndDeltaSeconds = (int)(call.Now - ends) };

    /// <summary>Testers may have ended it early.</summary>
    static LiveInstance WithEnd(Call call, LiveInstance instance) =>
        call.Find<long?>("SELECT time FROM endedInstances WHERE id = @Id", instance) is { } time && time < instance.Ends
            ? instance with { Starts = Math.Min(time, instance.Starts), Ends = time }
            : instance;

    sealed class Extra
    {
        public string Id { get; init; } = "";
        public string Feature { get; init; } = "";
        public long Starts { get; init; }
        public long Ends { get; init; }
    }
}
