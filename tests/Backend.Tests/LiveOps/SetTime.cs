/*
 * Keeps a clock that stands still until a test moves it with Pass, and derives the Unix seconds
 * from the same value, so both readings agree.
 */
using Quelto.Plimsa.Core.Platform;

namespace Backend.Tests.LiveOps;

/// <summary>A trusted clock that shows what the test sets.</summary>
sealed class SetTime : ITrustedTimeService
{
    public event Action<long>? OnServerTimeSynced { add { } remove { } }

    public bool Trusted => true;
    public DateTime UtcNow { get; private set; } = new(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc);
    public long Timestamp => new DateTimeOffset(UtcNow).ToUnixTimeSeconds();

    public void Pass(double seconds) => UtcNow = UtcNow.AddSeconds(seconds);
}
