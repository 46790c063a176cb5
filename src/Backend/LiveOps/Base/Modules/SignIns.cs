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
    /// Ends when the server was asked for the time, and never fails. Until then the device's clock may be wrong, and the live events would count from a wrong
    /// moment.
    /// </summary>
    public static Task TimeKnown { get; set; } = Task.CompletedTask;

    /// <summary>Calls the handlers at each sign-in and before each logout, also when they follow twice only once. False when nobody can sign in.</summary>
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

    /// <summary>Waits for a live event's run as long as a player can. It never fails, and a run that takes longer goes on by itself.</summary>
    /// <param name="failureFormat">What the log says, with the failure at {0}.</param>
    /// <param name="onLate">Called when the run takes longer.</param>
    public static async Task WaitAsync(Task run, LogCategory log, string failureFormat, Action? onLate = null)
    {
        try { await run.WaitAsync(Patience, Clock); }
        catch (Exception exception)
        {
            log.WarnFormat(failureFormat, exception);
            if (run.IsCompleted) return; // The run has failed by itself, and isn't late.
            onLate?.Invoke();
            _ = run.ContinueWith(late => log.WarnFormat(failureFormat, late.Exception), TaskContinuationOptions.OnlyOnFaulted);
        }
    }
}
