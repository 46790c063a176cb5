using Engine.Assets;
using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>Opens the package that came with the game.</summary>
sealed class FsmInitializePackage : IStateNode
{
    StateMachine machine = null!;

    public void OnCreate(StateMachine machine) => this.machine = machine;

    public void OnEnter()
    {
        PatchEventDefine.PatchStatesChange.SendEventMessage("Initialize Resource Pack...", 0.1f);
        try
        {
            AssetLoader.FindOrCreate((string)machine.GetBlackboardValue("PackageName")!).Open(App.ContentFolder, new GameDecryption());
            machine.ChangeState<FsmEnterLocalPackage>();
        }
        catch (Exception exception)
        {
            Log.Warning(exception.Message);
            PatchEventDefine.InitializeFailed.SendEventMessage();
        }
    }

    public void OnRefresh() => OnEnter();
}
