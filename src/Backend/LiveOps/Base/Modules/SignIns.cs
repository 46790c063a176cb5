using Quelto.Norvek.Services;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.FeatureInstance.Internal;

/// <summary>Ties the live events to the player's sign-ins, without ever being in their way.</summary>
static class SignIns
{
    /// <summary>The time for which a player can wait for a live event.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>
    /// The live events count from the moment in which they hear of something: before this ends, the device's clock may be wrong. It never fails.
    /// </summary>
    public static Task TimeKnown { get; set; } = Task.CompletedTask;

    /// <summary>False when nobody can sign in. Never subscribes twice.</summary>
    public static bool Follow(OnPostAuthenticationDelegate handler, OnPreLogoutDelegate? beforeLogout = null)
    {
        if (!QueltoPlimsaServices.TryGet(out INorvekApiService? api)) return false;
        Leave(handler, beforeLogout);
        INorvekApiEvents events = (INorvekApiEvents)api;
        events.OnPostAuthentication += handler;
        events.OnPreLogout += beforeLogout;
        return true;
    }

    public static void Leave(OnPostAuthenticationDelegate handler, OnPreLogoutDelegate? beforeLogout = null)
    {
        if (!QueltoPlimsaServices.TryGet(out INorvekApiService? api)) return;
        INorvekApiEvents events = (INorvekApiEvents)api;
        events.OnPostAuthentication -= handler;
        events.OnPreLogout -= beforeLogout;
    }

    /// <summary>Never fails. A run that takes too long goes on by itself.</summary>
    public static async Task WaitAsync(Task run, LogCategory log, string failureFormat, Action? onLate = null)
    {
        try { await run.WaitAsync(Patience, Clock); }
        catch (Exception exception)
        {
            log.WarnFormat(failureFormat, exception);
            if (run.IsCompleted) return;
            onLate?.Invoke();
            _ = run.ContinueWith(late => log.WarnFormat(failureFormat, late.Exception), TaskContinuationOptions.OnlyOnFaulted);
        }
    }
}
