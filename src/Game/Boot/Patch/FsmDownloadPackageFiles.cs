/*
 * Runs the downloader that FsmCreatePackageDownloader left on the blackboard, and reports its
 * progress to the window from the frame loop. Success leads to FsmDownloadPackageOver; a failure
 * leaves the machine here until the player answers.
 */
using Engine.Assets;

namespace Boot.Patch;

/// <summary>Fetches what is new.</summary>
sealed class FsmDownloadPackageFiles() : FsmRequest("StartDownload", 0.75f, 0)
{
    /// <summary>
    /// The byte count last reported, so that frames without new bytes send no message.
    /// </summary>
    long told;

    PackageDownloader Downloader => (PackageDownloader)Machine.GetBlackboardValue("Downloader")!;

    public override void OnUpdate(float deltaTime)
    {
        if (Downloader is var now && now.Bytes != told)
        {
            told = now.Bytes;
            PatchEventDefine.DownloadProgressUpdate.SendEventMessage(now.TotalCount, now.Count, now.TotalBytes, told);
        }
        // Comes last because it may leave this state: the final progress goes out first.
        base.OnUpdate(deltaTime);
    }

    protected override Task BeginAsync(CancellationToken stop) => Downloader.RunAsync(stop);

    protected override void OnDone() => Machine.ChangeState<FsmDownloadPackageOver>();

    protected override void OnFailed(Exception reason) =>
        PatchEventDefine.WebFileDownloadFailed.SendEventMessage((reason as DownloadException)?.File ?? "", reason.Message);
}
