using GamePlay.Battle;
using Playthrough;

namespace Game.Tests.Battle;

/// <summary>Whoever plays the playthroughs.</summary>
public sealed class TestPlayerTests
{
    /// <summary>On a fast screen he stopped just above the floor, and hung there until he was dead.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    [InlineData(240)]
    public void He_gets_off_a_ladder_on_every_screen(int framesPerSecond)
    {
        const float Ladder = 53.76f, Floor = 7.04f, Thought = 0.15f;
        using BattleWorld world = new();
        BattleWorld.ShutLoot();
        BattleWorld.Battle.units.SetActiveAreaIndex(-1);
        PlayerCharState hero = BattleWorld.Hero;
        Legs legs = new();
        Walk(new(Ladder, Floor), new(Ladder - 3, 0));
        Walk(new(Ladder, 0), new(Ladder - 3, Floor));

        void Walk(Vector2 from, Vector2 to)
        {
            hero.SetPosition(from);
            for (float time = 0; time < 6; time += Thought)
            {
                legs.Go(hero, to);
                world.Host.TryRunUntil(() =>
                {
                    Vector2 step = legs.Step(hero);
                    if (step == Vector2.Zero) hero.OnEndMove();
                    else hero.OnMove(step.X, step.Y);
                    return false;
                }, Thought, 1f / framesPerSecond);
            }
            Assert.True(Vector2.Distance(hero.GetPosition(), to) < 0.5f, $"He is at {hero.GetPosition()}.");
        }
    }

    /// <summary>A busy machine needs more frames to start. They ended anywhere between two physics steps, and the same seed gave another battle.</summary>
    [Fact]
    public void His_game_starts_in_whole_physics_steps()
    {
        using Playthrough.Session session = new(new());
        Assert.Equal(Time.Frame, Time.Elapsed / Time.Step, 3);
    }
}
