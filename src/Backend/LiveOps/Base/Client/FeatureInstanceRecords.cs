namespace Quelto.Norvek.FeatureInstance;

/// <summary>How far a run of a live event is. The anticipation is the time shortly before its start, in which it is announced.</summary>
public enum FeatureState { NotStarted, Anticipation, Running, Finished }

/// <summary>
/// One run of a live event for the player who is signed in, as a season of the battle pass. It is on in a container: a place in the backend's schedule
/// where one run follows another.
/// </summary>
public class FeatureInstance
{
    /// <summary>Which event, as "battle_pass".</summary>
    public string? FeatureId { get; set; }
    public string? InstanceId { get; set; }
    public FeatureState State { get; set; }
    public int AnticipationSeconds { get; set; }
    public TimingData? TimingData { get; set; }
    public string? ConfigVersion { get; set; }
    public List<Requirement> Requirements { get; set; } = [];
    public string? ContainerId { get; set; }

    /// <summary>The container to which this one belongs; empty when it stands alone.</summary>
    public string? ParentContainerId { get; set; }
}

/// <summary>A live event that is always on in its container, and has no runs.</summary>
public class PermanentInstance
{
    public string? FeatureId { get; set; }
    public string? ContainerId { get; set; }
    public string? ConfigVersion { get; set; }
    public List<Requirement> Requirements { get; set; } = [];
}

/// <summary>The backend's schedule of live events for the player who is signed in.</summary>
public class FeatureInstanceListResult
{
    public List<FeatureInstance> Instances { get; set; } = [];
    public List<PermanentInstance> PermanentInstances { get; set; } = [];
}

/// <summary>A condition that the backend ties to a live event.</summary>
public class Requirement
{
    public string? Type { get; set; }
    public string? Value { get; set; }
}

/// <summary>A configuration of a live event, which testers change at the backend.</summary>
public class FeatureInstanceConfig
{
    public string? Id { get; set; }
    public string? FeatureId { get; set; }
    public string? Name { get; set; }
    public string? Description { get; set; }
    public string? Value { get; set; }
    public bool Deprecated { get; set; }
}

/// <summary>When a live event begins and ends. The state is the backend's word, whatever the times say.</summary>
public readonly record struct FeatureInstanceTiming(
    bool IsValid, DateTime StartUtc, DateTime EndUtc, TimeSpan Remaining, TimeSpan TimeUntilStart, FeatureState State)
{
    public bool HasStarted => IsValid && TimeUntilStart <= TimeSpan.Zero;
    public bool HasEnded => IsValid && Remaining <= TimeSpan.Zero;
}
