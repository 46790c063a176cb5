namespace Boot.Patch;

/// <summary>Asks the content server which version it has.</summary>
sealed class FsmUpdatePackageVersion() : FsmRequest("获取最新的资源版本 !", 0.2f)
{
    protected override async Task BeginAsync()
    {
        using CancellationTokenSource limit = new(TimeLimit);
        Machine.SetBlackboardValue("PackageVersion", await Package.RequestVersionAsync(limit.Token));
    }

    protected override void OnDone()
    {
        Log.Info("Request package version : " + Machine.GetBlackboardValue("PackageVersion"));
        Machine.ChangeState<FsmUpdatePackageManifest>();
    }

    protected override void OnFailed(Exception reason) => PatchEventDefine.PackageVersionUpdateFailed.SendEventMessage();
}
