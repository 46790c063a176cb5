/*
 * Brings the cloud closer to its living target with each update and calls StartAttack once it is
 * near; without such a target it stays put.
 */
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A cloud drifts straight to its target, through walls and floors.</summary>
public sealed class ThunderCloudCharState_Move : IStateNode
{
    const float Arrived = 0.2f;

    ThunderCloudCharState thunderCloud = null!;

    public void OnCreate(StateMachine machine) => thunderCloud = (ThunderCloudCharState)machine.Owner!;

    public void OnUpdate(float deltaTime)
    {
        if (thunderCloud.target is not { dead: false } target) return;
        Vector2 way = target.GetPosition() - thunderCloud.GetPosition();
        // At a distance of 0.15 it attacks; at exactly 0.2 it still takes a step.
        if (way.Length() < Arrived) thunderCloud.StartAttack();
        else thunderCloud.SetPosition(thunderCloud.GetPosition() + Utils.Direction(way) * (thunderCloud.RealSpeed * deltaTime));
    }
}
