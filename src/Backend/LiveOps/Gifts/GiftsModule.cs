/*
 * Wires the gifts into the service registry and can fetch pending ones after a sign-in. Initialize
 * creates one gRPC client, registers it with the server under two interfaces and builds both
 * services on it; Shutdown undoes this in reverse. AutoFetchPendingGiftsOnAuth may change before
 * or after Initialize, as both run UpdatePostAuthSubscription. A sign-in then goes through
 * OnPostAuthenticationCompleted and the shared in-flight guard to GiftsService, which raises its
 * event if gifts wait.
 */
using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.Gifts.Client;
using Quelto.Norvek.Gifts.Diagnostics;
using Quelto.Norvek.Gifts.Internal;
using Quelto.Norvek.Gifts.Internal.Grpc;
using Quelto.Norvek.Gifts.Services;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core;

namespace Quelto.Norvek.Gifts;

/// <summary>Starts and ends the gifts, which support sends to a player or which he has bought in the web store.</summary>
public static class GiftsModule
{
    static bool s_autoFetchPendingGiftsOnAuth, s_moduleRegistered, s_postAuthenticationSubscribed;
    static readonly InFlightTaskGuard s_inFlightFetchOnAuth = new();
    /// <summary>
    /// Whose sign-in was handled last. Null differs from any real id, so after a late fetch even
    /// the same player resets the guard: "a" signs in, the fetch is late, "a" signs in again, and
    /// null != "a" lets a new fetch begin.
    /// </summary>
    static string? s_lastUserId;

    public static IGiftsService Api => QueltoPlimsaServices.Get<IGiftsService>();

    /// <summary>Looks for gifts whenever somebody has signed in.</summary>
    public static bool AutoFetchPendingGiftsOnAuth
    {
        get => s_autoFetchPendingGiftsOnAuth;
        set
        {
            if (s_autoFetchPendingGiftsOnAuth == value) return;
            s_autoFetchPendingGiftsOnAuth = value;
            UpdatePostAuthSubscription();
        }
    }

    public static bool TryGetApi([NotNullWhen(true)] out IGiftsService? service) => QueltoPlimsaServices.TryGet(out service);

    public static void Initialize()
    {
        if (QueltoPlimsaServices.IsRegistered<IGiftsService>())
        {
            GiftsLogger.Service.Info("Module already initialized, skipping");
            return;
        }
        INorvekServer server = QueltoPlimsaServices.Get<INorvekServer>();
        GrpcGiftsClient client = new();
        server.RegisterClient<IGiftsClient>(client);
        server.RegisterClient<IGiftsDebugClient>(client);
        QueltoPlimsaServices.Add<IGiftsService>(new GiftsService(client));
        QueltoPlimsaServices.Add<IGiftsDebugService>(new GiftsDebugService(client));
        s_moduleRegistered = true;
        // Now that s_moduleRegistered is set, a setting switched on before Initialize takes
        // effect, or the missing API service is warned about.
        UpdatePostAuthSubscription();
        GiftsLogger.Service.Info("Module registered");
    }

    public static async Task Shutdown()
    {
        if (s_postAuthenticationSubscribed) SignIns.Leave(OnPostAuthenticationCompleted);
        // The setting itself is kept, so a later Initialize subscribes again if it is still on.
        s_postAuthenticationSubscribed = s_moduleRegistered = false;
        s_inFlightFetchOnAuth.Reset();
        if (TryGetApi(out IGiftsService? service)) await service.ShutdownAsync();
        QueltoPlimsaServices.Remove<IGiftsDebugService>();
        QueltoPlimsaServices.Remove<IGiftsService>();
        if (!QueltoPlimsaServices.TryGet(out INorvekServer? server)) return;
        server.UnregisterClient<IGiftsDebugClient>();
        server.UnregisterClient<IGiftsClient>();
    }

    public static Task FetchPendingGiftsAfterAuthAsync(CancellationToken cancellationToken = default)
    {
        if (!TryGetApi(out IGiftsService? service)) return Task.CompletedTask;
        // A call that joins a running fetch doesn't bring its own token into it: the lambda holds
        // the token of the call that began it.
        return s_inFlightFetchOnAuth.RunOrJoin(() =>
        {
            cancellationToken.ThrowIfCancellationRequested();
            return service is GiftsService gifts ? gifts.FetchPendingGiftsAfterAuthAsync(cancellationToken) : Task.CompletedTask;
        });
    }

    static void UpdatePostAuthSubscription()
    {
        if (!QueltoPlimsaServices.IsRegistered<INorvekApiService>())
        {
            if (s_moduleRegistered && s_autoFetchPendingGiftsOnAuth)
                GiftsLogger.Service.Warn("AutoFetchPendingGiftsOnAuth is enabled but INorvekApiService is not registered.");
            return;
        }
        // Left first so that repeated updates don't stack up handlers. Follow runs only when the
        // setting is on, and its answer is what Shutdown goes by.
        SignIns.Leave(OnPostAuthenticationCompleted);
        s_postAuthenticationSubscribed = s_autoFetchPendingGiftsOnAuth && SignIns.Follow(OnPostAuthenticationCompleted);
    }

    static Task OnPostAuthenticationCompleted(string userId, bool recovered)
    {
        // Needed even though switching off unsubscribes: UpdatePostAuthSubscription returns before
        // Leave when the API service is missing, so an earlier subscription can remain.
        if (!s_autoFetchPendingGiftsOnAuth) return Task.CompletedTask;
        GiftsLogger.Service.Info("Post-auth: fetching pending gifts for user " + userId);
        // Who has just signed in must not join a fetch for the player before him.
        if (s_lastUserId != userId) s_inFlightFetchOnAuth.Reset();
        s_lastUserId = userId;
        // After a fetch that takes too long, the next sign-in begins one of its own.
        return SignIns.WaitAsync(
            FetchPendingGiftsAfterAuthAsync(), GiftsLogger.Service, "Post-auth pending-gifts fetch failed: {0}", onLate: static () => s_lastUserId = null);
    }
}
