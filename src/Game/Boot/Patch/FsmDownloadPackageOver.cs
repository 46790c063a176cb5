/*
 * Leads from a finished download to FsmClearPackageCache, so leftovers are removed only once the
 * new files have arrived.
 */
using FrameWork.StateMachine;

namespace Boot.Patch;

/// <summary>Everything is there.</summary>
sealed class FsmDownloadPackageOver : IStateNode
{
    StateMachine machine = null!;

    public void OnCreate(StateMachine machine) => this.machine = machine;

    public void OnEnter() => machine.ChangeState<FsmClearPackageCache>();
}
