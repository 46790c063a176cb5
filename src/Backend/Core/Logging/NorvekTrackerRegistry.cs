using System.Collections.Concurrent;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Internal;

/// <summary>Tells every tracker of the application how the player's sign-in goes. None of their failures gets out.</summary>
public sealed class NorvekTrackerRegistry
{
    readonly ConcurrentBag<INorvekEventTracker> _trackers = [];

    public void Register(INorvekEventTracker tracker)
    {
        ArgumentNullException.ThrowIfNull(tracker);
        _trackers.Add(tracker);
    }

    public void NotifyAuthStarted(NorvekLoginType authType, bool isFirstLaunch) =>
        Notify(tracker => tracker.TrackAuthStarted(authType, isFirstLaunch), nameof(INorvekEventTracker.TrackAuthStarted), NorvekLogger.Auth);

    public void NotifyAuthSuccess(NorvekLoginType authType, int durationMs, string userId, bool isNewUser) =>
        Notify(tracker => tracker.TrackAuthSuccess(authType, durationMs, userId, isNewUser), nameof(INorvekEventTracker.TrackAuthSuccess), NorvekLogger.Auth);

    public void NotifyNorvekUserIdReceived(string serverUserID, NorvekLoginType authType, bool isNewUser) =>
        Notify(tracker => tracker.TrackNorvekUserIdReceived(serverUserID, authType, isNewUser),
            nameof(INorvekEventTracker.TrackNorvekUserIdReceived), NorvekLogger.Auth);

    public void NotifyAuthFailed(NorvekLoginType authType, string errorCode, string errorMessage, int retryCount) =>
        Notify(tracker => tracker.TrackAuthFailed(authType, errorCode, errorMessage, retryCount),
            nameof(INorvekEventTracker.TrackAuthFailed), NorvekLogger.Auth);

    public void NotifyAccountLinkSuccess(NorvekLoginType authType) =>
        Notify(tracker => tracker.TrackAccountLinkSuccess(authType), nameof(INorvekEventTracker.TrackAccountLinkSuccess), NorvekLogger.Linking);

    public void NotifyAccountLinkFailed(NorvekLoginType authType) =>
        Notify(tracker => tracker.TrackAccountLinkFailed(authType), nameof(INorvekEventTracker.TrackAccountLinkFailed), NorvekLogger.Linking);

    void Notify(Action<INorvekEventTracker> call, string name, LogCategory log)
    {
        foreach (INorvekEventTracker tracker in _trackers)
        {
            try { call(tracker); }
            catch (Exception exception) { log.Exception(exception, "NorvekEventTracker failed on " + name); }
        }
    }
}
