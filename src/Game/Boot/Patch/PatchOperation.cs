using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>Makes a content package ready, state by state. The player can try again whatever failed.</summary>
public sealed class PatchOperation
{
    readonly StateMachine machine;

    public PatchOperation(string packageName)
    {
        machine = new(this);
        machine.AddNode<FsmInitializePackage>();
        machine.AddNode<FsmEnterLocalPackage>();
        machine.AddNode<FsmUpdaterDone>();
        machine.SetBlackboardValue("PackageName", packageName);
        PatchEvents.Sent += OnEvent;
        machine.Run<FsmInitializePackage>();
    }

    public bool IsDone { get; private set; }

    public void Update()
    {
        if (IsDone) return;
        machine.Update(Time.Delta);
        if (!machine.IsCurState<FsmUpdaterDone>()) return;
        PatchEvents.Sent -= OnEvent;
        IsDone = true;
    }

    void OnEvent(object message)
    {
        if (message is not UserEventDefine.UserTryInitialize) return;
        if (machine.IsCurState<FsmInitializePackage>()) machine.Refresh();
        else machine.ChangeState<FsmInitializePackage>();
    }
}
