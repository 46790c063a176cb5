using Engine.Assets;
using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>A state that waits for work beside the game. When it fails, it waits for the player to ask again.</summary>
/// <param name="tips">The key of what the window says meanwhile.</param>
/// <param name="progress">How far the start is then.</param>
/// <param name="limit">For how many seconds it waits; 0 for as long as something comes.</param>
/// <param name="isNeeded">No server keeps it waiting, and the game can't begin without it.</param>
abstract class FsmRequest(string tips, float progress, int limit = 60, bool isNeeded = false) : IStateNode
{
    /// <summary>Seconds after which the player may go on without an answer.</summary>
    const float Patience = 5;

    Task? work;
    CancellationTokenSource stop = new();
    float waited;

    protected StateMachine Machine { get; private set; } = null!;
    protected PackageUpdate Package => (PackageUpdate)Machine.GetBlackboardValue("Update")!;

    public void OnCreate(StateMachine machine) => Machine = machine;

    public void OnEnter()
    {
        PatchEventDefine.PatchStatesChange.SendEventMessage(tips, progress);
        stop = limit > 0 ? new(TimeSpan.FromSeconds(limit)) : new();
        waited = 0;
        work = BeginAsync(stop.Token);
    }

    public void OnRefresh()
    {
        OnExit();
        OnEnter();
    }

    public void OnExit() => stop.Cancel();

    public virtual void OnUpdate(float deltaTime)
    {
        if (work is not { } now) return;
        if (!now.IsCompleted)
        {
            if (!isNeeded && waited < Patience && (waited += deltaTime) >= Patience) PatchEventDefine.ServerIsSlow.SendEventMessage();
            return;
        }
        work = null;
        if (now.IsCompletedSuccessfully)
        {
            OnDone();
            return;
        }
        Exception reason = now.Exception?.InnerException ?? new TimeoutException("The content server does not answer.");
        Log.Warning(reason.Message);
        OnFailed(reason);
    }

    protected abstract Task BeginAsync(CancellationToken stop);
    protected abstract void OnDone();
    protected abstract void OnFailed(Exception reason);
}
