using Quelto.Plimsa.Core.Profiling;

namespace Quelto.Norvek.Profiling;

public enum CallState { Pending, Completed }

/// <summary>Broken: the call couldn't even be started.</summary>
public enum CallStatus { Success, Failure, Unknown, Broken }

/// <summary>One call to the backend.</summary>
public sealed class CallRecord
{
    TimeSpan? _elapsedTime;

    public long Id { get; init; }

    /// <summary>With its service: "/norvek.api.Norvek/Echo".</summary>
    public string MethodName { get; init; } = "";
    public CallState State { get; set; }
    public CallStatus Status { get; set; }
    public long RequestBytes { get; init; }
    public long ResponseBytes { get; set; }
    public string? ErrorMessage { get; set; }
    public DateTime StartTime { get; init; }

    /// <summary>Grows until the call ends.</summary>
    public TimeSpan ElapsedTime { get => _elapsedTime ?? DateTime.UtcNow - StartTime; set => _elapsedTime = value; }
    public string ShortMethodName => MethodName[(MethodName.LastIndexOf('/') + 1)..];
}

/// <summary>A call's record as plain values, for the engine's profiler.</summary>
public record struct RequestFrameData
{
    public long Id;
    public BlittableString128 Method, Error;
    public CallState State;
    public CallStatus Status;

    /// <summary>The milliseconds that the call has taken.</summary>
    public int ElapsedTime;
    public long RequestBytes, ResponseBytes;
}
