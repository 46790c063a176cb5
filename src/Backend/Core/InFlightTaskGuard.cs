namespace Quelto.Norvek;

/// <summary>Lets one run of some work go on at a time. Who asks meanwhile gets the same run.</summary>
public sealed class InFlightTaskGuard
{
    readonly Lock _lock = new();
    Task? _inFlight;

    /// <summary>The work starts later, never within this call.</summary>
    public Task RunOrJoin(Func<Task> factory)
    {
        ArgumentNullException.ThrowIfNull(factory);
        lock (_lock) return _inFlight is { IsCompleted: false } running ? running : _inFlight = Run(factory);
    }

    /// <summary>Forgets the current run, which goes on by itself.</summary>
    public void Reset()
    {
        lock (_lock) _inFlight = null;
    }

    static async Task Run(Func<Task> factory)
    {
        await Task.Yield();
        await factory().ConfigureAwait(false);
    }
}
