using ConfigData;
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>An enemy with a special attack: a second skill that a state of its own carries out.</summary>
public abstract class SecondSkillCharState<TSkill, TNode> : EnemyCharState where TSkill : SkillObj where TNode : IStateNode, new()
{
    public TSkill secondSkill { get; private set; } = null!;

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        secondSkill = (TSkill)skills[1];
        secondSkill.NoOnTrigger = true;
    }

    public override void HandleSpineAnimEvent(Engine.Skeletons.TrackEntry trackEntry, string e)
    {
        base.HandleSpineAnimEvent(trackEntry, e);
        StateMachine?.OnSpineEvent(trackEntry.AnimationName, e);
    }

    public override void HandleSpineAnimComplete(Engine.Skeletons.TrackEntry trackEntry)
    {
        base.HandleSpineAnimComplete(trackEntry);
        StateMachine?.OnSpineComplete(trackEntry.AnimationName);
    }

    protected override void InitStateMachine()
    {
        base.InitStateMachine();
        StateMachine!.AddNode<TNode>();
    }

    protected virtual void StartSecondAttack()
    {
        target = secondSkill.target ?? player;
        curState = EUnitState.Attack;
        StateMachine!.ChangeState<TNode>();
    }
}
