using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Where somebody stands who has been rescued and goes along with the hero.</summary>
public sealed class CompanionTests : IDisposable
{
    const float Ladder = 30.72f, Upstairs = 7.04f;

    readonly UnitWorld world = new(people: 2);

    public void Dispose() => world.Dispose();

    static PlayerCharState Hero => BattleWorld.Hero;

    /// <summary>In the hero nobody would see him.</summary>
    [Fact]
    public void He_stands_beside_the_hero()
    {
        MapSurvivor walter = Rescue(new(Ladder - 6, 0));
        foreach (float way in new[] { 1, -1, 0.2f, -0.2f })
        {
            world.Push(MathF.Sign(way), 0, MathF.Abs(way));
            Stand(walter, 0);
        }
    }

    /// <summary>He would shoot with his feet in the floor.</summary>
    [Theory, InlineData(0), InlineData(0.75f), InlineData(-0.75f)]
    public void He_comes_all_the_way_up_a_ladder(float aside)
    {
        MapSurvivor walter = Rescue(new(Ladder, 0));
        Hero.SetPosition(new(Ladder + aside, Upstairs));
        walter.Owner.Position = new(Ladder, Upstairs - 0.6f);
        Stand(walter, Upstairs);
    }

    MapSurvivor Rescue(Vector2 place)
    {
        Character.Get(1202)!.Param = """{"skillId":12020,"count":1000}""";
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        Hero.SetPosition(place);
        MapSurvivor walter = RescuedTests.Rescue(RescuedTests.Walter);
        walter.Owner.Position = place + new Vector2(1, 0);
        world.Host.Run(4);
        return walter;
    }

    void Stand(MapSurvivor walter, float floor)
    {
        Hero.OnEndMove();
        world.Host.Run(3);
        Vector2 hero = Hero.GetPosition(), place = walter.Owner.Position;
        Assert.Equal(floor, hero.Y, 0.02f);
        Assert.Equal(floor, place.Y, 0.02f);
        Assert.InRange(MathF.Abs(place.X - hero.X), 1.45f, 1.95f);
    }
}
