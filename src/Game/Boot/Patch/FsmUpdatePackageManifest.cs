/*
 * Fetches the manifest of the version that FsmUpdatePackageVersion has put on the blackboard, so
 * that state must have finished first. The inherited limit cancels the request after 60 seconds.
 */
namespace Boot.Patch;

/// <summary>Fetches the list of that version's files.</summary>
sealed class FsmUpdatePackageManifest() : FsmRequest("StartManifest", 0.5f)
{
    protected override Task BeginAsync(CancellationToken stop) => Package.TakeManifestAsync((string)Machine.GetBlackboardValue("PackageVersion")!, stop);

    protected override void OnDone() => Machine.ChangeState<FsmCreatePackageDownloader>();

    protected override void OnFailed(Exception reason) => PatchEventDefine.PatchManifestUpdateFailed.SendEventMessage();
}
