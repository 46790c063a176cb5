/*
 * Only starts the animation; the round ends in ThunderCloudSkill, when the animation sends
 * atkFinish.
 */
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A cloud strikes.</summary>
public sealed class ThunderCloudCharState_Attack : IStateNode
{
    ThunderCloudCharState thunderCloud = null!;

    public void OnCreate(StateMachine machine) => thunderCloud = (ThunderCloudCharState)machine.Owner!;

    public void OnEnter() => thunderCloud.SetAnimatorAnim("atk", 1);
}
