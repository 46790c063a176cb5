namespace GamePlay.Battle;

/// <summary>The digger (2101), an elite who bursts out of the ground.</summary>
[Char("Elite2CharState")]
public sealed class Elite2CharState : EnemyCharState
{
    protected override void InitStateMachine()
    {
        base.InitStateMachine();
        StateMachine!.AddNode<Elite2CharState_Born>();
    }

    protected override void EnterBornState() => StateMachine!.Run<Elite2CharState_Born>();
}
