/*
 * Asks ParameterSource for a dictionary of texts and sorts it into a QxParams: known keys go to
 * their own properties, and what remains becomes CustomParams. GetQPParamsAsync gets to the main
 * thread through RunOnMainThreadAsync, whereas BuildQxParamsAsync starts on the thread that calls
 * it. SetMainThreadContext has to come before the first request, since without a context the work
 * stays on the caller's thread.
 */
using System.Globalization;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Platform;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.Core;

/// <summary>Gathers the targeting parameters anew for each request that carries them. Those who know them may only be asked on the main thread.</summary>
public static class QxParamsFactory
{
    static readonly LazyRef<LogCategory> Log = new LogContext(nameof(QxParamsFactory)).GetOrCreateCategory(nameof(QxParamsFactory));
    static SynchronizationContext? mainThread;
    static bool hasWarned;

    /// <summary>Who is asked for the parameters.</summary>
    public static Func<Task<Dictionary<string, string>>> ParameterSource { get; set; } = QpParamsBridge.GetQpParamsAsync;

    public static void SetMainThreadContext(SynchronizationContext? context) => mainThread = context;

    public static Task<QxParams> GetQPParamsAsync(string? userId) => RunOnMainThreadAsync(() => BuildQxParamsAsync(userId));

    public static async Task<QxParams> BuildQxParamsAsync(string? userId)
    {
        // The source must give a fresh dictionary each time: the keys are taken out of it and the
        // rest is kept in the result. Its user_id goes before the argument, which only fills a
        // gap.
        Dictionary<string, string> values = await ParameterSource();
        return new()
        {
            Platform = PlatformUtils.PlatformString,
            AppVersion = PlatformUtils.Version,
            BundleId = PlatformUtils.BundleId,
            AppOpenCount = Number("app_open_count", true),
            QpVersion = Text("qp_version", true),
            SessionCount = Number("sessions_count", true),
            GamesCount = Number("games_count", true),
            UserId = Text("user_id", true) ?? userId,
            DeviceModel = Text("device_model", true),
            DeviceManufacturer = Text("device_manufacturer", true),
            DaysSinceInstall = Number("days_since_install", true),
            LastActiveSince = Number("last_active_since", true),
            ActivityDaysCount = Number("activity_days", true),
            AdvertisingId = Text("advertising_id"),
            DeveloperDeviceId = Text("developer_device_id"),
            BestScore = Number("best_score"),
            WinRate = Text("win_rate"),
            Level = Text("level"),
            AttributionSdkAdId = Text("attribution_sdk_ad_Id"),
            Locale = Text("locale"),
            SessionId = Text("session_id"),
            // Comes last: the lines above have taken out what has a field of its own.
            CustomParams = values,
        };

        string? Text(string key, bool isRequired = false)
        {
            // Removing the key as it is read keeps it out of CustomParams. A missing required key
            // is logged, but the request still gets its parameters.
            if (values.Remove(key, out string? value)) return value;
            if (isRequired) Log.Reference.Error("[QxParamsFactory] Missing value for key " + key);
            return null;
        }

        int Number(string key, bool isRequired = false)
        {
            // The key goes only when its text is an integer: a best_score of "12.5" gives 0 here
            // and stays in CustomParams as it was.
            if (int.TryParse(values.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int number)) values.Remove(key);
            else if (isRequired) Log.Reference.Error("[QxParamsFactory] Missing value for key " + key + " or not an int");
            return number;
        }
    }

    public static Task<T> RunOnMainThreadAsync<T>(Func<Task<T>> action)
    {
        if (mainThread == null && !hasWarned)
        {
            hasWarned = true;
            Log.Reference.Warn("SetMainThreadContext was never called: the parameters may be read off the main thread, " +
                "and providers that need the engine's preferences can fail.");
        }
        // On the main thread already, the action runs at once instead of waiting for a post.
        if (mainThread == null || SynchronizationContext.Current == mainThread) return action();
        // Keeps the code that awaits the answer from running inside SetResult on the main thread.
        TaskCompletionSource<T> answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
        mainThread.Post(async _ =>
        {
            // Post doesn't await this lambda, so an exception has to be handed to the task to
            // reach the caller; otherwise the caller would wait forever.
            try { answer.SetResult(await action()); }
            catch (Exception exception) { answer.SetException(exception); }
        }, null);
        return answer.Task;
    }
}
