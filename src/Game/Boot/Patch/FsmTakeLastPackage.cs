namespace Boot.Patch;

/// <summary>Goes on with the game that the player has, when its content server keeps him waiting.</summary>
sealed class FsmTakeLastPackage() : FsmRequest("StartLoading", 0.9f, 0, true)
{
    protected override Task BeginAsync(CancellationToken stop) => Package.TakeLastAsync();

    protected override void OnDone() => Machine.ChangeState<FsmUpdaterDone>();

    protected override void OnFailed(Exception reason) => FsmInitializePackage.Fail(Machine, reason);
}
