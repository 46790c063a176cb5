using FrameWork.StateMachine;

namespace Game.Tests;

public sealed class StateMachineTests
{
    static readonly List<string> Calls = [];

    [Fact]
    public void A_state_that_leaves_in_its_own_entry_nests_the_next_one()
    {
        Calls.Clear();
        StateMachine machine = new();
        machine.AddNode<Calm>();
        machine.AddNode<Hasty>();
        machine.AddNode<Busy>();
        machine.onEnter += () => Calls.Add("entered " + machine.CurrentNode.Split('+')[1]);
        machine.Run<Calm>();
        machine.ChangeState<Hasty>();
        machine.ChangeState<Busy>();
        Assert.Equal(["in Calm", "entered Calm", "out Calm", "in Hasty", "out Hasty", "in Busy", "entered Busy", "entered Busy", "again Busy"], Calls);
        Assert.True(machine.IsCurState<Busy>() && machine.IsPreState<Hasty>());
        Assert.False(machine.IsCurState<Node>());
    }

    abstract class Node : IStateNode
    {
        protected StateMachine Machine = null!;

        public void OnCreate(StateMachine machine) => Machine = machine;
        public virtual void OnEnter() => Calls.Add("in " + GetType().Name);
        public void OnExit() => Calls.Add("out " + GetType().Name);
        public void OnRefresh() => Calls.Add("again " + GetType().Name);
    }

    sealed class Calm : Node;
    sealed class Busy : Node;

    sealed class Hasty : Node
    {
        public override void OnEnter()
        {
            base.OnEnter();
            Machine.ChangeState<Busy>();
        }
    }
}
