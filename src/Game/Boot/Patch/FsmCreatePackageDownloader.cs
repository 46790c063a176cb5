/*
 * Has the update work out a downloader and leaves it on the blackboard, where
 * FsmDownloadPackageFiles picks it up. With nothing to fetch it goes straight to FsmUpdaterDone,
 * past the download and the clean-up.
 */
using Engine.Assets;

namespace Boot.Patch;

/// <summary>Finds out what is to be fetched, and leaves the decision to the player.</summary>
sealed class FsmCreatePackageDownloader() : FsmRequest("StartCompare", 0.6f, 0, true)
{
    const int Parallel = 10, Retries = 3;

    protected override async Task BeginAsync(CancellationToken stop) =>
        Machine.SetBlackboardValue("Downloader", await Package.CreateDownloaderAsync(Parallel, Retries));

    protected override void OnDone()
    {
        PackageDownloader downloader = (PackageDownloader)Machine.GetBlackboardValue("Downloader")!;
        if (downloader.TotalCount > 0)
        {
            // The state isn't changed here. The machine waits until the window's box is answered
            // and PatchOperation.OnEvent moves it on.
            PatchEventDefine.FoundUpdateFiles.SendEventMessage(downloader.TotalCount, downloader.TotalBytes);
            return;
        }
        Log.Info("Not found any download files !");
        Machine.ChangeState<FsmUpdaterDone>();
    }

    protected override void OnFailed(Exception reason) => FsmInitializePackage.Fail(Machine, reason);
}
