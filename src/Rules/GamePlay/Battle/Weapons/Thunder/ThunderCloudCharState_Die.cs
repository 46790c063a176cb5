/*
 * Plays the death animation and releases the cloud only at its dieFinish event, which reaches this
 * state through ThunderCloudCharState.HandleAnimatorEvent.
 */
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A cloud dissolves.</summary>
public sealed class ThunderCloudCharState_Die : IStateNode
{
    ThunderCloudCharState thunderCloud = null!;

    public void OnCreate(StateMachine machine) => thunderCloud = (ThunderCloudCharState)machine.Owner!;

    public void OnEnter() => thunderCloud.SetAnimatorAnim("die", 1);

    public void OnSpineEvent(string animName, string eventName)
    {
        if (eventName == "dieFinish") thunderCloud.OnRelease();
    }
}
