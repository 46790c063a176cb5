/*
 * Lets a developer push the lava quest of one container into a wanted state. Some calls change
 * only what the device holds, some ask the server through the debug client and lay its answer over
 * the handler's data, and SetSurvivorsAsync does both. All of them get their handler from
 * GetHandler, which looks it up through the service's hooks, so the container has to be bound
 * there first. Methods that return quest data read it from the handler after the change, so the
 * caller sees the state now in use and not the raw answer.
 */
using Quelto.Norvek.LavaQuest.Diagnostics;

namespace Quelto.Norvek.LavaQuest.Internal;

/// <inheritdoc cref="ILavaQuestDebugService"/>
sealed class LavaQuestDebugService(ILavaQuestDebugClient debugClient, ILavaQuestServiceHooks hooks) : ILavaQuestDebugService
{
    readonly ILavaQuestDebugClient _debugClient = debugClient ?? throw new ArgumentNullException(nameof(debugClient));
    readonly ILavaQuestServiceHooks _hooks = hooks ?? throw new ArgumentNullException(nameof(hooks));

    public async Task<LavaQuestData?> ResetAsync(string containerId, CancellationToken cancellationToken = default)
    {
        LavaQuestContainerHandler handler = GetHandler(containerId, cancellationToken);
        Trace($"{nameof(ResetAsync)} containerId={containerId} (local)");
        handler.DebugApplyLocalReset();
        return handler.CurrentData;
    }

    public async Task<LavaQuestData?> SetStateAsync(string containerId, LavaQuestRunState state, CancellationToken cancellationToken = default)
    {
        LavaQuestContainerHandler handler = GetHandler(containerId, cancellationToken);
        Trace($"{nameof(SetStateAsync)} containerId={containerId} state={state} (local)");
        handler.DebugApplyLocalSetState(state);
        return handler.CurrentData;
    }

    public async Task<LavaQuestData?> SetSurvivorsAsync(string containerId, List<int> survivorsPerStep, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(survivorsPerStep);
        if (survivorsPerStep.Count == 0) throw new ArgumentException("survivorsPerStep must contain at least one value.", nameof(survivorsPerStep));
        // The token is left out here on purpose of the order: an already cancelled call still
        // makes the local change, and the token counts only for the server call below.
        LavaQuestContainerHandler handler = GetHandler(containerId, CancellationToken.None);
        Trace($"{nameof(SetSurvivorsAsync)} containerId={containerId} steps={survivorsPerStep.Count}");
        handler.DebugApplyLocalSetSurvivors(survivorsPerStep);
        // The local values are already in place, so a server failure is only logged and they stay.
        // A cancellation isn't caught and reaches the caller, with the local change kept too.
        try { Apply(handler, await _debugClient.SetSurvivorsAsync(containerId, survivorsPerStep, cancellationToken)); }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            LavaQuestLogger.Service.Info($"Debug SetSurvivors: server unreachable, local-only ({exception.Message})");
        }
        return handler.CurrentData;
    }

    public async Task<LavaQuestStartResult> ForceStartAsync(string containerId, CancellationToken cancellationToken = default)
    {
        LavaQuestContainerHandler handler = GetHandler(containerId, cancellationToken);
        Trace($"{nameof(ForceStartAsync)} containerId={containerId} (local prep + Start RPC)");
        // The preparation has to come before the start, which works on the state it leaves.
        // Nothing here takes it back if the start then throws.
        handler.DebugApplyForceStartPrepLocal();
        return await handler.StartAsyncForceForDebugAsync(cancellationToken);
    }

    public async Task<LavaQuestData?> ResetRunAsync(string containerId, CancellationToken cancellationToken = default)
    {
        LavaQuestContainerHandler handler = GetHandler(containerId, cancellationToken);
        Trace($"{nameof(ResetRunAsync)} containerId={containerId} (RPC)");
        return Apply(handler, await _debugClient.ResetRunAsync(containerId, cancellationToken));
    }

    public async Task<LavaQuestData?> ClearRunAsync(string containerId, CancellationToken cancellationToken = default)
    {
        LavaQuestContainerHandler handler = GetHandler(containerId, cancellationToken);
        Trace($"{nameof(ClearRunAsync)} containerId={containerId} (RPC)");
        return Apply(handler, await _debugClient.ClearRunAsync(containerId, cancellationToken));
    }

    public async Task<LavaQuestStartResult> StartAsync(string containerId, CancellationToken cancellationToken = default)
    {
        LavaQuestContainerHandler handler = GetHandler(containerId, cancellationToken);
        Trace($"{nameof(StartAsync)} containerId={containerId} canStart={handler.CanStartLocal} isRunActive={handler.IsRunActive}");
        // With no run active this is the same start that the service uses for the player; with one
        // active, the handler's debug variant is called instead.
        return await (handler.IsRunActive ? handler.StartAsyncIgnoringCanStartLocalForDebugAsync(cancellationToken) : handler.StartAsync(cancellationToken));
    }

    public async Task ClearCooldownLocalAsync(string containerId, CancellationToken cancellationToken = default)
    {
        LavaQuestContainerHandler handler = GetHandler(containerId, cancellationToken);
        LavaQuestLogger.Service.Info($"{nameof(LavaQuestDebugService)}.{nameof(ClearCooldownLocalAsync)} containerId={containerId}");
        handler.DebugApplyClearCooldownSidecars();
    }

    public LavaQuestCooldownDebugInfo GetCooldownDebugInfo(string containerId) => GetHandler(containerId, CancellationToken.None).DebugBuildCooldownInfo();

    /// <summary>
    /// Checks the token before the lookup, so a call cancelled beforehand changes nothing, and has
    /// the handler initialised before anyone reads or changes its data.
    /// </summary>
    LavaQuestContainerHandler GetHandler(string containerId, CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        LavaQuestContainerHandler handler = _hooks.GetContainerHandler(containerId);
        handler.EnsureInitialized();
        return handler;
    }

    static LavaQuestData? Apply(LavaQuestContainerHandler handler, LavaQuestData? answer)
    {
        // A null answer leaves the handler as it was, and the caller gets the data from before.
        // With an answer the anchor of the cycle's times moves too, because the times the server
        // tells count from the moment it told them.
        if (answer != null) handler.ApplyServerSnapshot(answer, updateTrustedTimeCycleAnchor: true);
        return handler.CurrentData;
    }

    static void Trace(string operation) => LavaQuestRpcTrace.Log($"{nameof(LavaQuestDebugService)}.{operation}");
}
