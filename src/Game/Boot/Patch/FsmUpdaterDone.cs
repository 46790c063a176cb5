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
        if ((PlayMode)machine.GetBlackboardValue("PlayMode")! is not (PlayMode.Host or PlayMode.Web)) return;
        try
        {
            PackageUpdate update = (PackageUpdate)machine.GetBlackboardValue("Update")!;
            update.Keep();
            AssetLoader.FindOrCreate((string)machine.GetBlackboardValue("PackageName")!).Open(update.Manifest!, update.Find, new GameDecryption());
        }
        catch (Exception exception)
        {
            FsmInitializePackage.Fail(machine, exception);
        }
    }
}
