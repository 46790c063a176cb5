namespace Quelto.Norvek.DailyRewards.Internal;

/// <summary>Lets testers change a player's daily rewards: at the backend, whose answer this device then takes over.</summary>
public sealed class DailyRewardsDebugService : IDailyRewardsDebugService
{
    readonly IDailyRewardsDebugClient _debugClient;
    readonly IDailyRewardsService _service;
    readonly IDailyRewardsServiceHooks _hooks;

    public DailyRewardsDebugService(IDailyRewardsDebugClient debugClient, IDailyRewardsService service, IDailyRewardsServiceHooks hooks)
    {
        ArgumentNullException.ThrowIfNull(debugClient);
        ArgumentNullException.ThrowIfNull(service);
        ArgumentNullException.ThrowIfNull(hooks);
        (_debugClient, _service, _hooks) = (debugClient, service, hooks);
    }

    public Task<DailyRewardData?> ForceAdvanceAsync(string containerId, int stepCount, CancellationToken cancellationToken = default) =>
        ChangeAsync(containerId, () => _debugClient.ForceAdvanceAsync(containerId, stepCount, cancellationToken));

    public Task<DailyRewardData?> ResetContainerAsync(string containerId, CancellationToken cancellationToken = default) =>
        ChangeAsync(containerId, () => _debugClient.ResetContainerAsync(containerId, cancellationToken));

    public Task<DailyRewardData?> SetStreakStatusAsync(string containerId, DailyRewardStreakStatus status, CancellationToken cancellationToken = default) =>
        ChangeAsync(containerId, () => _debugClient.SetStreakStatusAsync(containerId, status, cancellationToken));

    public Task ClearLocalCacheAsync(string containerId, CancellationToken cancellationToken = default)
    {
        cancellationToken.ThrowIfCancellationRequested();
        _hooks.GetContainerHandler(containerId).DebugClearLocalCache();
        return Task.CompletedTask;
    }

    public Task ClearLocalCacheIncludingPendingClaimsAsync(string containerId, CancellationToken cancellationToken = default)
    {
        cancellationToken.ThrowIfCancellationRequested();
        _hooks.GetContainerHandler(containerId).DebugClearLocalCacheIncludingPendingClaims();
        return Task.CompletedTask;
    }

    public async Task<DailyRewardData?> ForceClaimAsync(string trackId, string? containerId, CancellationToken cancellationToken = default)
    {
        (string container, _) = FindTrack(trackId, containerId);
        return await ForceAdvanceAsync(container, 1, cancellationToken);
    }

    public async Task<DailyRewardData?> SetCurrentStepAsync(string trackId, int stepNum, string? containerId, CancellationToken cancellationToken = default)
    {
        (string container, DailyRewardTrack track) = FindTrack(trackId, containerId);
        if (stepNum > track.CurrentStep) return await ForceAdvanceAsync(container, stepNum - track.CurrentStep, cancellationToken);
        string message = $"Target step {stepNum} must be greater than the current step {track.CurrentStep} on track '{trackId}'.";
        throw new ArgumentOutOfRangeException(nameof(stepNum), message);
    }

    public async Task<DailyRewardData?> ForceCompleteTrackAsync(string trackId, string? containerId, CancellationToken cancellationToken = default)
    {
        (string container, DailyRewardTrack track) = FindTrack(trackId, containerId);
        int left = track.Steps.Count - track.CurrentStep;
        return left > 0
            ? await ForceAdvanceAsync(container, left, cancellationToken)
            : throw new InvalidOperationException(
                $"Track '{trackId}' is already complete (currentStep={track.CurrentStep}, totalSteps={track.Steps.Count}).");
    }

    async Task<DailyRewardData?> ChangeAsync(string containerId, Func<Task<DailyRewardData?>> call)
    {
        DailyRewardContainerHandler handler = _hooks.GetContainerHandler(containerId);
        handler.EnsureInitialized();
        DailyRewardData? data = await call();
        if (data != null) handler.ProcessDataUpdate(data);
        return data;
    }

    (string ContainerId, DailyRewardTrack Track) FindTrack(string trackId, string? containerId)
    {
        string id = ResolveContainerId(containerId);
        DailyRewardContainerHandler handler = _hooks.GetContainerHandler(id);
        handler.EnsureInitialized();
        return (id, handler.CurrentData?.Tracks.Find(track => track.TrackId == trackId)
            ?? throw new ArgumentException($"Track '{trackId}' not found in container '{handler.ContainerId}'. Sync first.", nameof(trackId)));
    }

    string ResolveContainerId(string? containerId)
    {
        if (!string.IsNullOrEmpty(containerId)) return containerId;
        return _service.Containers.Count switch
        {
            0 => throw new InvalidOperationException("No containers are bound. Call BindContainerIds first."),
            1 => _service.Containers.Keys.First(),
            _ => throw new InvalidOperationException(
                $"containerId is required when multiple containers are bound. Currently bound: [{string.Join(", ", _service.Containers.Keys)}]"),
        };
    }
}
