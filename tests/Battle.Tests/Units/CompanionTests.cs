using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Where those stand who go along with the hero.</summary>
public sealed class CompanionTests : IDisposable
{
    const float Ladder = 30.72f, Upstairs = 7.04f;
    const int Hound = 2, Toad = 3, Robots = 800, Foe = 2004;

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

    /// <summary>One would see neither him nor what the hero shoots at. The hero's blows push a giant out of reach and into him.</summary>
    [Theory, InlineData(4.5f, 4.5f), InlineData(5.2f, 5.8f), InlineData(1.3f, 0.7f)]
    public void He_leaves_the_side_on_which_somebody_large_has_come_close(float near, float pushed)
    {
        const int mooncap = 3004;
        Hero.SetPosition(new(Ladder - 4, 0));
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 100;
        PetState hound = PetTests.Bring(Hound);
        UnitWorld.Disarm(hound);
        world.Host.Run(2);
        float side = MathF.Sign(hound.GetPosition().X - Hero.GetPosition().X);
        EnemyCharState giant = world.Spawn(mooncap, Hero.GetPosition() + new Vector2(side * 4.5f, 0), 100);
        int turns = 0;
        for (int i = 0; i < 120; i++)
        {
            EFaceSide before = hound.faceSide;
            giant.SetPosition(Hero.GetPosition() + new Vector2(side * (i / 10 % 2 == 0 ? near : pushed), 0));
            world.Host.Frame();
            if (hound.faceSide != before) turns++;
        }
        Assert.InRange(turns, 0, 2);
        Assert.Equal(-side, MathF.Sign(hound.GetPosition().X - Hero.GetPosition().X));
    }

    /// <summary>Pets and robots stood on it, and hid his hands.</summary>
    [Theory, InlineData(1.7f), InlineData(-1.7f)]
    public void They_leave_the_side_on_which_the_hero_searches_something(float aside)
    {
        const int thing = 1101;
        Hero.SetPosition(new(Ladder - 4, 0));
        UnitWorld.Disarm(Hero);
        Hero.Learn(Robots, true);
        SummonerState caller = Hero.GetSkillObj(Robots)!.summoner!;
        while (caller.summonCharList.Count < 2) caller.ForceSummon(new());
        CharState[] all = [PetTests.Bring(Hound), .. caller.summonCharList.Cast<CharState>()];
        foreach (CharState one in all) one.SetPosition(Hero.GetPosition() + new Vector2(aside, 0));
        MapObj.CreateBox(1, Hero.GetPosition() + new Vector2(aside, 0), [.. Enumerable.Repeat(thing, 20)]);
        world.Host.Run(4);
        Assert.IsType<MapBoxCheckArea>(Hero.AtHand);
        Assert.All(all, one => Assert.Equal(-MathF.Sign(aside), MathF.Sign(one.GetPosition().X - Hero.GetPosition().X)));
    }

    /// <summary>Who walks has others nearer behind him than who stands: they ran back with each step, and turned round again.</summary>
    [Fact]
    public void Nobody_turns_back_for_a_hero_who_steps_out_of_a_shots_way()
    {
        const int mooncap = 3004, moth = 1;
        Hero.SetPosition(new(Ladder - 4, 0));
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 100;
        PetState first = PetTests.Bring(moth), hound = PetTests.Bring(Hound, 2);
        UnitWorld.Disarm(first);
        UnitWorld.Disarm(hound);
        EnemyCharState giant = world.Spawn(mooncap, Hero.GetPosition() - new Vector2(4, 0), 100);
        Run(4);
        hound.SetPosition(Hero.GetPosition());
        Run(0.6f);
        Hero.OnMove(-1, 0);
        int turns = Run(0.17f);
        Hero.OnEndMove();
        Assert.Equal(0, turns + Run(0.3f));

        int Run(float seconds)
        {
            int turns = 0;
            for (int i = 0; i < seconds * 60; i++)
            {
                EFaceSide before = hound.faceSide;
                giant.SetPosition(Hero.GetPosition() - new Vector2(4, 0));
                world.Host.Frame();
                if (hound.faceSide != before) turns++;
            }
            return turns;
        }
    }

    /// <summary>Under blows a hero slides to and fro: they turned with him, and for each foe behind them. Going backwards would be no better.</summary>
    [Theory, InlineData(1), InlineData(Hound)]
    public void They_look_to_one_side_for_a_moment_at_least(int kind)
    {
        Vector2 middle = new(Ladder - 6, 0);
        Hero.SetPosition(middle);
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        PetState pet = PetTests.Bring(kind);
        EnemyCharState foe = world.Spawn(Foe, middle, 10000);
        UnitWorld.Disarm(foe);
        List<float> turns = [];
        int health = foe.resource.hp;
        for (int frame = 0; frame < 900; frame++)
        {
            (EFaceSide side, float place) = (pet.faceSide, pet.GetPosition().X);
            Hero.SetPosition(middle + new Vector2(MathF.Abs(frame % 28 - 14) / 7, 0));
            foe.SetPosition(middle + new Vector2(frame / 50 % 2 == 0 ? 5 : -5, 0));
            world.Host.Frame();
            if (pet.faceSide != side) turns.Add(BattleWorld.Battle.data.totalTime);
            float step = pet.GetPosition().X - place;
            Assert.True(MathF.Abs(step) < 0.01f || step > 0 == (pet.faceSide == EFaceSide.Right), $"backwards in frame {frame}");
        }
        Assert.True(turns.Count > 1);
        Assert.All(turns.Zip(turns.Skip(1), static (one, next) => next - one), static gap => Assert.True(gap > 0.39f, $"{gap}"));
        Assert.True(foe.resource.hp < health);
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

    /// <summary>One sees how many they are, and where the hero is, also when he drives.</summary>
    [Theory, InlineData(0), InlineData(1), InlineData(2)]
    public void Nobody_stands_in_anybody(int vehicle)
    {
        MapSurvivor walter = Rescue(new(Ladder - 6, 0));
        Hero.Learn(Robots, true);
        List<CharState> all = [Hero, walter.survivorState, PetTests.Bring(Hound), PetTests.Bring(Toad, 2)];
        SummonerState caller = Hero.GetSkillObj(Robots)!.summoner!;
        while (caller.summonCharList.Count < 3) caller.ForceSummon(new());
        all.AddRange(caller.summonCharList.Cast<CharState>());
        Assert.Equal(7, all.Count);
        if (vehicle > 0) MapObj.AddVehicle(vehicle, Hero.GetPosition()).GetIn(Hero);
        foreach (float way in new[] { 1, -0.9f, 0.3f, -0.2f })
        {
            foreach (RobotCharState robot in all.OfType<RobotCharState>()) robot.LifeTime = 0;
            world.Push(MathF.Sign(way), 0, MathF.Abs(way));
            Hero.OnEndMove();
            world.Host.Run(4);
            float[] places = [.. all.Select(static one => one.GetPosition().X - Hero.GetPosition().X).Order()];
            string told = $"after {way}: {string.Join(" ", places.Select(static place => $"{place:0.0}"))}";
            for (int i = 1; i < places.Length; i++) Assert.True(places[i] - places[i - 1] >= (vehicle > 0 && places[i] * places[i - 1] == 0 ? 2 : 0.5f), told);
            Assert.True(places[^1] - places[0] < 12, told);
            Assert.All(all.Skip(2), one => Assert.Equal("idle", one.spineAnim!.Current(0)!.AnimationName[..4]));
        }
    }

    /// <summary>They hang below him as far as the ladder reaches. The others would stand in each other at its foot.</summary>
    [Fact]
    public void Whoever_finds_no_room_on_a_ladder_stands_beside_it()
    {
        UnitWorld.Disarm(Hero);
        Hero.Learn(Robots, true);
        Hero.SetPosition(new(Ladder, 0));
        world.Push(0, 1, 0.5f);
        Hero.OnEndMove();
        SummonerState caller = Hero.GetSkillObj(Robots)!.summoner!;
        while (caller.summonCharList.Count < 9) caller.ForceSummon(new());
        world.Host.Run(5);
        Vector2[] places = [.. caller.summonCharList.Select(static robot => robot.GetPosition())];
        Assert.True(Hero.IsClimbing);
        for (int i = 0; i < places.Length; i++)
            for (int j = 0; j < i; j++) Assert.True(Vector2.Distance(places[i], places[j]) > 0.4f, string.Join(" ", places));
    }

    [Fact]
    public void Whoever_was_pushed_on_along_his_way_doesnt_turn_back()
    {
        RoadWalk way = new();
        Vector2 start = Hero.GetPosition();
        way.Find(PetTests.Bring(Hound).charObj!.seeker!, start, start + new Vector2(5, 0));
        way.Step(start + new Vector2(2, 0), 0.1f, out Vector2 dir);
        Assert.Equal(1, dir.X, 0.01f);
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
