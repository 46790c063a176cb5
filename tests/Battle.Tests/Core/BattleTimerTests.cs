/*
 * Checks the timers and tweeners of BattleTimerMgr by calling its Update by hand, with the seconds
 * passed and whether the battle is paused. The manager is static, so each test begins with Init
 * and must end with ExitBattle, or its timers would reach the next test. Timers start only while a
 * BattleManager says it is in battle, which is why the constructor sets that flag.
 */
using Engine.Animation;
using GamePlay.Battle;

namespace Game.Tests.Battle;

public sealed class BattleTimerTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly BattleManager battle = new SceneObject("battle").Add<BattleManager>();

    public BattleTimerTests()
    {
        BattleTimerMgr.Init();
        battle.inBattle = true;
    }

    public void Dispose()
    {
        BattleTimerMgr.ExitBattle();
        host.Dispose();
    }

    [Fact]
    public void Fires_once_a_frame_and_catches_up()
    {
        int fired = 0;
        BattleTimer loop = BattleTimerMgr.AddLoopTimer(1, () => fired++)!;
        BattleTimerMgr.AddTimer(2, 0, () => fired += 10);

        // Three seconds are owed to the loop, but each Update fires it once: 1 + 10, again 1 + 10,
        // then 1 makes 23. The other timer ends after two firings, and the fourth Update finds
        // nothing due.
        BattleTimerMgr.Update(3, false);
        Assert.Equal(11, fired);
        BattleTimerMgr.Update(0, false);
        Assert.Equal(22, fired);
        BattleTimerMgr.Update(0, false);
        BattleTimerMgr.Update(0, false);
        Assert.Equal(23, fired);

        loop.Destroy();
        BattleTimerMgr.Update(5, false);
        Assert.Equal(23, fired);
    }

    [Fact]
    public void A_pause_holds_all_but_those_that_ignore_it()
    {
        string fired = "";
        BattleTimerMgr.AddSingleTimer(1, () => fired += "a");
        BattleTimerMgr.AddSingleTimer(1, () => fired += "b", ignorePause: true);
        BattleTimer held = BattleTimerMgr.AddSingleTimer(1, () => fired += "c", ignorePause: true)!;
        held.Pause();
        // While the battle is paused only b fires: a is held by the pause, and c by its own Pause,
        // which counts even for a timer that ignores the battle's.
        BattleTimerMgr.Update(1, true);
        Assert.Equal("b", fired);
        held.Resume();
        BattleTimerMgr.Update(1, false);
        Assert.Equal("bac", fired);
    }

    [Fact]
    public void Timers_are_used_again_first_in_first_out()
    {
        BattleTimer[] timers = [.. Enumerable.Range(0, 4).Select(_ => BattleTimerMgr.AddLoopTimer(1, () => { })!)];
        timers[3].Destroy();
        BattleTimerMgr.Update(0, false);
        timers[1].Destroy();
        BattleTimerMgr.Update(0, false);
        // Timer 3 was given back before timer 1, so it is handed out first, whatever the order in
        // which they were made.
        Assert.Same(timers[3], BattleTimerMgr.AddLoopTimer(1, () => { }));
        Assert.Same(timers[1], BattleTimerMgr.AddLoopTimer(1, () => { }));
    }

    [Fact]
    public void A_callback_may_throw_or_end_the_battle()
    {
        int fired = 0;
        BattleTimerMgr.AddSingleTimer(0, () => throw new InvalidOperationException());
        BattleTimerMgr.AddSingleTimer(0, () =>
        {
            fired++;
            BattleTimerMgr.ExitBattle();
        });
        BattleTimer last = BattleTimerMgr.AddSingleTimer(0, () => fired += 100)!;
        BattleTimerMgr.Update(1, false);
        // The exception is logged and the second timer still runs. That one ends the battle, so
        // the third, due in the same Update, must not fire.
        Assert.Equal(1, fired);
        Assert.Equal(1, Log.Errors);

        BattleTimer first = BattleTimerMgr.AddSingleTimer(1, () => fired += 10)!;
        Assert.Equal(0, first.key);
        // A handle from before the exit. Destroying it must not touch the new timer, though the
        // keys have begun again at 0.
        last.Destroy();
        BattleTimerMgr.Update(1, false);
        Assert.Equal(11, fired);
    }

    [Fact]
    public void Nothing_starts_outside_a_battle()
    {
        battle.inBattle = false;
        Assert.Null(BattleTimerMgr.AddSingleTimer(1, () => { }));
        Assert.Null(BattleTimerMgr.StartTweener(0, 1, 1, _ => { }));
    }

    [Fact]
    public void A_tweener_reports_both_ends_and_then_completes()
    {
        List<float> values = [];
        BattleTimerMgr.StartTweener(2, 4, 1, values.Add, () => values.Add(-1), Ease.Linear);
        BattleTimerMgr.StartTweener(0, 8, 1, values.Add);
        BattleTimerMgr.Update(0.25f, false);
        BattleTimerMgr.Update(2, false);
        BattleTimerMgr.Update(2, false);
        // Both starts are reported at once, before any Update. After a quarter second the linear
        // one is at 2.5, and the default ease at 1, where linear would give 2. The long step stops
        // at the ends, 4 and 8, with -1 for completion after the 4; the last Update adds nothing.
        Assert.Equal([2, 0, 2.5f, 1, 4, -1, 8], values);
    }
}
