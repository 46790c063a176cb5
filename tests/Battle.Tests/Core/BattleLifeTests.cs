/*
 * Runs whole battles through BattleManager and checks that they start, fail, pause and end without
 * leaving anything behind. BattleWorld starts the first battle itself; Host.Run then moves time
 * on, and StartBattle opens the next one after ExitBattle. Errors are read from the world's log,
 * so ForgetLines also wipes the errors seen so far. Two helpers serve the tests: Modules reaches
 * the manager's own list of parts, and Broken is a part that fails on purpose.
 */
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

public sealed class BattleLifeTests
{
    static BattleManager Battle => BattleWorld.Battle;

    [Fact]
    public void Fifty_battles_leave_nothing_behind()
    {
        using BattleWorld world = new();
        string? before = null;
        long memory = 0;
        for (int i = 1; i <= 50; i++)
        {
            // One battle in ten runs for 20 seconds instead of 2, so that things which appear
            // later are cleaned up too.
            world.Host.Run(i % 10 == 5 ? 20 : 2);
            Assert.Equal(10, Modules.Count);
            Battle.ExitBattle();
            world.Host.Run(1);
            Assert.Empty(world.Errors);
            // The host keeps the log.
            world.Host.ForgetLines();
            // The first ten battles may fill pools and caches. What is left after the tenth is the
            // measure for the fiftieth.
            if (i is 10 or 50)
            {
                string leftovers = Leftovers.Count();
                // At battle 10 there is no earlier count, so it is compared with itself and only
                // kept.
                Assert.Equal(before ?? leftovers, leftovers);
                before = leftovers;
                GC.Collect();
                GC.WaitForPendingFinalizers();
                long now = GC.GetTotalMemory(true);
                if (i == 10) memory = now;
                else Assert.True(now < memory + 40_000, $"{(now - memory) / 40} bytes a battle stay");
            }
            if (i < 50) world.StartBattle();
        }
    }

    [Fact]
    public void A_battle_that_cannot_start_leads_to_the_lobby_and_the_next_one_starts()
    {
        using BattleWorld world = new();
        Battle.ExitBattle();
        string? scene = Battle.data.mapConfig.Prefab;
        Battle.data.mapConfig.Prefab = "Assets/Bundles/Scenes/Nowhere";
        BattleWorld.OpenBattle();
        world.Host.Run(3);
        Assert.False(Battle.inBattle);
        Assert.Empty(Modules);
        Assert.Contains(world.Errors, error => error.StartsWith("StartBattle Exception: ", StringComparison.Ordinal));
        Assert.False(UIManager.Instance.IsPanelOpen<UILoadBattlePanel>());
        Assert.True(BattleWorld.IsHeard("bg1"));

        // The same map config serves the next start, so its scene must be put back first.
        Battle.data.mapConfig.Prefab = scene;
        world.StartBattle();
    }

    [Fact]
    public void One_part_that_fails_stops_no_other()
    {
        using BattleWorld world = new();
        // Put first, so that its exceptions come before the work of all other parts.
        Modules.Insert(0, new Broken());
        float before = Battle.data.totalTime;
        world.Host.Run(1);
        Assert.Equal(before + 1, Battle.data.totalTime, 0.021f);
        Assert.Contains(world.Errors, error => error.StartsWith("战斗模块[Broken] Update 异常: ", StringComparison.Ordinal));
        Assert.Contains(world.Errors, error => error.StartsWith("战斗模块[Broken] FixedUpdate 异常: ", StringComparison.Ordinal));

        Battle.ExitBattle();
        Assert.Empty(Modules);
        Assert.False(MapObj.Instance.Exists() && Battle.mapObj.Exists());
        // Clears the errors thrown on purpose; what follows checks that a second ExitBattle and a
        // new start log none.
        world.Host.ForgetLines();
        Battle.ExitBattle();
        world.StartBattle();
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Speed_and_pause_move_the_clock()
    {
        using BattleWorld world = new();
        float start = Battle.data.totalTime;
        Battle.ChangeSpeed();
        float speed = Battle.data.Speed;
        Assert.True(speed > 1);
        world.Host.Run(1);
        Assert.Equal(start + speed, Battle.data.totalTime, 0.05f);

        Battle.Pause();
        // Pauses are not counted: after two of them a single Resume is enough.
        Battle.Pause();
        float held = Battle.data.totalTime;
        world.Host.Run(1);
        Assert.Equal(held, Battle.data.totalTime);
        Battle.Resume();
        // One change was made above, so Count - 1 more go once round the list and back to speed 1.
        for (int i = 1; i < Battle.data.SpeedList.Count; i++) Battle.ChangeSpeed();
        Assert.Equal(1, Battle.data.Speed);
        world.Host.Run(1);
        Assert.Equal(held + 1, Battle.data.totalTime, 0.021f);
    }

    /// <summary>
    /// The live list, found by the field's name: what a test inserts is run by the battle, and
    /// renaming the field breaks this.
    /// </summary>
    static List<IBattleModule> Modules => (List<IBattleModule>)Leftovers.Read(typeof(BattleManager), "modules", Battle);

    sealed class Broken : IBattleModule
    {
        public override void Update(float dt) => throw new InvalidOperationException("on purpose");
        public override void FixedUpdate(float dt) => throw new InvalidOperationException("on purpose");
        public override void ExitBattle() => throw new InvalidOperationException("on purpose");
    }
}
