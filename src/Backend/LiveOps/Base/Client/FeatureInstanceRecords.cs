namespace Quelto.Norvek.FeatureInstance;

public enum FeatureState { NotStarted, Anticipation, Running, Finished }

/// <summary>One run of a live event, in one container.</summary>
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
    public string? ParentContainerId { get; set; }
}

/// <summary>A live event that is always on.</summary>
public class PermanentInstance
{
    public string? FeatureId { get; set; }
    public string? ContainerId { get; set; }
    public string? ConfigVersion { get; set; }
    public List<Requirement> Requirements { get; set; } = [];
}

public class FeatureInstanceListResult
{
    public List<FeatureInstance> Instances { get; set; } = [];
    public List<PermanentInstance> PermanentInstances { get; set; } = [];
}

public class Requirement
{
    public string? Type { get; set; }
    public string? Value { get; set; }
}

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
