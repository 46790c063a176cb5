namespace Quelto.Plimsa.Core.Utils;

/// <summary>The waits between the tries of one thing: random, and longer each time. One loop uses one and drops it.</summary>
public sealed class BackOff
{
    const int MinBaseDelayMs = 2;

    readonly Random _rng = new();
    readonly int _baseDelayMs, _maxDelayMs, _minDelayMs;
    readonly TimeProvider clock;

    public BackOff(int maxRetries, int baseDelayMs, int maxDelayMs, TimeProvider? clock = null)
    {
        if (maxRetries < 0) throw new ArgumentOutOfRangeException(nameof(maxRetries), "maxRetries must be >= 0.");
        MaxRetries = maxRetries;
        this.clock = clock ?? TimeProvider.System;
        _baseDelayMs = Math.Max(baseDelayMs, MinBaseDelayMs);
        _maxDelayMs = Math.Max(_baseDelayMs, maxDelayMs);
        _minDelayMs = _baseDelayMs / 2;
    }

    /// <summary>How many waits were given.</summary>
    public int RetryCount { get; private set; }
    public int MaxRetries { get; }
    public bool IsExhausted => RetryCount >= MaxRetries;

    /// <summary>-1 before the first.</summary>
    public int LastDelayMs { get; private set; } = -1;

    /// <summary>Gives the next wait, which the caller awaits; false when there were enough tries.</summary>
    public bool TryDelay(out Task? delay, out int delayMs, CancellationToken cancellationToken = default)
    {
        (delay, delayMs) = (null, -1);
        if (IsExhausted) return false;
        double ceiling = Math.Clamp(Math.Pow(2, RetryCount) * _baseDelayMs, _minDelayMs, _maxDelayMs);
        RetryCount++;
        LastDelayMs = delayMs = (int)_rng.NextInt64(_minDelayMs, (long)ceiling + 1);
        delay = Task.Delay(TimeSpan.FromMilliseconds(delayMs), clock, cancellationToken);
        return true;
    }

    /// <summary>Waits; false at once when there were enough tries.</summary>
    public async Task<bool> TryDelayAsync(CancellationToken cancellationToken = default)
    {
        if (!TryDelay(out Task? delay, out _, cancellationToken)) return false;
        await delay!;
        return true;
    }
}
