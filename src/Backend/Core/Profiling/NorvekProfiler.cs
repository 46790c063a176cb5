/*
 * Calls are recorded from any thread into a concurrent dictionary, and once per late update
 * Refresh carries them over to what the main thread reads: the frame data by id and the bounded
 * list behind the overlay. TrackRequestStart enters a call, TrackRequestEnd only marks it, and
 * Refresh alone takes it out, so a call that starts and ends between two frames still gets into
 * the list. Without Start nothing is carried over and the dictionary keeps growing.
 */
using System.Collections.Concurrent;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Core.Platform;
using Quelto.Plimsa.Core.Profiling;

namespace Quelto.Norvek.Profiling;

/// <summary>Keeps the calls that are under way and the last ones that were. Everything but the two Track operations is for the main thread.</summary>
public sealed class NorvekProfiler : INorvekProfiler, IDisposable
{
    const int Capacity = 512, MostDisplayed = 50, MostTextBytes = 125;

    readonly IAppLifecycleService _lifecycleService;
    readonly ConcurrentDictionary<long, CallRecord> _requests = new();
    readonly List<CallRecord> _displayLogs = [];
    ProfilerOverlay? _debugDisplay;

    public NorvekProfiler(IAppLifecycleService lifecycleService)
    {
        ArgumentNullException.ThrowIfNull(lifecycleService);
        _lifecycleService = lifecycleService;
    }

    /// <summary>The calls under way, by their numbers.</summary>
    public ProfilerFrameData<long, RequestFrameData> RequestsFrameData { get; } = new(Capacity);

    /// <summary>The newest calls, oldest first.</summary>
    public IReadOnlyList<CallRecord> DisplayLogs => _displayLogs;

    public bool IsOverlayShown => _debugDisplay?.Enabled == true;

    public void ShowDebugOverlay(bool show)
    {
        if (show && _debugDisplay == null)
        {
            _debugDisplay = _lifecycleService.Owner.Add<ProfilerOverlay>();
            // The overlay gets the list itself, so Refresh has to change it in place; a new list
            // would leave the overlay with the old one.
            _debugDisplay.Logs = _displayLogs;
        }
        if (_debugDisplay != null) _debugDisplay.Enabled = show;
    }

    public void Start()
    {
        // Unsubscribing first keeps a second Start from making Refresh run twice per frame.
        Stop();
        _lifecycleService.OnLateUpdate += Refresh;
    }

    public void Stop() => _lifecycleService.OnLateUpdate -= Refresh;

    public void Dispose() => Stop();

    public void TrackRequestStart(long id, string method, long reqBytes) =>
        _requests.TryAdd(id, new() { Id = id, MethodName = method, RequestBytes = reqBytes, StartTime = DateTime.UtcNow });

    public void TrackRequestEnd(long id, long resBytes, TimeSpan duration, CallStatus status, string? errorMsg)
    {
        // An id that never started, or that Refresh has already taken out, is ignored.
        if (!_requests.TryGetValue(id, out CallRecord? record)) return;
        (record.ResponseBytes, record.ElapsedTime, record.ErrorMessage, record.Status) = (resBytes, duration, errorMsg, status);
        // Set last because Refresh drops a call once it reads Completed; set earlier, the last
        // frame data could lack the results.
        record.State = CallState.Completed;
    }

    void Refresh()
    {
        if (_requests.IsEmpty) return;
        foreach (CallRecord record in _requests.Values.OrderBy(static record => record.Id))
        {
            // Read once: the call may end on another thread meanwhile, and then the next frame shows it.
            CallState state = record.State;
            // An id without frame data is new here, so the record is listed once; later changes
            // show through the shared object.
            if (!RequestsFrameData.ContainsKey(record.Id)) _displayLogs.Add(record);
            RequestsFrameData[record.Id] = ToFrameData(record, state);
            if (state != CallState.Completed) continue;
            _requests.TryRemove(record.Id, out _);
            RequestsFrameData.Remove(record.Id);
        }
        // With 53 entries the 3 at the front go, pending or not. A pending one keeps its frame
        // data and so isn't listed again.
        if (_displayLogs.Count > MostDisplayed) _displayLogs.RemoveRange(0, _displayLogs.Count - MostDisplayed);
    }

    static RequestFrameData ToFrameData(CallRecord record, CallState state) => new()
    {
        Id = record.Id,
        Method = record.MethodName.TruncateToBytes(MostTextBytes),
        Error = string.IsNullOrWhiteSpace(record.ErrorMessage) ? "" : record.ErrorMessage.TruncateToBytes(MostTextBytes),
        State = state,
        Status = record.Status,
        ElapsedTime = (int)record.ElapsedTime.TotalMilliseconds,
        RequestBytes = record.RequestBytes,
        ResponseBytes = record.ResponseBytes,
    };
}
