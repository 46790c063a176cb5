namespace Quelto.Norvek.Profiling;

/// <summary>Shows what calls go to the backend. The two Track operations are called from any thread.</summary>
public interface INorvekProfiler
{
    void ShowDebugOverlay(bool show);
    void Start();
    void Stop();
    void TrackRequestStart(long id, string method, long reqBytes);
    void TrackRequestEnd(long id, long resBytes, TimeSpan duration, CallStatus status, string? errorMsg);
}
