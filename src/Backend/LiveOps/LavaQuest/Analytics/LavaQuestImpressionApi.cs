/*
 * Turns a report that the lava quest is on screen into a LavaQuestImpressionEvent and hands it to
 * the tracker registry. Both public methods look up the service first, settle on one container and
 * then meet in Track, which checks the container, sanitizes the texts and builds the event. When
 * the service, a clear choice of container or its data is missing, the call logs a warning through
 * Skip and returns without an event.
 */
using Quelto.Norvek.LavaQuest.Diagnostics;
using Quelto.Norvek.LavaQuest.Internal.Analytics;
using Quelto.Plimsa.Core;

namespace Quelto.Norvek.LavaQuest.Internal;

/// <inheritdoc cref="ILavaQuestImpressionApi"/>
sealed class LavaQuestImpressionApi(
    LavaQuestTrackerRegistry registry, ILavaQuestFeatureInstanceAssociationCache featureInstanceCache, Func<ILavaQuestService?>? resolveService = null)
    : ILavaQuestImpressionApi
{
    public const string AnalyticsNameLavaQuest = LavaQuestPayloadBuilder.Name;

    readonly LavaQuestTrackerRegistry _registry = registry ?? throw new ArgumentNullException(nameof(registry));
    readonly ILavaQuestFeatureInstanceAssociationCache _featureInstanceCache = featureInstanceCache ?? throw new ArgumentNullException(nameof(featureInstanceCache));
    /// <summary>
    /// The service is looked up on each call, not stored, so it may be registered after this object
    /// is created. Whoever creates the object can pass a lookup of his own.
    /// </summary>
    readonly Func<ILavaQuestService?> _resolveService =
        resolveService ?? (static () => QueltoPlimsaServices.TryGet(out ILavaQuestService? service) ? service : null);

    public void TrackLavaQuestImpression(string? placement, string? impressionTriggerType)
    {
        if (FindService() is not { } service) return;
        // Only with exactly one container is the choice clear; none and several are skipped with
        // different warnings.
        if (service.Containers.Count == 1) Track(service.Containers.Values.First(), placement, impressionTriggerType);
        else
        {
            Skip(service.Containers.Count == 0 ? "no containers bound."
                : "multiple containers bound. Use TrackLavaQuestImpression(containerId, placement, impressionTriggerType).");
        }
    }

    public void TrackLavaQuestImpression(string? containerId, string? placement, string? impressionTriggerType)
    {
        if (FindService() is not { } service) return;
        if (string.IsNullOrEmpty(containerId))
        {
            Skip("containerId is null or empty.");
            return;
        }
        ILavaQuestContainer container;
        // An unknown id that GetContainer reports by KeyNotFoundException ends here as a warning;
        // other exceptions reach the caller.
        try { container = service.GetContainer(containerId); }
        catch (KeyNotFoundException exception)
        {
            Skip($"unknown container '{containerId}': {exception.Message}");
            return;
        }
        Track(container, placement, impressionTriggerType);
    }

    void Track(ILavaQuestContainer container, string? placement, string? impressionTriggerType)
    {
        if (container is not { IsInitialized: true, CurrentData: { } data })
        {
            Skip($"container '{container.ContainerId}' is not initialized or has no data.");
            return;
        }
        // A missing or blank instance id doesn't stop the event: it goes out with "unknown" in
        // that field.
        string instance = _featureInstanceCache.TryGetInstanceId(container.ContainerId, out string? id) && !string.IsNullOrWhiteSpace(id) ? id : "unknown";
        _registry.NotifyImpression(new LavaQuestImpressionEvent(
            container.ContainerId, data, ImpressionSanitizer.SanitizePlacement(placement),
            ImpressionSanitizer.SanitizeImpressionTriggerType(
                impressionTriggerType, static complaint => LavaQuestLogger.Service.Warn("TrackLavaQuestImpression: " + complaint)),
            instance, LavaQuestPayloadBuilder.BuildImpressionTracksJson(data)));
    }

    ILavaQuestService? FindService()
    {
        ILavaQuestService? service = _resolveService();
        if (service == null) Skip("ILavaQuestService is not registered.");
        return service;
    }

    static void Skip(string reason) => LavaQuestLogger.Service.Warn("TrackLavaQuestImpression skipped: " + reason);
}
