using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>A cloud is there at once, over whom it was called.</summary>
public sealed class ThunderCloudCharState_Born : IStateNode
{
    StateMachine machine = null!;
    ThunderCloudCharState thunderCloud = null!;

    public void OnCreate(StateMachine machine) => (this.machine, thunderCloud) = (machine, (ThunderCloudCharState)machine.Owner!);

    public void OnEnter()
    {
        thunderCloud.SetPosition((Vector2)machine.GetBlackboardValue(ThunderCloudCharState.SM_KEY_BORN_POS)!);
        thunderCloud.OnBornFinish();
    }
}
