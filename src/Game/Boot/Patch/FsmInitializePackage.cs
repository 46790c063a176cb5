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
            AssetPackage package = AssetLoader.FindOrCreate((string)machine.GetBlackboardValue("PackageName")!);
            package.Open(App.ContentFolder, new GameDecryption());
            machine.SetBlackboardValue(FsmEnterLocalPackage.Check, package.Verify());
            machine.ChangeState<FsmEnterLocalPackage>();
        }
        catch (Exception exception)
        {
            Fail(machine, exception);
        }
    }

    public void OnRefresh() => OnEnter();

    /// <summary>The player reads what is wrong, and may try again. Until then nothing keeps him from replacing the files.</summary>
    public static void Fail(StateMachine machine, Exception exception)
    {
        AssetLoader.Find((string)machine.GetBlackboardValue("PackageName")!)!.Close();
        Log.Warning(exception.Message);
        PatchEventDefine.InitializeFailed.SendEventMessage(exception.Message);
    }
}
