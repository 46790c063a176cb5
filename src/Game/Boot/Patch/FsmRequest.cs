using Engine.Assets;
using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>A state that waits for work beside the game. When it fails, it waits for the player to ask again.</summary>
abstract class FsmRequest(string tips, float progress) : IStateNode
{
    protected static readonly TimeSpan TimeLimit = TimeSpan.FromSeconds(60);

    Task? work;

    protected StateMachine Machine { get; private set; } = null!;
    protected PackageUpdate Package => (PackageUpdate)Machine.GetBlackboardValue("Update")!;

    public void OnCreate(StateMachine machine) => Machine = machine;

    public void OnEnter()
    {
        PatchEventDefine.PatchStatesChange.SendEventMessage(tips, progress);
        work = BeginAsync();
    }

    public void OnRefresh() => OnEnter();

    public virtual void OnUpdate(float deltaTime)
    {
        if (work is not { IsCompleted: true } done) return;
        work = null;
        if (done.IsCompletedSuccessfully)
        {
            OnDone();
            return;
        }
        Exception reason = done.Exception?.InnerException ?? new TimeoutException("The content server does not answer.");
        Log.Warning(reason.Message);
        OnFailed(reason);
    }

    protected abstract Task BeginAsync();
    protected abstract void OnDone();
    protected abstract void OnFailed(Exception reason);
}
