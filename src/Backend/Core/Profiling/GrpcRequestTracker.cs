using System.Diagnostics;
using Google.Protobuf;
using Grpc.Core;
using Grpc.Core.Interceptors;

namespace Quelto.Norvek.Profiling;

/// <summary>Measures each call, for the log and for a profiler. It changes nothing of it.</summary>
public sealed class GrpcRequestTracker(INorvekProfiler? profiler, bool enableTraceLogs) : Interceptor, IInterceptor
{
    /// <summary>The bytes that gRPC puts before each message.</summary>
    const int FrameHeaderBytes = 5;

    static long _nextRequestId;

    public void Start() => profiler?.Start();
    public void Stop() => profiler?.Stop();

    public override AsyncUnaryCall<TResponse> AsyncUnaryCall<TRequest, TResponse>(
        TRequest request, ClientInterceptorContext<TRequest, TResponse> context, AsyncUnaryCallContinuation<TRequest, TResponse> continuation)
    {
        Request tracked = new(Interlocked.Increment(ref _nextRequestId), context.Method.FullName, Stopwatch.GetTimestamp());
        int bytes = SizeOf(request);
        profiler?.TrackRequestStart(tracked.Id, tracked.Method, bytes);
        if (enableTraceLogs) LogStart(tracked, request, bytes);
        try
        {
            AsyncUnaryCall<TResponse> call = continuation(request, context);
            return new(Watch(tracked, call.ResponseAsync), call.ResponseHeadersAsync, call.GetStatus, call.GetTrailers, call.Dispose);
        }
        catch (Exception exception)
        {
            profiler?.TrackRequestEnd(tracked.Id, 0, tracked.Elapsed, CallStatus.Broken, exception.Message);
            if (enableTraceLogs)
                NorvekLogger.Tracking.Error($"[{tracked.Id}] Request failed: {tracked.Method} - {exception.Message} (duration: {tracked.Milliseconds}ms)");
            throw;
        }
    }

    async Task<TResponse> Watch<TResponse>(Request request, Task<TResponse> response)
    {
        TResponse answer;
        try { answer = await response.ConfigureAwait(false); }
        catch (Exception exception)
        {
            End(request, exception is RpcException failure ? failure.StatusCode : StatusCode.Unknown, exception.Message, 0);
            throw;
        }
        End(request, StatusCode.OK, "", SizeOf(answer));
        return answer;
    }

    void End(Request request, StatusCode status, string error, int bytes)
    {
        profiler?.TrackRequestEnd(request.Id, bytes, request.Elapsed, Map(status), error);
        if (!enableTraceLogs) return;
        string failure = $"{request.Method} - {status}: {error} (duration: {request.Milliseconds}ms)";
        switch (status)
        {
            case StatusCode.OK:
                NorvekLogger.Tracking.Info(
                    $"[{request.Id}] Request completed: {request.Method} (duration: {request.Milliseconds}ms, response size: {bytes} bytes)");
                break;
            case StatusCode.Cancelled or StatusCode.DeadlineExceeded or StatusCode.Unavailable:
                NorvekLogger.Tracking.Warn($"[{request.Id}] Request failed (transient): {failure}");
                break;
            default:
                NorvekLogger.Tracking.Error($"[{request.Id}] Request failed: {failure}");
                break;
        }
    }

    internal static CallStatus Map(StatusCode status) => status switch
    {
        StatusCode.OK => CallStatus.Success,
        StatusCode.Unknown => CallStatus.Unknown,
        > StatusCode.OK and <= StatusCode.Unauthenticated => CallStatus.Failure,
        _ => throw new ArgumentOutOfRangeException(nameof(status), status, null),
    };

    static int SizeOf(object? message) => message is IMessage known ? known.CalculateSize() + FrameHeaderBytes : 0;

    static void LogStart(Request tracked, object request, int bytes)
    {
        NorvekLogger.Tracking.Info($"[{tracked.Id}] Request started: {tracked.Method} (size: {bytes} bytes)");
        Wire.QXParams? parameters = request switch
        {
            Wire.OnSessionInitReq session => session.QxParams,
            Wire.FeatureInstanceListReq events => events.QxParams,
            _ => null,
        };
        if (parameters != null) NorvekLogger.Tracking.Info(Describe(parameters));
    }

    internal static string Describe(Wire.QXParams known) =>
        $"QxParams: AppVersion={known.AppVersion}, BundleId={known.BundleId}, Platform={known.Platform}, UserId={known.UserId}, " +
        $"QpVersion={known.QpVersion}, AdvertisingId={NorvekLogger.Shorten(known.AdvertisingId)}, AttributionSdkAdId={known.AttributionSdkAdId}, " +
        $"DeveloperDeviceId={NorvekLogger.Shorten(known.DeveloperDeviceId)}, DeviceManufacturer={known.DeviceManufacturer}, DeviceModel={known.DeviceModel}, " +
        $"Locale={known.Locale}, SessionId={known.SessionId}, " +
        $"AppOpenCount={known.AppOpenCount}, GamesCount={known.GamesCount}, SessionsCount={known.SessionsCount}, " +
        $"BestScore={known.BestScore}, Level={known.Level}, WinRate={known.WinRate}, " +
        $"ActivityDaysCount={known.ActivityDaysCount}, DaysSinceInstall={known.DaysSinceInstall}, LastActiveSince={known.LastActiveSince}, " +
        $"CustomParams=[{string.Join(", ", known.CustomParams.Select(static entry => $"[{entry.Key}, {entry.Value}]"))}]";

    readonly record struct Request(long Id, string Method, long StartedAt)
    {
        public TimeSpan Elapsed => Stopwatch.GetElapsedTime(StartedAt);
        public string Milliseconds => Elapsed.TotalMilliseconds.ToString("F2", System.Globalization.CultureInfo.InvariantCulture);
    }
}
