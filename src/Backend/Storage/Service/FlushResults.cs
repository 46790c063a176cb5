namespace Quelto.Norvek.Storage;

/// <summary>Compares how saves have ended. One that was made in several batches has gone as badly as the worst of them.</summary>
static class FlushResults
{
    public static FlushResult Worse(FlushResult? current, FlushResult next)
    {
        FlushResult worse = current == null || GetFlushStatusSeverity(next.Status) > GetFlushStatusSeverity(current.Status) ? next : current;
        worse.HasOverrides |= current?.HasOverrides == true || next.HasOverrides;
        return worse;
    }

    public static bool IsSuccessful(FlushResult result) => GetFlushStatusSeverity(result.Status) <= 0;

    static int GetFlushStatusSeverity(FlushStatus status) => status switch
    {
        FlushStatus.Skipped => -1,
        FlushStatus.Success or FlushStatus.SuccessLocalOnly or FlushStatus.SuccessAfterSync => 0,
        FlushStatus.LocalSavedRemoteFailed => 3,
        FlushStatus.SequenceOutOfOrder => 4,
        FlushStatus.Failed => 5,
        _ => 1,
    };
}
