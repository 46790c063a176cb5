using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>People on the map, and what keeps them on the ladders.</summary>
public sealed class SurvivorTests : IDisposable
{
    readonly MapWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_rescued_survivor_gives_something_and_runs_to_the_landing_place()
    {
        MapSurvivor survivor = FindSurvivor();
        int rescued = 0;
        MessageCenter.Register(MessageConst.BattleSurvivorRescued, _ => rescued++);
        Vector2 beside = survivor.Owner.Position + new Vector2(1, 0);
        world.Stand(beside, Constants.SURVIVOR_BAR_TIME - 0.3);
        Assert.True(survivor.survivorState.IsOnFloor());
        Assert.Equal(0, rescued);

        world.Host.Run(0.5);
        Assert.Equal(1, rescued);
        Assert.Equal([survivor.SurvivorId], BattleWorld.Hero.data.SurvivorRescuedList);
        int drops = Drops();
        world.Host.Run(2);
        Assert.True(Drops() > drops);

        world.Host.RunUntil(() => survivor.IsRescued, 40);
        Vector2 landing = MapWorld.Map.transExtraction.Position;
        Assert.InRange(survivor.Owner.Position.X, landing.X - MapWorld.Map.extractionX - 0.2f, landing.X + MapWorld.Map.extractionX + 0.2f);
        Assert.Equal(landing.Y, survivor.Owner.Position.Y, 0.2f);
        Assert.Equal(1, rescued);

        // One would see only one of them.
        world.Stand(survivor.Owner.Position + new Vector2(0.1f, 0), 1.5);
        Assert.InRange(MathF.Abs(survivor.Owner.Position.X - BattleWorld.Hero.GetPosition().X), 1.5f, 3);
        Assert.Equal("idle2", survivor.skeleton.Current(0)!.AnimationName);

        // With each blow he would run a step.
        Vector2 place = survivor.Owner.Position, push = (place - BattleWorld.Hero.GetPosition()) / 60;
        for (int i = 0; i < 60; i++)
        {
            BattleWorld.Hero.SetPosition(BattleWorld.Hero.GetPosition() + push);
            world.Host.Frame(1 / 60f);
        }
        Assert.Equal(place, survivor.Owner.Position);
        world.Host.Run(1.5);
        Assert.InRange(MathF.Abs(survivor.Owner.Position.X - BattleWorld.Hero.GetPosition().X), 1.5f, 3);

        // He would run down to a hero who stops below him.
        place = survivor.Owner.Position;
        world.Stand(place with { Y = 0 }, 1.5);
        Assert.Equal(place, survivor.Owner.Position);

        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.RunUntil(() => !survivor.Owner.IsActive, 20);

        static int Drops() => BattleRoot.GetLayer(EBattleLayer.SearchDrop).Children.Count;
    }

    /// <summary>Step by step he would get lost in the floor, or stand in the air.</summary>
    [Fact]
    public void Who_takes_a_ladder_turns_at_its_very_end_and_stops_where_he_wanted_to()
    {
        MapSurvivor survivor = FindSurvivor();
        survivor.Owner.Position = new(30.72f, 3);
        Vector2 goal = new(33.5f, 0);
        Assert.True(survivor.MoveToPos(goal));
        float lowest = 3;
        while (survivor.Owner.Position != goal)
        {
            world.Host.Frame();
            Vector2 place = survivor.Owner.Position;
            Assert.True(MathF.Abs(place.X - 30.72f) < 0.001f || place.Y == 0, $"At {place} there is neither ladder nor floor.");
            Assert.True(place.Y <= lowest);
            lowest = place.Y;
        }
    }

    [Fact]
    public void Instead_of_who_is_home_the_next_one_waits_in_the_next_battle()
    {
        int[] first = [.. Waiting()];
        Assert.Equal(Constants.SURVIVOR_SHOW_MAX, first.Length);
        SurvivorManager.Instance.SurvivorUnlock([first[0]]);
        BattleWorld.Battle.ExitBattle();
        world.Host.Run(1);
        world.StartBattle();
        Assert.Equal([.. first.Skip(1), first[^1] + 1], Waiting());

        static IEnumerable<int> Waiting() =>
            BattleWorld.Battle.units.units.Values.OfType<SurvivorState>().Select(static state => state.prefab.Get<MapSurvivor>()!.SurvivorId).Order();
    }

    [Theory]
    [InlineData(EFaceSide.Left, true)]
    [InlineData(EFaceSide.Right, false)]
    public void Who_stands_face_to_face_with_a_survivor_walks_up_to_him(EFaceSide side, bool rescues)
    {
        MapSurvivor survivor = FindSurvivor();
        BattleWorld.Hero.SetFaceSide(side);
        world.Stand(survivor.Owner.Position + new Vector2(4.3f, 0), Constants.SURVIVOR_BAR_TIME + 0.5);
        Assert.Equal(rescues, BattleWorld.Hero.data.SurvivorRescuedList.Contains(survivor.SurvivorId));
    }

    [Fact]
    public void Who_isn_t_rescued_yet_calls_now_and_then_and_hides_no_fight_meanwhile()
    {
        MapSurvivor survivor = FindSurvivor();
        world.Stand(survivor.Owner.Position + new Vector2(5.2f, 0), 2);
        Assert.InRange(survivor.goHintRoot.LocalScale.X, 0.9f, 1.1f);
        world.Host.Run(4);
        Assert.Equal(0, survivor.goHintRoot.LocalScale.X);
        world.Host.Run(6);
        Assert.InRange(survivor.goHintRoot.LocalScale.X, 0.9f, 1.1f);
    }

    [Theory, InlineData(7.5f), InlineData(-7.5f)]
    public void Who_calls_at_the_edge_of_the_window_can_be_read_whole(float aside)
    {
        MapSurvivor survivor = FindSurvivor();
        world.Stand(survivor.Owner.Position + new Vector2(aside, 0), 2);
        survivor.ShowHint("seeYou");
        world.Host.Run(0.5);
        float window = BattleWorld.Battle.cameraFollow.Owner.Position.X, half = CameraFollow2D.PictureHalfWidth, bubble = survivor.srHintBg.Size!.Value.X / 2;
        Assert.InRange(MathF.Abs(survivor.Owner.Position.X - window), half - bubble, half);
        Assert.InRange(survivor.goHintRoot.Position.X, window - half + bubble, window + half - bubble);
        Assert.Equal(survivor.Owner.Position.X, survivor.transHintTail.Position.X, 0.01f);
    }

    /// <summary>The camera still came up to the hero, and they leapt after it when the player went on.</summary>
    [Fact]
    public void His_words_keep_to_the_picture_in_a_pause()
    {
        MapSurvivor survivor = FindSurvivor();
        world.Stand(survivor.Owner.Position + new Vector2(7.5f, 0), 2);
        survivor.ShowHint("seeYou");
        world.Host.Run(0.5);
        BattleWorld.Hero.SetPosition(survivor.Owner.Position + new Vector2(4, 0));
        BattleWorld.Battle.Pause();
        world.Host.Run(1);
        float before = survivor.goHintRoot.Position.X;
        BattleWorld.Battle.Resume();
        world.Host.Frame();
        Assert.Equal(before, survivor.goHintRoot.Position.X, 0.05f);
    }

    /// <summary>One would see neither him nor how far his rescue is.</summary>
    [Theory, InlineData(0.3f), InlineData(0.1f)]
    public void Whoever_is_freed_stands_before_the_hero_and_is_silent_meanwhile(float aside)
    {
        MapSurvivor survivor = FindSurvivor();
        PlayerCharState hero = BattleWorld.Hero;
        // Where he steps his words mustn't meet a locker's mark.
        survivor.Owner.Position += new Vector2(1, 0);
        world.Stand(survivor.Owner.Position + new Vector2(aside, 0), 1);
        Assert.Equal((true, false), (hero.prefab.FindBelow("SearchLoading")!.IsActive, IsHeard()));
        Assert.Equal(2.2f, hero.GetPosition().X - survivor.Owner.Position.X, 0.1f);
        Assert.Equal(("idle1", EFaceSide.Right, EFaceSide.Left), (survivor.skeleton.Current(0)!.AnimationName, survivor.faceSide, hero.faceSide));
        // Nor would one see his health, as long as he is near.
        hero.OnMove(1, 0);
        world.Host.Frame();
        Assert.False(IsHeard());
        hero.SetPosition(survivor.Owner.Position + new Vector2(5.2f, 0));
        world.Host.Frame();
        Assert.True(IsHeard());

        bool IsHeard() => BattleWorld.Battle.data.signs.Shown.Exists(sign => sign.Sign == survivor);
    }

    [Fact]
    public void Who_frees_a_survivor_still_turns_to_the_enemies_at_whom_he_shoots()
    {
        MapSurvivor survivor = FindSurvivor();
        PlayerCharState hero = BattleWorld.Hero;
        hero.SetPosition(survivor.Owner.Position + new Vector2(1.7f, 0));
        EnemyCharState foe = (EnemyCharState)BattleWorld.Battle.units.AddChar(Character.Get(2001)!,
            new() { bornId = 11, skipBorn = true, wave = WaveTemplate.Get("WaveTemplate1", 1) })!;
        int shooting = 0;
        for (double time = 0; time < Constants.SURVIVOR_BAR_TIME - 0.2; time += 1 / 60.0)
        {
            foe.SetPosition(hero.GetPosition() + new Vector2(4, 0));
            world.Host.Frame();
            if (!hero.GetSkillObj(100)!.isFire) continue;
            Assert.Equal((true, EFaceSide.Right), (hero.prefab.FindBelow("SearchLoading")!.IsActive, hero.faceSide));
            shooting++;
        }
        Assert.InRange(shooting, 10, 1000);
    }

    [Fact]
    public void Nobody_is_hidden_by_a_hero_who_searches_something_before_him()
    {
        MapSurvivor survivor = FindSurvivor();
        Vector2 place = survivor.Owner.Position + new Vector2(0.5f, 0);
        MapObj.CreateBox(1, place, [1101]);
        world.Host.Run(0.1);
        world.Stand(place, 0.4);
        Assert.IsType<MapBoxCheckArea>(BattleWorld.Hero.AtHand);
        Assert.Equal(2.2f, MathF.Abs(survivor.Owner.Position.X - place.X), 0.1f);
    }

    /// <summary>For a vehicle he has stepped further aside, so its driver has to reach further behind his back.</summary>
    [Theory, InlineData(0), InlineData(2)]
    public void Who_searches_with_his_back_to_a_survivor_frees_him_next(int vehicle)
    {
        MapSurvivor survivor = FindSurvivor();
        PlayerCharState hero = BattleWorld.Hero;
        Vector2 place = survivor.Owner.Position + new Vector2(1, 0);
        MapObj.CreateBox(1, place + new Vector2(0.5f, 0), [1101]);
        hero.SetPosition(place);
        if (vehicle > 0) MapObj.AddVehicle(vehicle, place).GetIn(hero);
        hero.SetFaceSide(EFaceSide.Right);
        world.Host.RunUntil(() => MapWorld.Map.searchPointList.OfType<MapBox>().Single().IsFinish, 5);
        Assert.Equal((EFaceSide.Right, false), (hero.faceSide, survivor.IsFree));
        world.Host.RunUntil(() => survivor.IsFree, Constants.SURVIVOR_BAR_TIME + 1);
    }

    /// <summary>He stepped out to where a driver couldn't reach behind his back, or ran away from a car that rolled after him.</summary>
    [Theory]
    [InlineData(0, 0.5f), InlineData(0, -3)]
    [InlineData(1, 0.5f), InlineData(1, 3), InlineData(1, -2)]
    [InlineData(2, 0.5f), InlineData(2, 3.5f), InlineData(2, -2)]
    [InlineData(3, 0.5f), InlineData(3, 3), InlineData(3, -2)]
    public void Whoever_fights_beside_a_survivor_frees_him_all_the_same(int vehicle, float distance)
    {
        MapSurvivor survivor = FindSurvivor();
        PlayerCharState hero = BattleWorld.Hero;
        Vector2 start = survivor.Owner.Position + new Vector2(distance, 0);
        hero.SetPosition(start);
        if (vehicle > 0) MapObj.AddVehicle(vehicle, start).GetIn(hero);
        hero.SetFaceSide(distance > 0 ? EFaceSide.Left : EFaceSide.Right);
        world.Host.Run(0.3);
        EnemyCharState foe = (EnemyCharState)BattleWorld.Battle.units.AddChar(Character.Get(2001)!,
            new() { bornId = 11, skipBorn = true, wave = WaveTemplate.Get("WaveTemplate1", 1) })!;
        int turns = 0;
        EFaceSide side = hero.faceSide;
        world.Host.RunUntil(() =>
        {
            foe.SetPosition(start + new Vector2(MathF.CopySign(5, distance), 0));
            foe.resource = new(foe.chaProp);
            if (hero.faceSide != side) turns++;
            side = hero.faceSide;
            return survivor.IsFree;
        }, 3);
        float girth = vehicle > 0 ? 1.1f : 0;
        Assert.InRange(turns, 0, 3);
        Assert.InRange(MathF.Abs(hero.GetPosition().X - start.X), 0, 2);
        Assert.InRange(MathF.Abs(hero.GetPosition().X - survivor.Owner.Position.X), girth + 1.4f, girth + 3.1f);
        Assert.True(vehicle == 0 || hero.curVehicle!.animator.State?.Name == "idle");
    }

    /// <summary>The lid lies on the ladder to the landing.</summary>
    [Theory]
    [InlineData(11.5f, 7.04f)]
    [InlineData(14.08f, 14.08f)]
    public void A_lid_throws_climbers_down_and_keeps_whoever_stands_on_it(float before, float after)
    {
        const float ladder = 3.84f;
        MapWorld.Map.LadderLock();
        world.Stand(new(ladder, before), 0.1);
        for (int i = 0; i < 60; i++)
        {
            BattleWorld.Hero.OnMove(0, before > 14 ? -1 : 0);
            world.Host.Frame(1 / 60f);
        }
        Assert.Equal(after, BattleWorld.Hero.GetPosition().Y, 0.05f);

        MapWorld.Map.LadderUnlock();
        for (int i = 0; i < 60; i++)
        {
            BattleWorld.Hero.OnMove(0, before > 14 ? -1 : 1);
            world.Host.Frame(1 / 60f);
        }
        Assert.NotEqual(after, BattleWorld.Hero.GetPosition().Y, 0.5f);
    }

    /// <summary>The stick points aside, and up he can't.</summary>
    [Fact]
    public void Under_a_shut_lid_a_climber_turns_round_and_gets_off_the_ladder()
    {
        const float ladder = 3.84f, floor = 7.04f;
        MapWorld.Map.LadderLock();
        world.Stand(new(ladder, floor), 0.1);
        Push(new(0, 1), 2);
        Assert.InRange(BattleWorld.Hero.GetPosition().Y, floor + 2, floor + 4);

        Push(new(1, 0), 2);
        Assert.Equal(floor, BattleWorld.Hero.GetPosition().Y, 0.05f);
        Assert.True(BattleWorld.Hero.GetPosition().X > ladder + 1);

        void Push(Vector2 way, double seconds) => world.Host.TryRunUntil(() =>
        {
            BattleWorld.Hero.OnMove(way.X, way.Y);
            return false;
        }, seconds);
    }

    static MapSurvivor FindSurvivor() => MapWorld.Map.Owner.Scene!.Roots.Select(root => root.GetBelow<MapSurvivor>()).First(found => found != null)!;
}
