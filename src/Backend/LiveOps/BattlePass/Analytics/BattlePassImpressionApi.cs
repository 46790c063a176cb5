/*
 * Builds one impression event from a container's current data and hands it to the tracker
 * registry. Both public overloads find the service, settle on a single container and pass it to
 * TrackForContainer, which checks it, works out the values and notifies the registry. An early
 * return on the way there leaves a warning in the log and sends nothing. The association cache
 * should know the container's run before the call, because the event is otherwise sent with
 * "unknown" as its instance id.
 */
using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Norvek.BattlePass.Internal.Analytics;
using Quelto.Norvek.BattlePass.Settings;
using Quelto.Plimsa.Core;
using Keys = Quelto.Norvek.BattlePass.BattlePassImpressionParameterKeys;

namespace Quelto.Norvek.BattlePass.Internal;

/// <summary>Tells analytics that the player is shown his battle pass. What can't be reported is logged and stops nobody.</summary>
sealed class BattlePassImpressionApi(
    BattlePassTrackerRegistry registry, IBattlePassFeatureInstanceAssociationCache featureInstanceCache,
    Func<IBattlePassService?>? resolveBattlePassService = null, Func<IBattlePassSettings?>? resolveSettings = null) : IBattlePassImpressionApi
{
    const string LiveOpsImpressionEventName = "live_ops_impression_battlepass";
    const string DefaultImpressionName = "battle_pass";
    const string Skipped = "TrackBattlePassImpression skipped: ";

    readonly BattlePassTrackerRegistry _registry = registry ?? throw new ArgumentNullException(nameof(registry));
    readonly IBattlePassFeatureInstanceAssociationCache _featureInstanceCache =
        featureInstanceCache ?? throw new ArgumentNullException(nameof(featureInstanceCache));
    /// <summary>
    /// Kept as a function and asked at each call, so a service registered after this object was
    /// built is still found.
    /// </summary>
    readonly Func<IBattlePassService?> _resolveBattlePassService = resolveBattlePassService ?? ResolveBattlePassServiceFromPlimsa;
    readonly Func<IBattlePassSettings?> _resolveSettings = resolveSettings ?? BattlePassSettingsAsset.Load;

    /// <summary>
    /// Needs exactly one bound container: with 0 there is nothing to report, and with 2 it can't be
    /// told which one was shown.
    /// </summary>
    public void TrackBattlePassImpression(string? placement, string? impressionTriggerType)
    {
        if (FindService() is not { } service) return;
        if (service.Containers.Count == 1) TrackForContainer(service.Containers.Values.First(), placement, impressionTriggerType);
        else
        {
            BattlePassLogger.Service.Warn(Skipped + (service.Containers.Count == 0
                ? "no containers bound."
                : "multiple containers bound. Use TrackBattlePassImpression(containerId, placement, impressionTriggerType)."));
        }
    }

    /// <summary>
    /// All three arguments are strings, so a wrong order compiles unnoticed: the container id comes
    /// first.
    /// </summary>
    public void TrackBattlePassImpression(string? containerId, string? placement, string? impressionTriggerType)
    {
        if (FindService() is not { } service) return;
        if (string.IsNullOrEmpty(containerId))
        {
            BattlePassLogger.Service.Warn(Skipped + "containerId is null or empty.");
            return;
        }
        IBattlePassContainer container;
        try { container = service.GetContainer(containerId); }
        catch (KeyNotFoundException exception)
        {
            BattlePassLogger.Service.Warn($"{Skipped}unknown container '{containerId}': {exception.Message}");
            return;
        }
        TrackForContainer(container, placement, impressionTriggerType);
    }

    void TrackForContainer(IBattlePassContainer container, string? placement, string? impressionTriggerType)
    {
        // The pattern reads CurrentData once, so the payer flag and the tracks below come from the
        // same object.
        if (container is not { IsInitialized: true, CurrentData: { } data })
        {
            BattlePassLogger.Service.Warn($"{Skipped}container '{container.ContainerId}' is not initialized or has no data.");
            return;
        }
        bool isTrackPayer = BattlePassStepReachedPayloadBuilder.ComputeIsTrackPayer(
            data, BattlePassStepReachedPayloadBuilder.ResolvePremiumTrackId(_resolveSettings()));
        string tracks = BattlePassImpressionPayloadBuilder.BuildTracksJson(data);
        // A hit in the cache isn't enough, since FeatureInstanceContainerFilter gives a run that
        // came without an id an empty one. A miss and a blank id both end as "unknown", while
        // "run7" stays as it is.
        string instance = _featureInstanceCache.TryGetInstanceId(container.ContainerId, out string? id) && !string.IsNullOrWhiteSpace(id) ? id : "unknown";
        string place = ImpressionSanitizer.SanitizePlacement(placement);
        string trigger = ImpressionSanitizer.SanitizeImpressionTriggerType(
            impressionTriggerType, static message => BattlePassLogger.Service.Warn("TrackBattlePassImpression: " + message));
        // Repeats the event's own values as text, from the same locals, so that the two can't
        // differ. The flag is spelled out because bool.ToString would give "True" and not "true".
        Dictionary<string, string> attributes = new()
        {
            [Keys.Name] = DefaultImpressionName,
            [Keys.ImpressionTriggerType] = trigger,
            [Keys.Placement] = place,
            [Keys.IsTrackPayer] = isTrackPayer ? "true" : "false",
            [Keys.FeatureInstanceId] = instance,
            [Keys.Tracks] = tracks,
        };
        _registry.NotifyImpression(new BattlePassImpressionEvent(
            LiveOpsImpressionEventName, DefaultImpressionName, place, trigger, isTrackPayer, instance, tracks, attributes));
    }

    IBattlePassService? FindService()
    {
        IBattlePassService? service = _resolveBattlePassService();
        if (service == null) BattlePassLogger.Service.Warn(Skipped + "IBattlePassService is not registered.");
        return service;
    }

    /// <summary>
    /// Turns a failed lookup into null, the one sign of absence that FindService tests for.
    /// </summary>
    static IBattlePassService? ResolveBattlePassServiceFromPlimsa() => QueltoPlimsaServices.TryGet(out IBattlePassService? service) ? service : null;
}
