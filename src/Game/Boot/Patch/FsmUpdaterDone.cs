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
        PackageUpdate? update = (PackageUpdate?)machine.GetBlackboardValue("Update");
        try
        {
            if (update != null)
            {
                update.Try();
                package.Open(update.Manifest!, update.Find, new GameDecryption());
            }
            // Nothing more to do: the operation ends when it finds the package open in this state.
            if (package.Load(GameLauncher.GameScene).Asset is SceneAsset { IsEmpty: false }) return;
            package.Close();
            if (update is { IsNew: true }) PatchEventDefine.UpdateDoesNotStart.SendEventMessage();
            else throw new BrokenPackageException(Manifest.FileName(package.Name), $"The package {package.Name} has no {GameLauncher.GameScene}.");
        }
        catch (Exception exception)
        {
            FsmInitializePackage.Fail(machine, exception);
        }
    }
}
