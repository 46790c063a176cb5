/*
 * Builds a small behaviour tree out of scene objects and steps it by hand, one second per Tick.
 * The constructor hangs two branches below the tree's object, gives the first a time limit read
 * from a blackboard, and begins the tree only once its parts are in place. The Work actions count
 * their updates and stops, so a test can read from the numbers which branch was running.
 */
using Engine.Behaviours;

namespace Engine.Tests.Behaviours;

/// <summary>Two branches: the first interrupts the second as soon as its condition holds.</summary>
public sealed class BehaviourTreeTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly BehaviourTree tree;
    readonly Blackboard board;
    readonly Work urgent, first, second;

    public BehaviourTreeTests()
    {
        tree = new SceneObject("Tree").Add<BehaviourTree>();
        board = new SceneObject("Board").Add<Blackboard>();
        board.Variables = [new() { Name = "limit", Type = VariableType.Float, Float = 2 }, new() { Name = "number", Type = VariableType.Int }];
        SceneObject above = new("Urgent", tree.Owner), below = new("Usual", tree.Owner);
        // The limit names a variable on the board, here two seconds, while the rest of five
        // seconds is given directly.
        Branch limited = above.Add<Branch>();
        (limited.Limit, limited.Rest) = ("limit", 5);
        above.Add<Alarm>();
        urgent = above.Add<Work>();
        below.Add<Branch>();
        first = below.Add<Work>();
        second = below.Add<Work>();
        tree.Begin(new("Agent"), board);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void Actions_follow_each_other_until_something_more_important_comes_and_a_limit_ends_that_for_a_while()
    {
        Tick(1);
        Assert.Equal((1, 0, 0), (first.Updates, second.Updates, urgent.Updates));
        first.IsDone = true;
        // In the first of these ticks the first action updates once more and ends; in the second
        // its follower gets its only update.
        Tick(2);
        Assert.Equal((2, 1, 0), (first.Updates, second.Updates, urgent.Updates));

        Alarm.IsOn = true;
        // The alarm stops the second action before it can update again, and the urgent one updates
        // in the same tick.
        Tick(1);
        Assert.Equal((1, 1, 1), (second.Updates, second.Stops, urgent.Updates));
        // Its two seconds are over. It rests for five, though the alarm goes on.
        Tick(1);
        Assert.Equal(1, urgent.Stops);
        // Two ticks of work and three of rest are behind it, so the count must still be 1. The
        // next three ticks go beyond the rest.
        Tick(3);
        Assert.Equal(1, urgent.Updates);
        Tick(3);
        Assert.InRange(urgent.Updates, 2, 3);
        // IsOn is static and outlives this tree, so it has to be switched off again.
        Alarm.IsOn = false;
    }

    [Fact]
    public void A_value_is_kept_under_its_name_and_type()
    {
        board.Set("number", 7);
        Assert.Equal((7, 2f), (board.GetInt("number"), board.GetFloat("limit")));
        // The name exists but holds an Int, and asking for it as a Float throws instead of
        // converting.
        Assert.Throws<InvalidOperationException>(() => board.GetFloat("number"));
    }

    void Tick(int times)
    {
        for (; times > 0; times--) tree.Tick(1);
    }

    public sealed class Alarm : ConditionTask
    {
        public static bool IsOn { get; set; }
        public override bool Check() => IsOn;
    }

    public sealed class Work : ActionTask
    {
        public bool IsDone { get; set; }
        public int Updates { get; private set; }
        public int Stops { get; private set; }

        protected override void OnUpdate()
        {
            Updates++;
            if (IsDone) EndAction(true);
        }

        /// <summary>
        /// Counts a stop from outside too: the alarm interrupts one action and the time limit
        /// another.
        /// </summary>
        protected override void OnStop() => Stops++;
    }
}
