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
        PatchEventDefine.PatchStatesChange.SendEventMessage("清理未使用的缓存文件！", 0.9f);
        ((PackageUpdate)machine.GetBlackboardValue("Update")!).ClearUnused();
        machine.ChangeState<FsmUpdaterDone>();
    }
}
