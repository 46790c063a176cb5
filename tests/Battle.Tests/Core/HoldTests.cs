/*
 * Checks that Hold stops the battle's clock for a short time and then lets it go on.
 */
namespace Game.Tests.Battle;

public class HoldTests
{
    static float Now => BattleWorld.Battle.data.totalTime;

    [Fact]
    public void A_held_fight_goes_on_by_itself_unless_it_has_been_paused_meanwhile()
    {
        using BattleWorld world = new();
        world.Host.Run(0.1f);
        float before = Now;
        BattleWorld.Battle.Hold(0.06f);
        world.Host.Run(0.04f);
        Assert.Equal(before, Now);
        world.Host.Run(0.2f);
        Assert.True(Now > before);

        BattleWorld.Battle.Hold(0.06f);
        // Paused within the hold: the end of the hold must not start the clock again, only Resume
        // may.
        BattleWorld.Battle.Pause();
        before = Now;
        world.Host.Run(0.3f);
        Assert.Equal(before, Now);
        BattleWorld.Battle.Resume();
        world.Host.Run(0.1f);
        Assert.True(Now > before);
        Assert.Empty(world.Errors);
    }
}
