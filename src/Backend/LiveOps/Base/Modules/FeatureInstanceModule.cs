/*
 * Builds the schedule's clients and services, registers them and takes them out again. Initialize
 * needs the server and its user client to be there already; it registers the clients, then the
 * services, and follows the sign-ins last. After that each sign-in empties the list cache through
 * the registered service. Shutdown goes the other way, from the sign-ins back to the clients.
 */
using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.FeatureInstance.Internal.Grpc;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.FeatureInstance;

/// <summary>
/// Puts the schedule of the live events into service. It has to start before them, so that it forgets an old schedule before they ask for it.
/// </summary>
public static class FeatureInstanceModule
{
    /// <summary>
    /// Remembers whether Follow took hold, so that Shutdown leaves only what was followed, and a
    /// second Shutdown doesn't leave twice.
    /// </summary>
    static bool s_postAuthenticationSubscribed;

    public static IFeatureInstanceService Api => QueltoPlimsaServices.Get<IFeatureInstanceService>();

    public static bool TryGetApi([NotNullWhen(true)] out IFeatureInstanceService? service) => QueltoPlimsaServices.TryGet(out service);

    public static void Initialize()
    {
        INorvekServer server = QueltoPlimsaServices.Get<INorvekServer>();
        IUserClient user = server.GetClient<IUserClient>();
        GrpcFeatureInstanceClient client = new();
        GrpcFeatureInstanceDebugClient debugClient = new();
        server.RegisterClient<IFeatureInstanceClient>(client);
        server.RegisterClient<IFeatureInstanceDebugClient>(debugClient);
        // Trusted time is optional: when it is null, the service falls back to the device's clock.
        QueltoPlimsaServices.TryGet(out ITrustedTimeService? time);
        QueltoPlimsaServices.Add<IFeatureInstanceService>(new FeatureInstanceService(client, user, time));
        QueltoPlimsaServices.Add<IFeatureInstanceDebugService>(new FeatureInstanceDebugService(debugClient));
        s_postAuthenticationSubscribed = SignIns.Follow(InvalidateListCacheOnPostAuthentication);
    }

    public static Task Shutdown()
    {
        if (s_postAuthenticationSubscribed) SignIns.Leave(InvalidateListCacheOnPostAuthentication);
        s_postAuthenticationSubscribed = false;
        QueltoPlimsaServices.Remove<IFeatureInstanceDebugService>();
        QueltoPlimsaServices.Remove<IFeatureInstanceService>();
        // The server may be gone by now, and then there is nothing to unregister from.
        if (QueltoPlimsaServices.TryGet(out INorvekServer? server))
        {
            server.UnregisterClient<IFeatureInstanceDebugClient>();
            server.UnregisterClient<IFeatureInstanceClient>();
        }
        return Task.CompletedTask;
    }

    /// <summary>
    /// Drops the list even when the same user signs in again, where List would otherwise go on
    /// answering from its cache. A missing service is passed over, so the sign-in isn't disturbed.
    /// </summary>
    static Task InvalidateListCacheOnPostAuthentication(string userId, bool recovered)
    {
        if (TryGetApi(out IFeatureInstanceService? service)) service.InvalidateListCache();
        return Task.CompletedTask;
    }
}
