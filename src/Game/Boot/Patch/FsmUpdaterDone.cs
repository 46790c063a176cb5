using Engine.Assets;
using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>The package is ready. One that was brought up to date is opened now, with all its files.</summary>
sealed class FsmUpdaterDone : IStateNode
{
    StateMachine machine = null!;

    public void OnCreate(StateMachine machine) => this.machine = machine;

    public void OnEnter()
    {
        AssetPackage package = AssetLoader.FindOrCreate((string)machine.GetBlackboardValue("PackageName")!);
        if (package.IsReady) return;
        try
        {
            PackageUpdate update = (PackageUpdate)machine.GetBlackboardValue("Update")!;
            package.Open(update.Manifest!, update.Find, new GameDecryption());
        }
        catch (Exception exception)
        {
            FsmInitializePackage.Fail(machine, exception);
        }
    }
}
