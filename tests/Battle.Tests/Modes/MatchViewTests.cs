/*
 * Runs a real match without a window on screen and checks what is drawn around the fighters:
 * health bars, loss numbers, the search bar and the camera. xUnit makes a new instance for each
 * test, so the constructor starts a fresh match, puts the hero on the floor at twice the storey
 * height and disarms all players, and Dispose ends that world. Tests then move players by hand,
 * let simulated time pass with Host.Run and read the result, so the order of moving, running and
 * reading matters.
 */
using Engine.Drawing;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>What the player sees of those who fight him.</summary>
public sealed class MatchViewTests : IDisposable
{
    const float Frame = 1 / 60f;

    /// <summary>Where all floors of the map reach, and how high one is.</summary>
    const float Middle = 15, Storey = 7.04f;

    readonly BattleWorld world = new();

    public MatchViewTests()
    {
        world.StartMatch();
        world.Host.Run(0.2);
        BattleWorld.Hero.SetPosition(new(Middle, 2 * Storey));
        foreach (PlayerCharState one in Players)
        {
            UnitWorld.Disarm(one);
            if (!one.isMainPlayer) ShootingRange.Pose(one, 9);
        }
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Builds a new array on each read, so a loop over it is not disturbed when units change
    /// meanwhile.
    /// </summary>
    static PlayerCharState[] Players => [.. BattleWorld.Battle.units.units.Values.OfType<PlayerCharState>()];
    static PlayerCharState[] Opponents => [.. Players.Where(static player => !player.isMainPlayer)];

    [Fact]
    public void Bars_of_those_who_fight_at_arms_length_lie_apart_and_glide()
    {
        HpBar own = BattleWorld.Hero.hpBar!;
        PlayerCharState[] opponents = Opponents;
        opponents[0].SetPosition(BattleWorld.Hero.GetPosition() + new Vector2(1.5f, 0));
        opponents[1].SetPosition(BattleWorld.Hero.GetPosition() - new Vector2(0.5f, 0));
        // Taken before the first frame, so a jump straight after the move would also break the
        // limit of 0.2 per frame.
        float[] lifts = [.. opponents.Select(static one => one.hpBar!.Lift)];
        for (int i = 0; i < 40; i++)
        {
            world.Host.Run(Frame);
            float[] now = [.. opponents.Select(static one => one.hpBar!.Lift)];
            Assert.All(now.Zip(lifts), static lift => Assert.InRange(MathF.Abs(lift.First - lift.Second), 0, 0.2f));
            lifts = now;
        }
        Vector4[] bars = [.. Players.Select(static one => one.hpBar!.Bounds)];
        // With j below i each pair is compared once and no bar with itself.
        for (int i = 0; i < bars.Length; i++)
            for (int j = 0; j < i; j++) Assert.False(Area.Meet(bars[i], bars[j]), $"{bars[i]} lies on {bars[j]}");
        Assert.Equal(0, own.Lift);
        // The patterns only name the two rectangles; Z - X is the width, so beside an own bar 2
        // wide a rival's must stay under 1.4.
        Assert.True(opponents[0].hpBar!.spriteRoleHp.WorldBounds is var rival && own.spriteRoleHp.WorldBounds is var mine && rival.Z - rival.X < 0.7f * (mine.Z - mine.X));

        opponents[1].SetPosition(BattleWorld.Hero.GetPosition() - new Vector2(8, 0));
        world.Host.Run(0.3);
        // Still lifted after 0.3 seconds but down at 1.8, which shows that the bar sinks
        // gradually.
        Assert.True(opponents[1].hpBar!.Lift > 0);
        world.Host.Run(1.5);
        Assert.Equal(0, opponents[1].hpBar!.Lift);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void What_an_opponent_loses_rises_from_his_body_and_what_he_searches_stands_over_his_name()
    {
        PlayerCharState opponent = Opponents[0];
        opponent.immuneTime = 0;
        opponent.ModResource(new(-100, 0));
        // No time runs after the loss, so the number must appear within the call itself, and
        // exactly once.
        HitNum number = Assert.Single(BattleRoot.GetLayer(BattleRoot.BehindHero).Children.Where(static one => one.IsActive)
            .Select(static one => one.Get<HitNum>()).OfType<HitNum>());
        Assert.Equal("100", number.txtNormalNum.Content);
        Assert.True(Vector2.Distance(number.Owner.Position, opponent.PointAt(Constants.BATTLE_POINT_TOP_KEY)) < 1.5f);
        Assert.False(opponent.charObj!.hurtSign!.txtLost.Owner.IsActive);

        opponent.ShowSearchBar(EQuality.Quality1, 0.5f);
        Assert.False(Area.Meet(opponent.SearchBarBounds, opponent.hpBar!.Bounds));
    }

    /// <summary>There are the stick and the buttons.</summary>
    [Fact]
    public void The_camera_shows_an_opponent_two_floors_down_over_the_controls()
    {
        const float controls = 5.4f;
        // Lets the camera come to rest, since the height read next is the measure for both later
        // comparisons.
        world.Host.Run(2);
        float before = BattleWorld.Battle.sceneCamera.View.Y;
        Opponents[0].SetPosition(new(Middle, 0));
        world.Host.Run(3);
        Assert.True(-BattleWorld.Battle.sceneCamera.View.Y > controls);
        Assert.True(BattleWorld.Battle.sceneCamera.Sees(BattleWorld.Hero.PointAt(Constants.BATTLE_POINT_TOP_KEY)));
        // Back on the hero's floor, 9 to the side, the opponent no longer needs the view lowered.
        Opponents[0].SetPosition(new(Middle + 9, 2 * Storey));
        world.Host.Run(5);
        Assert.Equal(before, BattleWorld.Battle.sceneCamera.View.Y, 0.05f);
        // In a wide window they lie beside him.
        world.Host.WindowShape = 16 / 9f;
        Opponents[0].SetPosition(new(Middle, 0));
        world.Host.Run(3);
        Assert.Equal(before, BattleWorld.Battle.sceneCamera.View.Y, 0.05f);
    }
}
