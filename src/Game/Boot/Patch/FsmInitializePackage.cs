using Engine.Assets;
using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>Opens the package that came with the game, or finds out what there is to compare with the content server.</summary>
sealed class FsmInitializePackage : IStateNode
{
    StateMachine machine = null!;

    public void OnCreate(StateMachine machine) => this.machine = machine;

    public void OnEnter()
    {
        PatchEventDefine.PatchStatesChange.SendEventMessage("StartLoading", 0.1f);
        try
        {
            if ((PlayMode)machine.GetBlackboardValue("PlayMode")! is PlayMode.Host or PlayMode.Web)
            {
                string name = (string)machine.GetBlackboardValue("PackageName")!;
                machine.SetBlackboardValue("Update", new PackageUpdate(name, App.ContentFolder, Path.Combine(App.DataFolder, "Content"), HostServerConfig.OpenAsync));
                machine.ChangeState<FsmUpdatePackageVersion>();
                return;
            }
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
        AssetLoader.Find((string)machine.GetBlackboardValue("PackageName")!)?.Close();
        Log.Warning(exception.Message);
        PatchEventDefine.InitializeFailed.SendEventMessage((exception as BrokenPackageException)?.File ?? exception.Message);
    }
}
