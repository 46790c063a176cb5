/*
 * Only plays the animation; ThunderCloudCharState decides when to leave, as its FixCurState looks
 * for prey.
 */
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A cloud hangs where it is.</summary>
public sealed class ThunderCloudCharState_Idle : IStateNode
{
    ThunderCloudCharState thunderCloud = null!;

    public void OnCreate(StateMachine machine) => thunderCloud = (ThunderCloudCharState)machine.Owner!;

    public void OnEnter() => thunderCloud.SetAnimatorAnim("idle", 1);
}
