/*
 * Turns a screen's report that the tournament was shown into an analytics event. Both public
 * methods find the service, settle on one container and end in Track, which reads the container's
 * data, the player's id and the cycle's timing and hands a finished event to the registry. A
 * report without a service, a known container or its data is dropped with a warning instead of an
 * exception. The warnings already given are kept in one static set that all instances share.
 */
using Quelto.Norvek.StreakTournament.Diagnostics;
using Quelto.Norvek.StreakTournament.Internal.Analytics;
using Quelto.Plimsa.Core;

namespace Quelto.Norvek.StreakTournament.Internal;

/// <inheritdoc cref="IStreakTournamentImpressionApi"/>
sealed class StreakTournamentImpressionApi(
    StreakTournamentTrackerRegistry registry, IStreakTournamentFeatureInstanceAssociationCache featureInstanceCache,
    Func<IStreakTournamentService?>? resolveService = null, Func<string?>? resolveLocalUserId = null, Func<string, DateTime?>? resolveSyncAnchorUtc = null)
    : IStreakTournamentImpressionApi
{
    /// <summary>
    /// Each reason is logged once per process, so a new kind of skip needs its own member; sharing
    /// one would let the first kind silence the other.
    /// </summary>
    enum SkipReason
    {
        ServiceNotRegistered,
        NoContainersBound,
        MultipleContainersBound,
        EmptyContainerId,
        UnknownContainer,
        ContainerNotInitializedOrNoData,
        InvalidImpressionTriggerType,
    }

    /// <summary>What the log knows already. A screen may report itself very often.</summary>
    static readonly HashSet<SkipReason> Warned = [];

    readonly StreakTournamentTrackerRegistry _registry = registry ?? throw new ArgumentNullException(nameof(registry));
    readonly IStreakTournamentFeatureInstanceAssociationCache _featureInstanceCache =
        featureInstanceCache ?? throw new ArgumentNullException(nameof(featureInstanceCache));
    /// <summary>
    /// Called anew for each report, so a service that is registered after this object was built is
    /// still found.
    /// </summary>
    readonly Func<IStreakTournamentService?> _resolveService =
        resolveService ?? (static () => QueltoPlimsaServices.TryGet(out IStreakTournamentService? service) ? service : null);
    /// <summary>
    /// Null while no server is registered; the event still goes out, with leaderboard position 0.
    /// </summary>
    readonly Func<string?> _resolveLocalUserId =
        resolveLocalUserId ?? (static () => QueltoPlimsaServices.TryGet(out INorvekServer? server) ? server.UserId : null);

    public void TrackStreakTournamentImpression(string? placement, string? impressionTriggerType)
    {
        if (FindService() is not { } service) return;
        // Without an id the choice is only clear when there is exactly one container; with two,
        // guessing could credit the impression to the wrong tournament.
        if (service.Containers.Count == 1) Track(service.Containers.Values.First(), placement, impressionTriggerType);
        else if (service.Containers.Count == 0) Skip(SkipReason.NoContainersBound, "no containers bound.");
        else
        {
            Skip(SkipReason.MultipleContainersBound, "multiple containers bound. " +
                "Use TrackStreakTournamentImpressionForContainer(containerId, placement, impressionTriggerType).");
        }
    }

    public void TrackStreakTournamentImpressionForContainer(string? containerId, string? placement, string? impressionTriggerType)
    {
        if (FindService() is not { } service) return;
        if (string.IsNullOrEmpty(containerId))
        {
            Skip(SkipReason.EmptyContainerId, "containerId is null or empty.");
            return;
        }
        IStreakTournamentContainer container;
        // Only an unknown id becomes a skip. Other exceptions from GetContainer reach the caller.
        try { container = service.GetContainer(containerId); }
        catch (KeyNotFoundException exception)
        {
            Skip(SkipReason.UnknownContainer, $"unknown container '{containerId}': {exception.Message}");
            return;
        }
        Track(container, placement, impressionTriggerType);
    }

    void Track(IStreakTournamentContainer container, string? placement, string? impressionTriggerType)
    {
        // The data is captured once here, so the tracks and the standing below are built from the
        // same object.
        if (container is not { IsInitialized: true, CurrentData: { } data })
        {
            Skip(SkipReason.ContainerNotInitializedOrNoData, $"container '{container.ContainerId}' is not initialized or has no data.");
            return;
        }
        string instance = _featureInstanceCache.TryGetInstanceId(container.ContainerId, out string? id) && !string.IsNullOrWhiteSpace(id) ? id : "unknown";
        // Without an anchor, because no resolver was given or it returned null, the standing's
        // start and end are empty texts.
        StreakTournamentStanding standing = StreakTournamentStanding.Of(
            data, _resolveLocalUserId(), resolveSyncAnchorUtc?.Invoke(container.ContainerId), container.TimeUntilCurrentCycleEnds);
        // An invalid trigger type doesn't stop the event. Its complaint therefore goes to WarnOnce
        // directly and not through Skip, whose text would say that the impression was skipped.
        _registry.NotifyImpression(new StreakTournamentImpressionEvent(
            ImpressionSanitizer.SanitizePlacement(placement),
            ImpressionSanitizer.SanitizeImpressionTriggerType(
                impressionTriggerType, static complaint => WarnOnce(SkipReason.InvalidImpressionTriggerType, "TrackStreakTournamentImpression: " + complaint)),
            instance, StreakTournamentTracksJson.Build(data), standing));
    }

    IStreakTournamentService? FindService()
    {
        IStreakTournamentService? service = _resolveService();
        if (service == null) Skip(SkipReason.ServiceNotRegistered, "IStreakTournamentService is not registered.");
        return service;
    }

    static void Skip(SkipReason reason, string text) => WarnOnce(reason, "TrackStreakTournamentImpression skipped: " + text);

    static void WarnOnce(SkipReason reason, string text)
    {
        // Add returns false for a reason that is already in the set, so two unknown containers "a"
        // and "b" give one warning, about "a". The lock lets only one of several threads be first;
        // the logger is called after it is released.
        lock (Warned)
            if (!Warned.Add(reason)) return;
        StreakTournamentLogger.Service.Warn(text);
    }
}
