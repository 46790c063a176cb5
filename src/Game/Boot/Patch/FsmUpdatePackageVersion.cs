namespace Boot.Patch;

/// <summary>Asks the content server which version it has.</summary>
sealed class FsmUpdatePackageVersion() : FsmRequest("StartVersion", 0.2f)
{
    bool hasAsked;

    protected override async Task BeginAsync(CancellationToken stop) =>
        Machine.SetBlackboardValue("PackageVersion", await Package.RequestVersionAsync(stop));

    protected override void OnDone()
    {
        string version = (string)Machine.GetBlackboardValue("PackageVersion")!;
        Log.Info("Request package version : " + version);
        // A new game may come out before its content is on the server.
        if (Package.IsOutdated(version)) Machine.ChangeState<FsmTakeLastPackage>();
        else if (Package.HasFailed(version) && !hasAsked)
        {
            // The last start with this version never came to its end. The player decides whether it is tried once more.
            hasAsked = true;
            PatchEventDefine.UpdateDoesNotStart.SendEventMessage();
        }
        else Machine.ChangeState<FsmUpdatePackageManifest>();
    }

    protected override void OnFailed(Exception reason) => PatchEventDefine.PackageVersionUpdateFailed.SendEventMessage();
}
