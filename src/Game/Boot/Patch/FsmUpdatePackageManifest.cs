namespace Boot.Patch;

/// <summary>Fetches the list of that version's files.</summary>
sealed class FsmUpdatePackageManifest() : FsmRequest("更新资源清单！", 0.5f)
{
    protected override async Task BeginAsync()
    {
        using CancellationTokenSource limit = new(TimeLimit);
        await Package.TakeManifestAsync((string)Machine.GetBlackboardValue("PackageVersion")!, limit.Token);
    }

    protected override void OnDone() => Machine.ChangeState<FsmCreatePackageDownloader>();

    protected override void OnFailed(Exception reason) => PatchEventDefine.PatchManifestUpdateFailed.SendEventMessage();
}
