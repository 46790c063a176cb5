using ConfigData;
using Engine.Drawing;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

public class HeroTests
{
    const float LadderX = 30.72f, UpperFloor = 7.04f;
    const int Mech = 1;

    static PlayerCharState Hero => BattleWorld.Hero;
    static string Shown => Hero.spineAnim!.Current(0)!.AnimationName;

    [Fact]
    public void A_pick_up_makes_a_Gatling_of_his_gun()
    {
        const int testChapter = 9996;
        using BattleWorld world = new();
        Assert.False(Thing().IsOn);
        BattleWorld.Battle.ExitBattle();
        UIManager.Instance.OpenPanel<UILoadBattlePanel>(new UILoadBattlePanel.OpenData(testChapter));
        world.Host.RunUntil(static () => BattleWorld.Battle.inBattle, 10);
        SceneObject thing = Thing();
        thing.Get<MapDebugGatlin>()!.learnList = [110];
        world.Host.Run(1);
        Assert.False(((MachineGunSkill)Hero.GetSkillObj(100)!).IsGatlin);
        Hero.SetPosition(thing.Position);
        world.Host.Run(1);
        Assert.True(((MachineGunSkill)Hero.GetSkillObj(100)!).IsGatlin);
        Assert.Equal("MachineGunHitWithUpDown", Assert.Single(Hero.GetSkillObj(100)!.effectList).EffectName);
        Assert.False(thing.IsOn);
        Assert.Empty(world.Errors);

        static SceneObject Thing() => MapObj.Instance.Owner.Scene!.Roots.Select(static root => root.GetBelow<MapDebugGatlin>(true)).First(static one => one != null)!.Owner;
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0.7f, 0.7f)]
    [InlineData(-0.4f, 0.8f)]
    public void Climbs_a_ladder_however_the_stick_is_held_and_comes_down_again(float x, float y)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(LadderX, 0));
        float last = 0;
        for (int i = 0; i < 200; i++)
        {
            world.Push(x, y, 1 / 60f);
            Assert.True(Hero.GetPosition().Y >= last, "he slips");
            last = Hero.GetPosition().Y;
        }
        Assert.Equal(UpperFloor, last, 0.002f);

        world.Push(0, 0, 0.1f);
        Hero.SetPosition(new(LadderX, UpperFloor));
        world.Push(x, -y, 3.2f);
        Assert.Equal(0, Hero.GetPosition().Y, 0.002f);
        Hero.OnEndMove();
        Assert.Equal(EUnitState.Idle, Hero.curState);
        Assert.Empty(world.Errors);
    }

    /// <summary>Else an opponent whose way ends there would climb up and down for ever: he takes himself for one who has overshot.</summary>
    [Fact]
    public void Is_off_the_ladder_also_when_a_step_ends_a_hair_above_it()
    {
        const float left = 0.2f, hair = 0.0005f;
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(LadderX, UpperFloor - 2));
        world.Push(0, 1, 1 / 60f);
        Assert.True(Hero.IsClimbing);
        Hero.SetPosition(new(LadderX, UpperFloor - left));
        float frame = (left + hair) / Hero.RealSpeed;
        world.Push(0, 1, frame, frame);
        Assert.Equal((false, UpperFloor), (Hero.IsClimbing, MathF.Round(Hero.GetPosition().Y, 4)));
    }

    [Theory]
    [InlineData(-3.8f, 0, true)]
    [InlineData(3.8f, 0, true)]
    [InlineData(3.8f, 0.7f, false)]
    public void Steps_to_a_ladder_beside_him_unless_he_walks_away_from_it(float beside, float x, bool climbs)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        foreach ((float floor, int way) in new[] { (0, 1), (UpperFloor, -1) })
        {
            Hero.SetPosition(new(LadderX + beside, floor));
            world.Push(x, way, 1.5f);
            Assert.Equal(climbs, MathF.Abs(Hero.GetPosition().Y - floor) > 0.5f);
            world.Push(0, 0, 0.1f);
        }
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Comes_down_with_a_thud_where_there_is_no_floor()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(Hero.GetPosition() + new Vector2(0, 3));
        world.Push(1, 0, 0.1f);
        Assert.False(BattleWorld.IsHeard("land"));
        world.Host.RunUntil(static () => BattleWorld.IsHeard("land"), 3);
        Assert.Equal(0, Hero.GetPosition().Y, 0.1f);
    }

    [Fact]
    public void Keeps_his_feet_on_the_rungs_both_ways_and_holds_on_when_he_stops()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(LadderX, 0));
        world.Push(0, 1, 0.3f);
        foreach (int side in new[] { 1, -1 })
        {
            int steady = 0;
            for (int i = 0; i < 60; i++)
            {
                (float front, float back) = (HeightOf("foot-front"), HeightOf("foot-back"));
                world.Push(0, side, 1 / 60f);
                if (MathF.Min(MathF.Abs(HeightOf("foot-front") - front), MathF.Abs(HeightOf("foot-back") - back)) < 0.02f) steady++;
            }
            Assert.True(steady > 40, $"his feet slide in {60 - steady} of 60 frames");
        }
        Hero.OnEndMove();
        Assert.Equal("climb", Shown);
        world.Push(0, -1, 1);
        Hero.OnEndMove();
        Assert.Equal("idle1", Shown);
    }

    [Fact]
    public void Bends_over_what_he_searches_until_he_has_it_or_walks_on()
    {
        using UnitWorld world = new();
        world.Arrive();
        UnitWorld.Disarm(Hero);
        Hero.OnSkillTriggerEnd(Hero.skills[0]);
        Assert.Equal("reload", Hero.spineAnim!.Current(1)!.AnimationName);
        // The next enemy may be right there.
        Hero.ShowSearchBar(EQuality.Quality2, 0.1f);
        Assert.Equal(("idle1", "reload"), (Shown, Hero.spineAnim.Current(1)!.AnimationName));
        world.Host.Run(1.1);
        Hero.ShowSearchBar(EQuality.Quality2, 0.1f);
        Assert.Equal(("search", ""), (Shown, Hero.spineAnim.Current(1)?.AnimationName ?? ""));
        Hero.HideSearchBar();
        Assert.Equal("idle1", Shown);
        world.Push(1, 0, 0.1f);
        Hero.ShowSearchBar(EQuality.Quality2, 0.1f);
        Assert.Equal("run1", Shown);
        Hero.HideSearchBar();
        Assert.Equal("run1", Shown);
    }

    /// <summary>While he searches it is on his back.</summary>
    [Fact]
    public void Has_the_gun_in_his_hands_at_the_first_shot_after_a_search()
    {
        using UnitWorld world = new();
        world.Arrive();
        List<float> ahead = [];
        MessageCenter.Register(MessageConst.PlayerFireMachineBullet, _ => ahead.Add(Hero.PointAt(Constants.BATTLE_POINT_FIRE2_KEY).X - Hero.GetPosition().X));
        Hero.ShowSearchBar(EQuality.Quality2, 0.1f);
        world.Host.Run(0.5);
        Assert.Equal("search", Shown);
        world.Spawn(2004, Hero.GetPosition() + new Vector2(5, 0), 100);
        world.Host.RunUntil(() => ahead.Count > 0, 3);
        Assert.True(ahead[0] > 1, $"{ahead[0]}");
    }

    /// <summary>He hid the chest, and one saw him fiddle at his belt.</summary>
    [Theory]
    [InlineData(0, EFaceSide.Right, -1)]
    [InlineData(-1, EFaceSide.Right, -1)]
    [InlineData(0.4f, EFaceSide.Left, 1)]
    public void Steps_out_of_what_he_searches_and_loses_no_time(float from, EFaceSide side, int goes)
    {
        const float Chest = 37.4f, Arm = 1.7f;
        using MapWorld world = new();
        world.Arrive();
        UnitWorld.Disarm(Hero);
        Hero.SetFaceSide(side);
        MapSearchPoint chest = MapWorld.Map.searchPointList.OfType<MapSearchPoint>().MinBy(static point => Vector2.Distance(point.Owner.Position, new(Chest, 0)))!;
        world.Stand(chest.Owner.Position + new Vector2(from, 0), chest.GetMaxBarTime() - 0.1);
        Assert.Equal(chest.Owner.Position.X + goes * Arm, Hero.GetPosition().X, 0.02f);
        Assert.Equal(("search", goes < 0 ? EFaceSide.Right : EFaceSide.Left), (Shown, Hero.faceSide));
        Assert.Equal(0, chest.DropCount);
        world.Host.Run(0.2);
        Assert.Equal(1, chest.DropCount);
    }

    /// <summary>One sees him drop in, but he stands there already.</summary>
    [Fact]
    public void Comes_down_into_the_battle_and_from_a_vehicle_without_losing_time()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Vector2 place = Hero.GetPosition();
        SceneObject body = Hero.charObj!.goRoot!;
        world.Host.RunUntil(() => body.Position.Y > place.Y + 1, 5);
        Assert.Equal(("fall", place, false), (Shown, Hero.GetPosition(), Hero.charObj.transShadow!.IsOn));
        world.Push(1, 0, 0.2f);
        Assert.True(Hero.GetPosition().X > place.X + 0.5f);
        world.Push(1, 0, 0.4f);
        Assert.Equal(("run1", Vector2.Zero, true), (Shown, body.LocalPosition, Hero.hpBar!.Owner.IsOn));
        Hero.OnEndMove();

        MapObj.AddVehicle(Mech, Hero.GetPosition()).GetIn(Hero);
        world.Host.Run(0.5);
        float seat = body.Position.Y;
        Hero.GetOutVehicle(false);
        world.Host.Frame();
        Assert.InRange(body.Position.Y, seat - 0.2f, seat);
        Assert.True(Hero.hpBar!.goRoleBar.IsActive);
        world.Host.Run(1);
        Assert.Equal(("idle1", Vector2.Zero, true), (Shown, body.LocalPosition, Hero.charObj.transShadow.IsOn));
    }

    /// <summary>Shown as he falls he would lose the shot that he has begun, and twitch until the next one.</summary>
    [Fact]
    public void Shoots_on_while_he_comes_down_from_a_vehicle_that_a_blow_has_broken()
    {
        using UnitWorld world = new();
        world.Arrive();
        int shots = 0;
        MessageCenter.Register(MessageConst.PlayerFireMachineBullet, _ => shots++);
        VehicleObj mech = MapObj.AddVehicle(Mech, Hero.GetPosition());
        mech.GetIn(Hero);
        world.Spawn(2004, Hero.GetPosition() + new Vector2(5, 0), 100);
        SkillObj gun = Hero.GetSkillObj(100)!;
        world.Host.RunUntil(() => shots > 2, 3);
        gun.TriggerRound();
        Hero.ModResource(new(-mech.GetHp(), 0));
        Assert.Equal((false, "fire"), (Hero.isInVehicle, Shown));
        world.Host.RunUntil(() => gun.round > 10, 3);
        Assert.Equal(gun.round - 1, shots);
    }

    /// <summary>Nothing else moves, so a player who has tapped would take the game for dead.</summary>
    [Fact]
    public void Gets_up_while_the_battle_still_waits_for_him()
    {
        using UnitWorld world = new();
        world.Arrive();
        UnitWorld.Disarm(Hero);
        Hero.ModResource(new(-100000, 0));
        world.Host.Run(3);
        Assert.Equal(0, Hero.charObj!.fade!.Alpha);
        Hero.Revive(true);
        world.Host.RunUntil(static () => Hero.charObj!.fade!.Alpha > 0, 2);
        // Where he has lain it would show beside the cloud.
        Assert.True(HeightOf("head") > Hero.GetPosition().Y + 1, $"{HeightOf("head")}");
        world.Host.Run(0.1);
        Assert.Equal((true, true, "crouch", 1f), (Hero.dead, BattleWorld.Battle.IsPause, Shown, Hero.charObj.fade.Alpha));
        Assert.True(Hero.spineAnim!.Speed > 0);
        world.Host.Run(0.3);
        Assert.False(Hero.dead);
    }

    /// <summary>Bent down already, he slid there.</summary>
    [Fact]
    public void Runs_the_last_steps_to_what_he_searches_and_then_bends_down()
    {
        const float Chest = 37.4f, Arm = 1.7f;
        using MapWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(Chest - 3.2f, 0));
        Hero.SetFaceSide(EFaceSide.Right);
        world.Host.RunUntil(static () => Shown == "run1", 0.5);
        world.Host.RunUntil(static () => Shown == "search", 0.5);
        Assert.Equal(Chest - Arm, Hero.GetPosition().X, 0.02f);
    }

    /// <summary>Whoever turns off too early still arrives.</summary>
    [Fact]
    public void Leaves_a_ladder_at_its_end_when_he_is_pushed_sideways_on_it()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(LadderX, 0));
        world.Push(0, 1, 0.8f);
        world.Push(1, 0, 1.6f);
        Assert.Equal(UpperFloor, Hero.GetPosition().Y, 0.002f);
        Assert.True(Hero.GetPosition().X > LadderX + 1);
    }

    [Fact]
    public void Steps_off_a_ladder_on_which_he_has_hardly_begun()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(new(LadderX, 0));
        world.Push(0, 1, 0.1f);
        Assert.True(Hero.GetPosition().Y > 0.2f);
        world.Push(1, 0, 0.6f);
        Assert.Equal(0, Hero.GetPosition().Y, 0.002f);
        Assert.True(Hero.GetPosition().X > LadderX + 1);
    }

    [Fact]
    public void Doesnt_open_the_room_behind_a_locked_door_by_leaning_against_it_in_slow_frames()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        MapBlock door = MapObj.Instance.GetMapBlock(4)!;
        door.goBlockPlayer.SetActive(true);
        Hero.SetPosition(door.Owner.Position + new Vector2(1.5f, 0));
        world.Push(-1, 0, 3, 0.2f);
        Assert.InRange(Hero.GetPosition().X, door.Owner.Position.X, door.Owner.Position.X + 1);
        Assert.False(MapObj.GetRoom(door.Owner.Position + new Vector2(-2, 2))!.IsUnlock);
    }

    [Theory]
    [InlineData(0, 20)]
    [InlineData(0, 144)]
    [InlineData(Mech, 20)]
    [InlineData(Mech, 144)]
    public void Leans_against_a_locked_door_and_runs_on_when_it_opens(int vehicle, int rate)
    {
        using UnitWorld world = new();
        world.Arrive();
        UnitWorld.Disarm(Hero);
        MapBlock door = MapObj.Instance.GetMapBlock(4)!;
        door.goBlockPlayer.SetActive(true);
        Hero.SetPosition(door.Owner.Position + new Vector2(3, 0));
        if (vehicle != 0) MapObj.AddVehicle(vehicle, Hero.GetPosition()).GetIn(Hero);
        world.Push(-1, 0, 1, 1f / rate);
        for (int i = 0; i < rate; i++)
        {
            Assert.False(IsRunning(), $"he runs on the spot in frame {i}");
            world.Push(-1, 0, 1f / rate, 1f / rate);
        }
        door.goBlockPlayer.SetActive(false);
        world.Push(-1, 0, 0.2f, 1f / rate);
        Assert.True(IsRunning());

        static bool IsRunning() => Hero.curVehicle is { } ride ? ride.animator.State?.Name == "run" : Shown == "run1";
    }

    [Fact]
    public void Comes_down_at_the_same_place_whatever_the_frame_rate()
    {
        List<float> landings = [];
        foreach (int rate in new[] { 30, 60, 144 })
        {
            using UnitWorld world = new();
            UnitWorld.Disarm(Hero);
            Hero.SetPosition(new(34, 5));
            world.Push(1, 0, 0.1f, 1f / rate);
            Hero.OnEndMove();
            Assert.Equal(EUnitState.Move, Hero.curState);
            world.Host.Run(2.5f, 1f / rate);
            Assert.Equal(EUnitState.Idle, Hero.curState);
            Assert.Equal(0, Hero.GetPosition().Y, 0.002f);
            landings.Add(Hero.GetPosition().X);
        }
        Assert.InRange(landings[0], 34.3f, 36);
        Assert.True(landings.Max() - landings.Min() < 0.12f, string.Join(" ", landings));
    }

    /// <summary>In a match others knock him back.</summary>
    [Fact]
    public void Comes_down_as_soon_when_a_blow_meets_him_in_the_air()
    {
        Assert.Equal(Fall(false), Fall(true), 0.1f);

        static float Fall(bool isHit)
        {
            using UnitWorld world = new();
            UnitWorld.Disarm(Hero);
            Hero.SetPosition(new(34, 5));
            if (isHit) Hero.OnRepel(new(33, 6), 4, Vector2.Zero);
            world.Push(1, 0, 0.2f);
            Hero.OnEndMove();
            if (isHit) Hero.OnRepel(Hero.GetPosition() + new Vector2(-1, 1), 4, Vector2.Zero);
            float start = BattleWorld.Battle.data.totalTime;
            world.Host.RunUntil(static () => Hero.GetPosition().Y < 0.1f, 4);
            return BattleWorld.Battle.data.totalTime - start;
        }
    }

    [Fact]
    public void Stops_to_shoot_and_waits_while_he_walks()
    {
        using UnitWorld world = new();
        EnemyCharState enemy = world.Spawn(2101, new(38, 0));
        SkillObj gun = Hero.skills[0];
        world.Host.RunUntil(() => gun.isFire, 3);
        Assert.Equal((EUnitState.Attack, EFaceSide.Right), (Hero.curState, Hero.faceSide));

        int round = gun.round;
        world.Push(-1, 0, 0.3f);
        Hero.AddBuff(enemy, null, BuffTemplate.Get(11)!);
        world.Push(-1, 0, 0.3f);
        Assert.Equal((EUnitState.Move, false), (Hero.curState, gun.isFire));
        Assert.InRange(gun.round, round, round + 1);

        Hero.OnEndMove();
        world.Host.RunUntil(() => gun.isFire, 0.3);
        Assert.Equal(EUnitState.Attack, Hero.curState);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Comes_back_to_life_as_often_as_he_may()
    {
        using UnitWorld world = new();
        Hero.data.ReviveList.Push(0.5f);
        world.Push(1, 0, 0.2f);
        Hero.ModResource(new(-100000, 0));
        Assert.True(Hero.dead && BattleWorld.Battle.IsPause);
        world.Host.RunUntil(() => !Hero.dead, 4);
        Assert.Equal((Hero.chaProp.hp / 2, false), (Hero.resource.hp, BattleWorld.Battle.IsPause));
        Assert.True(Hero.immuneTime > 0);
        Assert.True(Hero.charObj!.reviveShield!.Owner.IsActive);
        Assert.Equal(1, Hero.spineAnim!.Alpha, 0.8f);
        world.Push(-1, 0, 0.5f);
        Assert.Equal(EUnitState.Move, Hero.curState);
        Assert.False(Hero.skills[0].isDestroy);

        Hero.ModResource(new(-100000, 0));
        world.Host.RunUntil(() => BattleWorld.Battle.IsFinish, 4);
        Assert.Empty(world.Errors);
    }

    [Theory]
    [InlineData(7)]
    [InlineData(-7)]
    public void Lies_on_the_floor_with_his_gun_wherever_he_has_aimed(float above)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.UpdateBoneRotation(Hero.GetPosition() + new Vector2(0.5f, above));
        Hero.ModResource(new(-100000, 0));
        world.Host.Run(0.9);
        Assert.InRange(HeightOf("Rifle"), 0, 0.6f);
    }

    /// <summary>They push each other to and fro.</summary>
    [Theory]
    [InlineData(0.2f, false)]
    [InlineData(0.6f, true)]
    public void Turns_to_whom_he_shoots_but_not_to_whoever_stands_in_his_place(float behind, bool turns)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetFaceSide(EFaceSide.Left);
        Hero.UpdateBoneRotation(Hero.PointAt(Constants.BATTLE_POINT_AIM_KEY) + new Vector2(behind, 0));
        Assert.Equal(turns, Hero.faceSide == EFaceSide.Right);
    }

    /// <summary>The gun is so long that it ends behind whoever is that near. He doesn't turn to whoever stands in his place.</summary>
    [Theory, InlineData(-0.3f), InlineData(0.3f), InlineData(1.2f), InlineData(2.2f)]
    public void Shoots_forward_and_hits_at_close_quarters(float away)
    {
        using UnitWorld world = new();
        world.Arrive();
        EnemyCharState foe = world.Spawn(2001, Hero.GetPosition() + new Vector2(away, 0), 100);
        Hero.SetFaceSide(EFaceSide.Right);
        List<float> ahead = [];
        MessageCenter.Register(MessageConst.PlayerFireMachineBullet, _ =>
            ahead.Add(Hero.GetSkillObj(100)!.fireBulletList[^1].tweenData.dir.X * (Hero.faceSide == EFaceSide.Right ? 1 : -1)));
        int hits = 0;
        MessageCenter.Register(MessageConst.BattleLaterCalc, _ => hits++);
        for (int i = 0; i < 60; i++)
        {
            foe.SetPosition(Hero.GetPosition() + new Vector2(away, 0));
            world.Host.Frame();
        }
        Assert.NotEmpty(ahead);
        Assert.All(ahead, static x => Assert.True(x > 0.7f, $"{x}"));
        // One may still fly.
        Assert.True(hits >= ahead.Count - 1, $"{hits} of {ahead.Count} shots hit");
    }

    [Fact]
    public void Hits_who_comes_up_a_ladder_and_keeps_his_gun_above_the_floor()
    {
        using UnitWorld world = new();
        Hero.SetPosition(new(LadderX + 0.8f, UpperFloor));
        EnemyCharState foe = world.Spawn(2004, new(LadderX, 3), 100);
        float lowest = UpperFloor * 2;
        for (int i = 0; i < 120; i++)
        {
            foe.SetPosition(new(LadderX, 3));
            world.Host.Frame();
            lowest = MathF.Min(lowest, Hero.PointAt(Constants.BATTLE_POINT_FIRE2_KEY).Y);
        }
        Assert.InRange(lowest, UpperFloor + 0.2f, UpperFloor + 1.2f);
        Assert.True(foe.resource.hp < foe.chaProp.hp);
    }

    /// <summary>He dies over a chest, or the ship comes meanwhile: the battle stands still, and so would the bar of his search.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Takes_his_hands_off_a_search_that_will_not_go_on(bool dies)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.ShowSearchBar(EQuality.Quality2, 0.5f);
        if (dies) Hero.ModResource(new(-100000, 0));
        else Hero.Cheer();
        Assert.Equal((false, dies ? "die" : "cheer"), (Hero.prefab.FindBelow("SearchLoading")!.IsOn, Shown));
        // He fades with all that surrounds him.
        world.Host.Run(2.1);
        Assert.Equal(dies ? 0 : 1, Hero.charObj!.fade!.Alpha);
    }

    [Fact]
    public void Last_shot_and_last_blow_fade_while_he_falls()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        SceneObject flash = PoolManager.Get(Skill.Get(100)!.AtkEffect!, EPoolType.Battle, noLoop: true)!;
        flash.SetParent(Hero.GetWeaponPointFire()!, false);
        Hero.PlayHitEffect("Assets/Bundles/Prefabs/Battle/Effect/HitClaw.prefab");
        world.Host.Run(0.03);
        Assert.NotEqual(0, Sparks());
        Hero.ModResource(new(-100000, 0));
        world.Host.Run(0.8);
        Assert.True(Hero.dead && BattleWorld.Battle.IsPause);
        Assert.Equal(0, Sparks());

        static int Sparks()
        {
            List<ParticleSystem> all = [];
            Hero.prefab.GetAllBelow(all);
            return all.Sum(static one => one.Count);
        }
    }

    [Fact]
    public void Falls_off_a_ladder_when_he_dies_and_comes_back_where_he_was()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.data.ReviveList.Push(1);
        Hero.SetPosition(new(LadderX, 0));
        world.Push(0, 1, 1);
        float height = Hero.GetPosition().Y;
        SceneObject body = Hero.charObj!.goRoot!;
        Hero.ModResource(new(-100000, 0));
        world.Host.Run(1);
        Assert.True(Hero.dead);
        Assert.Equal(0, body.Position.Y, 0.02f);
        world.Host.RunUntil(() => !Hero.dead, 4);
        world.Host.Run(0.5);
        Assert.Equal((height, height, "climb"), (Hero.GetPosition().Y, body.Position.Y, Shown));
        world.Push(0, 1, 3);
        Assert.Equal(UpperFloor, Hero.GetPosition().Y, 0.002f);
        Assert.Empty(world.Errors);
    }

    [Theory, InlineData(3, -1), InlineData(54.6f, 1)]
    public void Keeps_his_pack_in_the_house_at_the_end_of_a_floor(float start, float way)
    {
        const float Inside = 0.4f;
        using UnitWorld world = new();
        Hero.SetPosition(new(start, 7.04f));
        world.Push(way, 0, 1.5f);
        Assert.Equal(way < 0 ? Inside : 57.6f - Inside, way < 0 ? Hero.Bounds.X : Hero.Bounds.Z, 0.1f);
    }

    [Fact]
    public void Doesnt_lie_in_the_wall_at_which_he_dies()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.data.ReviveList.Push(1);
        const float AtWall = 1.5f;
        Hero.SetPosition(new(AtWall, 0));
        Hero.TurnTo(1f);
        SceneObject body = Hero.charObj!.goRoot!;
        Hero.ModResource(new(-100000, 0));
        world.Host.Run(1);
        Assert.InRange(body.Position.X, AtWall + 2, AtWall + 3);
        world.Host.RunUntil(() => !Hero.dead, 4);
        Assert.Equal(AtWall, body.Position.X, 0.02f);
    }

    [Fact]
    public void His_ring_falls_with_him_when_he_dies_in_the_air()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.SetPosition(Hero.GetPosition() + new Vector2(0, 5));
        world.Push(1, 0, 0.2f);
        Assert.True(Hero.IsFalling);
        Hero.ModResource(new(-100000, 0));
        world.Host.Run(1);
        Assert.Equal(0, Hero.charObj!.transShadow!.Position.Y, 0.02f);
    }

    static float HeightOf(string bone) => Hero.GetPosition().Y + Hero.spineAnim!.Pose![Hero.spineAnim.Data!.FindBone(bone)].Translation.Y;
}
