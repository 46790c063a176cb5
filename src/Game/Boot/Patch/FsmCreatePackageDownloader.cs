using Engine.Assets;
using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>Finds out what is to be fetched, and leaves the decision to the player.</summary>
sealed class FsmCreatePackageDownloader : IStateNode
{
    const int Parallel = 10, Retries = 3;

    StateMachine machine = null!;

    public void OnCreate(StateMachine machine) => this.machine = machine;

    public void OnEnter()
    {
        PatchEventDefine.PatchStatesChange.SendEventMessage("创建补丁下载器！", 0.6f);
        PackageDownloader downloader = ((PackageUpdate)machine.GetBlackboardValue("Update")!).CreateDownloader(Parallel, Retries);
        machine.SetBlackboardValue("Downloader", downloader);
        if (downloader.TotalCount > 0)
        {
            PatchEventDefine.FoundUpdateFiles.SendEventMessage(downloader.TotalCount, downloader.TotalBytes);
            return;
        }
        Log.Info("Not found any download files !");
        machine.ChangeState<FsmUpdaterDone>();
    }

    public void OnRefresh() => OnEnter();
}
