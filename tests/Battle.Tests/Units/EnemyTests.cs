using ConfigData;
using Engine.Animation;
using Engine.Drawing;
using Engine.Physics;
using GamePlay.Battle;

namespace Game.Tests.Battle;

public class EnemyTests
{
    static PlayerCharState Hero => BattleWorld.Hero;

    [Fact]
    public void Comes_up_a_ladder_without_a_jerk_and_strikes()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(40, 7.04f));
        EnemyCharState enemy = world.Spawn(2002, new(51, 0));
        int turns = 0, hp = Hero.resource.hp;
        for (int i = 0; i < 900 && Hero.resource.hp == hp; i++)
        {
            (Vector2 before, EFaceSide side) = (enemy.GetPosition(), enemy.faceSide);
            world.Host.Frame();
            Assert.True(Vector2.Distance(before, enemy.GetPosition()) < enemy.RealSpeed / 60 * 1.5f, $"a leap at {before}");
            if (enemy.faceSide != side) turns++;
        }
        Assert.True(Hero.resource.hp < hp);
        Assert.InRange(turns, 1, 3);
        Assert.Empty(world.Errors);
    }

    /// <summary>The ways up and down are about as long.</summary>
    [Fact]
    public void Doesnt_turn_on_a_ladder_with_a_hero_who_climbs_to_and_fro_on_another_one()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 100;
        EnemyCharState enemy = world.Spawn(2001, new(30.72f, 3.5f));
        HashSet<int> ways = [];
        for (int i = 0; i < 300 && enemy.IsOnLadder(); i++)
        {
            Hero.SetPosition(new(53.76f, i / 60 % 2 == 0 ? 5.3f : 2.3f));
            world.Host.Frame();
            if (enemy.MoveDir.Y != 0) ways.Add(MathF.Sign(enemy.MoveDir.Y));
        }
        Assert.Single(ways);
    }

    /// <summary>Near isn't enough: there they would beat the air, or wait to be shot.</summary>
    [Theory, InlineData(2003), InlineData(2004), InlineData(2103), InlineData(3001), InlineData(3007)]
    public void Climbs_after_a_hero_who_hangs_on_a_ladder_until_he_can_hit_him(int character)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        const float Ladder = 30.72f;
        int hurt = 0;
        MessageCenter.Register(MessageConst.PlayerTakeDamage, _ => hurt++);
        for (float height = 2.4f; height < 5.1f; height += 0.5f)
        {
            Hero.SetPosition(new(Ladder, height - 0.1f));
            world.Push(0, 1, 0.03f);
            Hero.OnEndMove();
            Assert.True(Hero.IsOnLadder());
            EnemyCharState enemy = world.Spawn(character, new(Ladder + 5, 0), 50);
            hurt = 0;
            world.Host.RunUntil(() => hurt > 0, 15);
            enemy.Kill();
            Hero.RestProp(1);
            world.Host.Run(1);
        }
        Assert.Empty(world.Errors);
    }

    /// <summary>He stopped on the ladder, four metres below him, and beat the air.</summary>
    [Fact]
    public void Climbs_up_to_a_hero_who_stands_above_a_ladder_before_he_strikes()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(31, 7.04f));
        EnemyCharState enemy = world.Spawn(3007, new(30.72f, 0), 50);
        int hp = Hero.resource.hp;
        world.Host.RunUntil(() =>
        {
            Assert.False(enemy.mainSkill.isFire && !enemy.mainSkill.ReachesHeightOf(Hero), $"he strikes {Hero.GetPosition().Y - enemy.GetPosition().Y} below him");
            return Hero.resource.hp < hp;
        }, 20);
        Assert.Empty(world.Errors);
    }

    /// <summary>Else nobody sees the hero for all those who stand in him.</summary>
    [Fact]
    public void Strikes_at_arms_length_and_not_from_the_place_of_another()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(34, 0));
        Hero.immuneTime = 100;
        List<EnemyCharState> crowd = [];
        for (int i = 0; i < 3; i++) crowd.Add(world.Spawn(2001, new(38, 0)));
        world.Host.Run(6);
        float[] places = [.. crowd.Select(static enemy => enemy.GetPosition().X).Order()];
        Assert.True(places[0] > 35.3f && places[^1] < 36.5f, string.Join(" ", places));
        Assert.True(places[1] - places[0] > 0.15f && places[2] - places[1] > 0.15f, string.Join(" ", places));
        Hero.immuneTime = 0;
        Assert.Empty(world.Errors);
    }

    /// <summary>The great ones, too: they would stand beside the hero from one frame to the next.</summary>
    [Theory, InlineData(2001), InlineData(2102), InlineData(2103)]
    public void Climbs_out_of_the_floor_and_can_be_hit_from_then_on(int character)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        WaveTemplate.Data wave = new() { HpDelta = 1, SpeedF = 1, Wave = 3 };
        EnemyCharState Come(bool skipBorn) =>
            (EnemyCharState)BattleWorld.Battle.units.AddChar(Character.Get(character)!,
                new() { wave = wave, bornId = Constants.PLAYER_BORN_ID, areaIndex = 9, skipBorn = skipBorn })!;
        EnemyCharState climber = Come(false);
        world.Host.Run(0.5f);
        Assert.True(climber.IsAtkIgnore());
        EnemyCharState hasty = Come(true);
        world.Host.Run(0.1f);
        Assert.False(hasty.IsAtkIgnore());
        world.Host.RunUntil(() => !climber.IsAtkIgnore(), 1.5);
        Assert.Empty(world.Errors);
    }

    /// <summary>As soon as it is open he comes.</summary>
    [Fact]
    public void Waits_before_a_locked_door_and_does_not_run_on_the_spot()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        MapBlockDoor door = DoorOf(4);
        float place = door.Owner.Position.X;
        MapObj.Instance.roadDirTileMap.Bar(door.Owner.Position, true);
        Hero.SetPosition(new(place - 4, 0));
        EnemyCharState enemy = world.Spawn(2001, new(place + 5, 0));
        world.Host.Run(4);
        for (int i = 0; i < 90; i++)
        {
            world.Host.Frame();
            Assert.Equal("idle", enemy.spineAnim!.Current(0)!.AnimationName);
        }
        door.UnlockFinish();
        door.DoorState.ModResource(new(-1_000_000, 0));
        world.Host.RunUntil(() => enemy.GetPosition().X < place, 3);
        Assert.Equal(enemy.runAnimName, enemy.spineAnim!.Current(0)!.AnimationName);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Spit_slows_the_hero()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(33, 0));
        float speed = Hero.RealSpeed;
        world.Spawn(2003, new(37, 0));
        world.Host.RunUntil(() => Hero.RealSpeed < speed, 5);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Gets_off_a_ladder_before_he_waits_for_his_next_blow()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(33, 0));
        EnemyCharState enemy = world.Spawn(2003, new(30.72f, 0.7f));
        world.Host.RunUntil(() => !enemy.IsOnLadder(), 5);
        Assert.Empty(world.Errors);
    }

    /// <summary>He would fight with his feet in the floor.</summary>
    [Theory, InlineData(2001), InlineData(2101)]
    public void Climbs_to_the_end_of_a_ladder_before_he_fights_up_there(int character)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 100;
        const float Ladder = 30.72f, Floor = 7.04f;
        Hero.SetPosition(new(Ladder + 0.6f, Floor));
        EnemyCharState enemy = world.Spawn(character, new(Ladder, 3));
        world.Host.Run(6);
        Assert.Equal(Floor, enemy.GetPosition().Y, 0.03f);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void A_bomber_goes_off_at_a_shut_door()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(39.8f, 0));
        foreach (MapBlock block in MapObj.Instance.blockList) block.UnlockFinish();
        int full = DoorOf(1).DoorState.resource.hp;
        EnemyCharState bomber = world.Spawn(2006, new(43.6f, 0));
        world.Host.RunUntil(() => bomber.dead, 4);
        world.Host.Run(1);
        Assert.InRange(DoorOf(1).DoorState.resource.hp, 0, full - 1);
        Assert.Empty(world.Errors);
    }

    /// <summary>The hero is near, but the way to him leads all round the house, or there is none.</summary>
    [Fact]
    public void A_bomber_doesnt_start_his_last_run_behind_a_locked_door()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        float door = DoorOf(4).Owner.Position.X;
        MapObj.Instance.roadDirTileMap.Bar(new(door, 0), true);
        Hero.SetPosition(new(door - 1.7f, 0));
        EnemyCharState bomber = world.Spawn(2006, new(door + 1.7f, 0));
        for (int i = 0; i < 120; i++)
        {
            world.Host.Frame();
            Assert.NotEqual("sprint", bomber.spineAnim!.Current(0)!.AnimationName);
        }
        Hero.SetPosition(bomber.GetPosition() + new Vector2(2, 0));
        world.Host.RunUntil(() => bomber.spineAnim!.Current(0)!.AnimationName == "sprint", 2);
    }

    /// <summary>The hero was in his reach when he decided, and isn't any more.</summary>
    [Fact]
    public void Stands_until_his_skill_begins()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(24, 0));
        EnemyCharState thrower = world.Spawn(2102, new(43.6f, 0));
        world.Host.RunUntil(() => thrower.spineAnim!.Current(0)!.AnimationName == thrower.runAnimName, 3);
        thrower.StartAttack(thrower.skills[2]);
        world.Host.Frame();
        Assert.Equal("idle", thrower.spineAnim!.Current(0)!.AnimationName);
    }

    /// <summary>A slowed one had more room for health than his bar knew.</summary>
    [Fact]
    public void Has_the_health_of_his_own_wave_when_later_ones_get_stronger()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        EnemyCharState enemy = world.Spawn(2001, new(38, 0));
        int full = enemy.chaProp.hp;
        enemy.wave.ExtraHpDelta = 0.5f;
        enemy.ReCalcProperty();
        Assert.Equal(full, enemy.chaProp.hp);
    }

    /// <summary>They tell him where to look.</summary>
    [Theory]
    [InlineData(-1.5f, false)]
    [InlineData(1.5f, false)]
    [InlineData(-1.5f, true)]
    public void Claws_come_from_the_side_of_a_blast(float side, bool drives)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        if (drives) MapObj.AddVehicle(1, Hero.GetPosition()).GetIn(Hero);
        EnemyCharState bomber = world.Spawn(2006, Hero.GetPosition() + new Vector2(side, 0));
        bomber.Kill();
        HurtSign sign = Hero.charObj!.hurtSign!;
        world.Host.RunUntil(() => sign.goClaws.IsActive, 1);
        Assert.Equal(MathF.Sign(side), MathF.Sign(sign.goClaws.LocalPosition.X));
        Assert.Equal(!drives, sign.txtLost.Owner.IsActive);
        Assert.Empty(world.Errors);
    }

    /// <summary>It would throw him through it.</summary>
    [Fact]
    public void No_door_shuts_on_a_boss()
    {
        using UnitWorld world = new();
        MapBlockDoor door = DoorOf(1);
        door.UnlockFinish();
        Hero.SetPosition(door.Owner.Position);
        world.Host.RunUntil(() => door.IsOpen, 2);
        EnemyCharState boss = world.Spawn(3006, door.Owner.Position);
        UnitWorld.Disarm(boss);
        Hero.SetPosition(new(24, 0));
        for (int i = 0; i < 30; i++)
        {
            boss.SetPosition(door.Owner.Position);
            world.Host.Frame();
            Assert.True(door.IsOpen);
        }
        boss.OnRelease();
        world.Host.RunUntil(() => !door.IsOpen, 2);
    }

    /// <summary>The hero is too far away for a last run.</summary>
    [Fact]
    public void A_bomber_stands_still_between_two_blows_at_a_shut_door()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(24, 0));
        foreach (MapBlock block in MapObj.Instance.blockList) block.UnlockFinish();
        EnemyCharState bomber = world.Spawn(2006, new(43.6f, 0));
        Hero.SetPosition(new(34, 0));
        int blows = 0, hp = DoorOf(1).DoorState.resource.hp;
        for (int i = 0; i < 60 * 10; i++)
        {
            world.Host.Frame();
            if (DoorOf(1).DoorState.resource.hp < hp) blows++;
            hp = DoorOf(1).DoorState.resource.hp;
            if (blows > 0) Assert.NotEqual(bomber.runAnimName, bomber.spineAnim!.Current(0)!.AnimationName);
        }
        Assert.InRange(blows, 3, 10);
        Assert.Empty(world.Errors);
    }

    /// <summary>The blow's end would stop him on his last run.</summary>
    [Fact]
    public void A_bomber_ends_his_blow_before_his_last_run()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(24, 0));
        foreach (MapBlock block in MapObj.Instance.blockList) block.UnlockFinish();
        EnemyCharState bomber = world.Spawn(2006, new(43.6f, 0));
        Hero.SetPosition(new(34, 0));
        world.Host.RunUntil(() => bomber.mainSkill.isFire, 10);
        Hero.SetPosition(new(39.8f, 0));
        world.Host.RunUntil(() => bomber.dead, 6);
        Assert.Empty(world.Errors);
    }

    /// <summary>Else he would stand there for good, also when the hero comes back.</summary>
    [Fact]
    public void A_bomber_on_his_last_run_goes_off_though_the_hero_has_left_through_a_gate()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(40, 0));
        EnemyCharState bomber = world.Spawn(2006, new(33, 0));
        world.Host.RunUntil(() => bomber.spineAnim!.Current(0)?.AnimationName == "sprint", 10);
        BattleWorld.Battle.units.SetActiveAreaIndex(0);
        world.Host.RunUntil(() => bomber.dead, 5);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Slides_down_a_rope_and_never_shows_on_the_floor_above()
    {
        using BattleWorld world = new(chapter: 2);
        BattleWorld.Battle.units.SetActiveAreaIndex(9);
        const int Rope = 56;
        MapBorn rope = MapObj.Instance.GetBorn(Rope)!;
        CharState.InitArg arg = new() { wave = new() { HpDelta = 1, SpeedF = 1 }, bornId = Rope, areaIndex = 9 };
        EnemyCharState enemy = (EnemyCharState)BattleWorld.Battle.units.AddChar(Character.Get(2001)!, arg)!;
        world.Host.RunUntil(() =>
        {
            Assert.InRange(enemy.GetPosition().Y, 0, rope.GetStartPos().Y - 1);
            return enemy.curState != EUnitState.Born;
        }, 3);
        Assert.Equal(EBornType.Rope, rope.type);
        Assert.True(enemy.IsOnFloor());
        Assert.Empty(world.Errors);
    }

    /// <summary>In the air as on the floor.</summary>
    [Theory]
    [InlineData(EBornType.Rope, 2001)]
    [InlineData(EBornType.Paradrop, 2001)]
    [InlineData(EBornType.Range, 2005)]
    public void Thaws_on_his_way_into_the_map_and_arrives(EBornType way, int kind)
    {
        using BattleWorld world = new(chapter: 2);
        BattleWorld.Battle.units.SetActiveAreaIndex(9);
        Hero.immuneTime = 1000;
        UnitWorld.Disarm(Hero);
        List<MapBorn> places = [];
        foreach (SceneObject root in MapObj.Instance.Owner.Scene!.Roots) root.GetAllBelow(places);
        int born = places.First(place => place.type == way).id;
        CharState.InitArg arg = new() { wave = new() { HpDelta = 100, SpeedF = 1 }, bornId = born, areaIndex = 9 };
        EnemyCharState enemy = (EnemyCharState)BattleWorld.Battle.units.AddChar(Character.Get(kind)!, arg)!;
        world.Host.Run(0.2);
        BuffTemplate.Data frozen = BuffTemplate.Get(21)!;
        enemy.AddBuff(Hero, Hero.skills[0], frozen);
        Assert.Equal((EUnitState.Born, false), (enemy.curState, enemy.controlState.canUseSkill));
        world.Host.Run(frozen.Time - 0.2);
        Assert.Equal(EUnitState.Born, enemy.curState);
        world.Host.RunUntil(() => enemy.curState != EUnitState.Born, 8);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void A_bat_frozen_before_her_dive_does_not_turn_in_the_ice_and_dives_afterwards()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        EnemyCharState bat = world.Spawn(2005, Hero.GetPosition() + new Vector2(3, 3));
        string Shown() => bat.spineAnim!.Current(0)!.AnimationName;
        world.Host.RunUntil(() => Shown() == "store", 10);
        world.Host.Run(0.2);
        BuffTemplate.Data frozen = BuffTemplate.Get(21)!;
        bat.AddBuff(Hero, Hero.skills[0], frozen);
        world.Host.Run(frozen.Time - 0.2);
        Assert.Equal(("store", 0), (Shown(), bat.spineAnim!.Owner.LocalAngle));
        world.Host.RunUntil(() => Shown() == "atk", 1);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void A_bat_frozen_in_her_dive_bites_nobody_who_walks_into_her()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        EnemyCharState bat = world.Spawn(2005, Hero.GetPosition() + new Vector2(3, 3));
        world.Host.RunUntil(() => bat.spineAnim!.Current(0)!.AnimationName == "atk", 10);
        world.Host.Run(0.2);
        bat.AddBuff(Hero, Hero.skills[0], BuffTemplate.Get(21)!);
        Hero.SetPosition(Hero.GetPosition() with { X = bat.GetPosition().X });
        world.Host.Run(1);
        Assert.Equal(Hero.chaProp.hp, Hero.resource.hp);
        Assert.Empty(world.Errors);
    }

    /// <summary>She ends on his chest.</summary>
    [Fact]
    public void A_bat_bites_in_front_of_the_hero_and_flies_behind_him()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        EnemyCharState bat = world.Spawn(2005, Hero.GetPosition() + new Vector2(3, 3));
        bool IsInFront() => bat.prefab.Parent!.Get<SortingGroup>()!.Order > BattleRoot.GetSortingOrder(Hero.layer);
        Assert.False(IsInFront());
        world.Host.RunUntil(() => Hero.charObj!.hurtSign!.goClaws.IsActive, 10);
        Assert.True(IsInFront());
        world.Host.RunUntil(() => !IsInFront(), 2);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void A_bat_who_has_missed_flies_back_without_a_bite()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        EnemyCharState bat = world.Spawn(2005, Hero.GetPosition() + new Vector2(3, 3));
        world.Host.RunUntil(() => bat.spineAnim!.Current(0)!.AnimationName == "atk", 10);
        Hero.SetPosition(Hero.GetPosition() + new Vector2(4, 0));
        world.Host.RunUntil(() => bat.curState != EUnitState.Attack, 2);
        Hero.SetPosition(Hero.GetPosition() with { X = bat.GetPosition().X });
        world.Host.Run(1);
        Assert.Equal(Hero.chaProp.hp, Hero.resource.hp);
        Assert.Empty(world.Errors);
    }

    /// <summary>However many come: in one column each would hang in the sail of the next.</summary>
    [Fact]
    public void Each_parachute_has_air_of_its_own()
    {
        const float SailWidth = 4, ManAndSail = 5;
        using BattleWorld world = new(chapter: 6);
        BattleWorld.Battle.units.SetActiveAreaIndex(9);
        Hero.immuneTime = 1000;
        UnitWorld.Disarm(Hero);
        List<EnemyCharState> all = [];
        float top = MapObj.Instance.GetBorn(61)!.GetPosition().Y;
        for (int i = 0; i < 14; i++)
        {
            all.Add((EnemyCharState)BattleWorld.Battle.units.AddChar(Character.Get(2001)!,
                new() { wave = new() { HpDelta = 100, SpeedF = 1 }, bornId = 61 + i % 2, areaIndex = 9 })!);
            // Who waits hangs above the picture.
            List<Vector2> inTheAir = [.. all.Where(enemy => enemy.curState == EUnitState.Born && enemy.GetPosition().Y < top).Select(static enemy => enemy.GetPosition())];
            Assert.DoesNotContain(inTheAir, one => inTheAir.Any(other => other != one && MathF.Abs(other.X - one.X) < SailWidth && MathF.Abs(other.Y - one.Y) < ManAndSail));
            world.Host.Run(0.5);
        }
        Assert.True(all.Max(static enemy => enemy.GetPosition().X) - all.Min(static enemy => enemy.GetPosition().X) > 12);
        world.Host.RunUntil(() => all.TrueForAll(static enemy => enemy.curState != EUnitState.Born), 10);
        Assert.Empty(world.Errors);
    }

    /// <summary>A vehicle carries a boss as a sail carries others, but it never makes room.</summary>
    [Fact]
    public void Comes_down_by_parachute_over_a_vehicle_too()
    {
        using BattleWorld world = new(chapter: 6);
        BattleWorld.Battle.units.SetActiveAreaIndex(9);
        CharState.InitArg ground = new() { wave = new() { HpDelta = 100, SpeedF = 1 }, bornId = 11, skipBorn = true }, air = new() { wave = ground.wave, bornId = 61 };
        CharState driver = (CharState)BattleWorld.Battle.units.AddChar(Character.Get(3005)!, ground)!,
            enemy = (CharState)BattleWorld.Battle.units.AddChar(Character.Get(2001)!, air)!;
        Assert.True(driver.isInVehicle);
        enemy.SetPosition(driver.GetPosition() + new Vector2(0, 4));
        world.Host.RunUntil(() => enemy.curState != EUnitState.Born, 5);
    }

    [Fact]
    public void Comes_down_by_parachute_on_the_lid_over_a_ladder_too()
    {
        using BattleWorld world = new(chapter: 6);
        BattleWorld.Battle.units.SetActiveAreaIndex(9);
        Hero.immuneTime = 1000;
        UnitWorld.Disarm(Hero);
        List<MapBorn> places = [];
        List<Collider> floors = [];
        foreach (SceneObject root in MapObj.Instance.Owner.Scene!.Roots)
        {
            root.GetAllBelow(places);
            root.GetAllBelow(floors);
        }
        Collider lid = floors.Where(static floor => floor.Owner.Layer == Layers.Number(Constants.LAYER_GROUND_HOLE)).MaxBy(static floor => floor.Bounds.Max.Y)!;
        CharState.InitArg arg = new() { wave = new() { HpDelta = 100, SpeedF = 1 }, bornId = places.First(static place => place.type == EBornType.Paradrop).id, areaIndex = 9 };
        EnemyCharState enemy = (EnemyCharState)BattleWorld.Battle.units.AddChar(Character.Get(2001)!, arg)!;
        world.Host.Run(0.1);
        // It doesn't sway over somebody who hangs there without a motion.
        BattleWorld.Battle.Pause();
        Assert.Equal(0, enemy.prefab.FindBelow("Parachute")!.GetBelow<Animator>()!.Speed);
        BattleWorld.Battle.Resume();
        enemy.SetPosition(new((lid.Bounds.Min.X + lid.Bounds.Max.X) / 2, lid.Bounds.Max.Y + 0.6f));
        world.Host.RunUntil(() => enemy.curState != EUnitState.Born, 3);
        Assert.Equal(lid.Bounds.Max.Y, enemy.GetPosition().Y, 0.1f);
        SpriteRenderer sail = Assert.Single(BattleRoot.GetLayer(enemy.layer).Children, static thing => thing.Name == "Parachute").GetBelow<SpriteRenderer>()!;
        world.Host.Run(0.25);
        Assert.InRange(sail.Alpha, 0.1f, 0.9f);
        world.Host.Run(0.3);
        Assert.DoesNotContain(BattleRoot.GetLayer(enemy.layer).Children, static thing => thing.Name == "Parachute");
        Assert.Empty(world.Errors);
    }

    /// <summary>The cloud in which he goes comes with the last of him, and not out of the blue.</summary>
    [Fact]
    public void Burns_away_at_an_even_pace()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        EnemyCharState enemy = world.Spawn(2102, new(36, 0));
        enemy.ModResource(new(-100_000_000, 0));
        world.Host.Run((enemy.GetSpineAnimLength("die") + 3) / 2);
        Assert.InRange(enemy.spineAnim!.Material!.GetFloat("_Fade"), 0.5f, 0.6f);
        Assert.Empty(world.Errors);
    }

    [Theory]
    [InlineData(30.72f, 4)]
    [InlineData(36, 2.5f)]
    public void Falls_to_the_floor_when_he_dies_on_a_ladder_or_in_the_air(float x, float y)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        EnemyCharState enemy = world.Spawn(2001, new(x, y));
        enemy.ModResource(new(-100000, 0));
        world.Host.Run(0.6f);
        Assert.Equal(0, enemy.prefab.Position.Y, 0.02f);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Breaks_the_door_that_stands_in_the_way_and_no_other()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(34, 0));
        foreach (MapBlock block in MapObj.Instance.blockList) block.UnlockFinish();
        MapBlockDoor door = DoorOf(1), other = DoorOf(4);
        door.DoorState.ModResource(new(100 - door.DoorState.resource.hp, 0));
        int full = other.DoorState.resource.hp;
        EnemyCharState enemy = world.Spawn(2001, new(45, 0));

        world.Host.RunUntil(() => enemy.target == door.DoorState, 6);
        while (door.DoorState.resource.hp > 0)
        {
            world.Host.Frame();
            Assert.True(enemy.GetPosition().X > door.Owner.Position.X, "he walks through a shut door");
        }
        world.Host.RunUntil(() => enemy.GetPosition().X < door.Owner.Position.X - 1, 6);
        Assert.Equal(full, other.DoorState.resource.hp);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Is_as_tough_as_his_wave_and_counts_for_it_once()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        int plain = world.Spawn(2001, new(50, 0)).chaProp.hp;
        EnemyCharState tough = world.Spawn(2001, new(50, 0), 2.5f);
        Assert.Equal(plain * 2.5f, tough.chaProp.hp, 1f);

        int killed = 0;
        MessageCenter.Register(MessageConst.BattleZombieDead, args => killed += ((EnemyCharState)args[0]).WaveId);
        tough.ModResource(new(-tough.resource.hp, 0));
        tough.ModResource(new(-100, 0));
        Assert.Equal((3, EUnitState.Dead, true), (killed, tough.curState, tough.IsAtkIgnore()));
        Assert.Equal(1, TaskManager.Instance.GetTaskData(ETaskSystem.DailyTask, ETaskType.KillEnemy)?.Count);
        world.Host.RunUntil(() => !BattleWorld.Battle.units.CheckUnit(tough.Id), 6);
        Assert.Empty(world.Errors);
    }

    [Theory, InlineData(2101), InlineData(3001)]
    public void Great_ones_leave_the_silver_of_their_row(int kind)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Int2 range = EnemyDrop.Get(kind)!.SliverRange;
        int before = Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver);
        world.Spawn(kind, Hero.GetPosition() + new Vector2(6, 0)).Kill();
        world.Host.Run(6);
        Assert.InRange(Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver) - before, range.x, range.y);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void The_fifth_of_the_common_ones_leaves_a_card()
    {
        const int Card = 1012;
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        int[] cards = new int[5];
        for (int i = 0; i < cards.Length; i++)
        {
            world.Spawn(2001, Hero.GetPosition() + new Vector2(6, 0)).Kill();
            cards[i] = BattleRoot.GetLayer(EBattleLayer.SearchDrop).Children.Count(static thing => thing.Get<MapSearchDrop>() is { ItemId: Card });
        }
        Assert.Equal([0, 0, 0, 0, 1], cards);
    }

    /// <summary>Whoever dies in the last moment is given back by his own timer and by the end of the battle.</summary>
    [Fact]
    public void Dying_at_the_end_of_a_battle_disturbs_nobody()
    {
        using UnitWorld world = new();
        foreach (int kind in new[] { 2001, 2005, 2006, 2101, 2102, 2103, 3001, 3002, 3003, 3004, 3005, 3006, 3007 })
        {
            world.Spawn(kind, new(37, 0)).ModResource(new(-1000000, 0));
            // Bosses are announced meanwhile.
            BattleWorld.Battle.Resume();
        }
        BattleWorld.Battle.Pause();
        world.Host.Run(3.5);
        BattleWorld.Battle.ExitBattle();
        world.Host.Run(4);
        Assert.Empty(world.Errors);
    }

    static MapBlockDoor DoorOf(int id) => (MapBlockDoor)MapObj.Instance.blockList.Single(block => block.id == id);
}
