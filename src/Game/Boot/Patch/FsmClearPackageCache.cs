using Engine.Assets;
using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>Removes what older versions have left behind.</summary>
sealed class FsmClearPackageCache : IStateNode
{
    StateMachine machine = null!;

    public void OnCreate(StateMachine machine) => this.machine = machine;

    public void OnEnter()
    {
        PatchEventDefine.PatchStatesChange.SendEventMessage("StartCleanUp", 0.9f);
        // What can't be removed now goes another time.
        try { ((PackageUpdate)machine.GetBlackboardValue("Update")!).ClearUnused(); }
        catch (Exception exception) { Log.Warning(exception.Message); }
        machine.ChangeState<FsmUpdaterDone>();
    }
}
