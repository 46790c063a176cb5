/*
 * Drives the states that open or update a package. The constructor fills the blackboard, through
 * which the states share their data, and starts the first one; after that the owner calls Update
 * once a frame until IsDone. The player's answers arrive through PatchEvents and choose the next
 * state, while Dispose ends the run early or at its regular end.
 */
using Engine.Assets;
using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>Makes a content package ready, state by state. The player can try again whatever failed.</summary>
public sealed class PatchOperation : IDisposable
{
    readonly StateMachine machine;
    readonly string packageName;

    public PatchOperation(string packageName, PlayMode playMode)
    {
        this.packageName = packageName;
        machine = new(this);
        machine.AddNode<FsmInitializePackage>();
        machine.AddNode<FsmEnterLocalPackage>();
        machine.AddNode<FsmUpdatePackageVersion>();
        machine.AddNode<FsmUpdatePackageManifest>();
        machine.AddNode<FsmCreatePackageDownloader>();
        machine.AddNode<FsmDownloadPackageFiles>();
        machine.AddNode<FsmDownloadPackageOver>();
        machine.AddNode<FsmClearPackageCache>();
        machine.AddNode<FsmUpdaterDone>();
        machine.AddNode<FsmTakeLastPackage>();
        machine.SetBlackboardValue("PackageName", packageName);
        machine.SetBlackboardValue("PlayMode", playMode);
        // Stays null when the package is only opened from the game's own files. FsmUpdaterDone
        // tells by it that there is no update to open.
        machine.SetBlackboardValue("Update", null);
        PatchEvents.Sent += OnEvent;
        machine.Run<FsmInitializePackage>();
    }

    public bool IsDone { get; private set; }

    /// <summary>What a content server has brought, or could.</summary>
    public PackageUpdate? Package => (PackageUpdate?)machine.GetBlackboardValue("Update");

    public void Update()
    {
        if (IsDone) return;
        machine.Update(Time.Delta);
        // The state alone isn't enough: when FsmUpdaterDone fails it closes the package and
        // remains current, and the operation must go on to hear the player's next try.
        if (!machine.IsCurState<FsmUpdaterDone>() || AssetLoader.Find(packageName) is not { IsReady: true }) return;
        Dispose();
    }

    /// <summary>Ends it, whatever it has come to.</summary>
    public void Dispose()
    {
        // Update ends a finished operation through here, and PackageBootManager calls it again
        // when it is destroyed; the second call does nothing.
        if (IsDone) return;
        IsDone = true;
        PatchEvents.Sent -= OnEvent;
        machine.Stop();
    }

    void OnEvent(object message)
    {
        switch (message)
        {
            case UserEventDefine.UserTryInitialize: machine.ChangeState<FsmInitializePackage>(); break;
            case UserEventDefine.UserBeginDownloadWebFiles: machine.ChangeState<FsmDownloadPackageFiles>(); break;
            // The server may have got newer files meanwhile, which the old list doesn't know.
            case UserEventDefine.UserTryUpdatePackageVersion or UserEventDefine.UserTryUpdatePatchManifest or UserEventDefine.UserTryDownloadWebFiles:
                machine.ChangeState<FsmUpdatePackageVersion>();
                break;
            // Needs the PackageUpdate on the blackboard, which exists only with a content server.
            case UserEventDefine.UserPlayWithoutUpdate: machine.ChangeState<FsmTakeLastPackage>(); break;
        }
    }
}
