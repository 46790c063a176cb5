using ConfigData;
using Engine.Drawing;
using Engine.Physics;
using Engine.Skeletons;
using Engine.UI;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

/// <summary>Each boss and the gunner alone with a hero who only stands there: they come, strike and use what is their own.</summary>
public sealed class BossTests
{
    static PlayerCharState Hero => BattleWorld.Hero;

    [Theory]
    [InlineData(2103, 21031)]
    [InlineData(3001, 30011)]
    [InlineData(3002, 30021)]
    [InlineData(3003, 30030)]
    [InlineData(3004, 30041)]
    [InlineData(3005, 30050)]
    [InlineData(3006, 30060)]
    [InlineData(3006, 30061)]
    [InlineData(3007, 30070)]
    public void Uses_his_own_attack_and_hurts(int character, int skill)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        EnemyCharState boss = world.Spawn(character, Hero.GetPosition() + new Vector2(4, 0), 50);
        int hurt = 0, fired = 0;
        MessageCenter.Register(MessageConst.PlayerTakeDamage, args => hurt += (int)args[0]);
        bool wasFiring = false;
        SkillObj own = boss.GetSkillObj(skill)!;
        for (int frame = 0; frame < 40 * 60 && (hurt == 0 || fired < 2); frame++)
        {
            world.Host.Frame(1 / 60f);
            Hero.resource = new(Hero.chaProp.hp, 0);
            bool isFiring = own.isFire || own.fireBulletList.Count > 0;
            if (isFiring && !wasFiring) fired++;
            wasFiring = isFiring;
        }
        Assert.Equal((true, 2), (hurt > 0, fired));
        Assert.Empty(world.Errors);
    }

    /// <summary>He is a third of the screen: turning with each step of the hero, he would flicker.</summary>
    [Theory, InlineData(3001), InlineData(3005), InlineData(3007)]
    public void Looks_to_a_side_for_a_moment_at_least(int character)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        EnemyCharState boss = world.Spawn(character, Hero.GetPosition() + new Vector2(4, 0), 50);
        List<float> turns = [];
        for (int frame = 0; frame < 300; frame++)
        {
            bool isRight = IsRight();
            Hero.SetPosition(new(boss.GetPosition().X + (frame / 6 % 2 == 0 ? 1 : -1), Hero.GetPosition().Y));
            world.Host.Frame(1 / 60f);
            if (IsRight() != isRight) turns.Add(BattleWorld.Battle.data.totalTime);
            Assert.Equal(boss.faceSide == EFaceSide.Right, IsRight());
        }
        Assert.True(turns.Count > 1);
        Assert.All(turns.Zip(turns.Skip(1), static (one, next) => next - one), static gap => Assert.True(gap > 0.39f, $"{gap}"));

        // A driver's car is all that one sees turn.
        bool IsRight() => boss.curVehicle is { } car ? car.transRoot.LocalScale.X < 0 : boss.faceSide == EFaceSide.Right;
    }

    /// <summary>His arm reaches forward only.</summary>
    [Theory, InlineData(3001), InlineData(3006), InlineData(3007)]
    public void Strikes_also_whoever_stands_close_behind_him(int character)
    {
        const int blow = 30010;
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        EnemyCharState boss = world.Spawn(character, Hero.GetPosition() + new Vector2(4, 0), 50);
        boss.SetFaceSide(EFaceSide.Right);
        bool isHit = false;
        MessageCenter.Register(MessageConst.BattleLaterCalc, args => isHit |= ((DamageInfo)args[0]).skill.Data.SkillId == blow);
        world.Host.RunUntil(() =>
        {
            Hero.SetPosition(boss.GetPosition() - new Vector2(0.5f, 0));
            return isHit;
        }, 10);
    }

    /// <summary>Whoever stands below has time to get away from there. His bar may lie over her eye, but not over all of the light around her.</summary>
    [Fact]
    public void Nightcap_shuts_her_eye_in_a_ring_of_light_before_the_first_ring()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        EnemyCharState boss = world.Spawn(3003, Hero.GetPosition() + new Vector2(3, 5), 50);
        world.Host.RunUntil(() => boss.mainSkill.isFire, 10);
        world.Host.Run(0.4);
        Assert.Equal((0, "aim"), (boss.mainSkill.fireBulletList.Count, boss.spineAnim!.Current(0)!.AnimationName));
        Vector4 bar = SpriteRenderer.BoundsOf(Hero.hpBar!.goRoleBar);
        Assert.InRange(bar.Z - bar.X, 1, Light() / 1.3f);
        world.Host.Run(0.2);
        Assert.Equal((true, "skill"), (boss.mainSkill.fireBulletList.Count > 0, boss.spineAnim.Current(0)!.AnimationName));
        Assert.Equal(0, Light());

        // How wide it is.
        float Light()
        {
            SkeletonPose pose = boss.spineAnim!.Pose!;
            int slot = pose.Data.FindSlot("light");
            return pose.GetAttachment(slot) is PictureAttachment light ? (light.Max.X - light.Min.X) * pose[pose.Data.Slots[slot].Bone].M11 : 0;
        }
    }

    /// <summary>Discs and dynamite burst when their animations say so: that must come before their time is over.</summary>
    [Theory]
    [InlineData(2102, 21021, 1.5f)]
    [InlineData(2102, 21022, 1.5f)]
    [InlineData(3005, 30051, 2)]
    public void What_he_throws_goes_off_in_a_fast_battle_too(int character, int skill, float speed)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        BattleWorld.Battle.data.SpeedList.AddRange(Constants.LIFE_SUPREME_BATTLE_SPEEDS);
        for (int i = 1; i < BattleWorld.Battle.data.SpeedList.Count && BattleWorld.Battle.data.Speed != speed; i++) BattleWorld.Battle.ChangeSpeed();
        Assert.Equal(speed, BattleWorld.Battle.data.Speed);
        bool isHit = false;
        MessageCenter.Register(MessageConst.BattleLaterCalc, args => isHit |= ((DamageInfo)args[0]).skill.Data.SkillId == skill);
        world.Spawn(character, Hero.GetPosition() + new Vector2(4, 0), 50);
        world.Host.RunUntil(() => isHit, 30);
    }

    /// <summary>What is out already may land.</summary>
    [Theory]
    [MemberData(nameof(GreatOnes))]
    public void Whoever_is_dead_begins_no_further_attack(int character)
    {
        for (int i = 0, count = 1; i < count; i++)
        {
            using UnitWorld world = new();
            UnitWorld.Disarm(Hero);
            Hero.immuneTime = 10000;
            EnemyCharState boss = world.Spawn(character, Hero.GetPosition() + new Vector2(4, 0), 50);
            count = boss.skills.Count;
            SkillObj skill = boss.skills[i];
            // A blast comes out of what has been thrown.
            if (skill.Data.CheckTrigger.Contains(ECheckTrigger.Prohibit) || !world.Host.TryRunUntil(() => skill.fireBulletList.Count > 0, 20)) continue;
            world.Host.Run(0.15);
            boss.Kill();
            for (int frame = 0; frame < 180; frame++)
            {
                world.Host.Frame();
                Assert.Empty(skill.fireBulletList);
            }
            Assert.Empty(world.Errors);
        }
    }

    public static TheoryData<int> GreatOnes => [2101, 2102, 2103, 3001, 3002, 3003, 3004, 3005, 3006, 3007];

    /// <summary>In a crowd nobody saw him sink down. An elite who falls by the same blow would have made the moment short.</summary>
    [Fact]
    public void The_fight_stands_still_for_his_end_and_he_bursts_meanwhile()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        EnemyCharState elite = world.Spawn(2101, Hero.GetPosition() + new Vector2(3, 0), 50), boss = world.Spawn(3001, Hero.GetPosition() + new Vector2(4, 0), 50);
        elite.Kill();
        boss.Kill();
        SceneObject burst = BattleRoot.GetLayer(BattleRoot.BehindHero).FindBelow("BossFall")!;
        float fallenAt = BattleWorld.Battle.data.totalTime;
        world.Host.Run(0.3);
        Assert.Equal(fallenAt, BattleWorld.Battle.data.totalTime);
        Assert.True(burst.Children.Sum(static child => child.Get<ParticleSystem>()!.Count) > 10);
        world.Host.Run(0.1);
        Assert.True(BattleWorld.Battle.data.totalTime > fallenAt);
        Assert.Empty(world.Errors);
    }

    /// <summary>His birth goes on in a pause.</summary>
    [Theory]
    [InlineData("cards")]
    [InlineData("bag")]
    [InlineData("pause")]
    public void Nightcap_is_presented_when_the_player_has_closed_what_he_looks_at(string screen)
    {
        using UnitWorld world = new();
        UIManager screens = UIManager.Instance;
        CharState.InitArg arg = new() { wave = new() { HpDelta = 1, SpeedF = 1, Wave = 3 }, bornId = Constants.PLAYER_BORN_ID };
        BattleWorld.Battle.units.AddChar(Character.Get(3003)!, arg);
        world.Host.Run(0.2);
        UIPanelBase open = screen switch
        {
            "cards" => screens.OpenPanelSync<UIBattleLearnPanel>(new UIBattleLearnPanel.Data(false, (int)EBattleMoneyId.SkillUpgrade2, fromDebug: false))!,
            "bag" => screens.OpenPanelSync<UIBattleBagPanel>()!,
            _ => screens.OpenPanelSync<UIBattlePausePanel>()!,
        };
        world.Host.Run(2);
        Assert.False(screens.IsPanelOpen<UIBossComingPanel>());
        screens.ClosePanel(open.GetType());
        Assert.Equal((true, true), (screens.IsPanelOpen<UIBossComingPanel>(), BattleWorld.Battle.IsPause));
        world.Host.RunUntil(() => !screens.IsPanelOpen<UIBossComingPanel>(), 5);
        Assert.False(BattleWorld.Battle.IsPause);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Nightcap_is_presented_when_the_hero_stands_again()
    {
        using UnitWorld world = new();
        Hero.data.ReviveList.Push(0.5f);
        BattleWorld.Battle.units.AddChar(Character.Get(3003)!, new() { wave = new() { HpDelta = 1, SpeedF = 1, Wave = 3 }, bornId = Constants.PLAYER_BORN_ID });
        world.Host.Run(0.2);
        Hero.ModResource(new(-100000, 0));
        world.Host.RunUntil(static () => !Hero.dead || IsPresented(), 5);
        Assert.Equal((false, true, true), (Hero.dead, IsPresented(), BattleWorld.Battle.IsPause));
        world.Host.RunUntil(static () => !IsPresented(), 5);
        Assert.False(BattleWorld.Battle.IsPause);

        static bool IsPresented() => UIManager.Instance.IsPanelOpen<UIBossComingPanel>();
    }

    /// <summary>Twice at most when he is weak, and never while he is well.</summary>
    [Theory]
    [InlineData(0.6f, "-----")]
    [InlineData(0.4f, "++-++")]
    public void Kneecap_leaps_only_so_often_in_a_row(float health, string leaps)
    {
        using UnitWorld world = new();
        Skill.Get(30070)!.Param = ["""{"extDatas":[{"hp":0.5,"ratio":1,"maxNum":2}]}"""];
        (EnemyCharState boss, SkillObj leap) = LetKneecapLeap(world, Hero.GetPosition());
        boss.resource = new((int)(boss.chaProp.hp * health), 0);
        Assert.Equal(leaps, string.Concat(leaps.Select(_ =>
        {
            leap.OnTriggerEnd();
            return leap.IsCdFinish ? '+' : '-';
        })));
    }

    [Fact]
    public void Mooncaps_moons_fade_with_him()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        EnemyCharState boss = world.Spawn(3004, Hero.GetPosition() + new Vector2(4, 0), 50);
        SkillObj circling = boss.GetSkillObj(30041)!;
        world.Host.RunUntil(() => circling.fireBulletList.Count > 0, 40);
        SceneObject[] moons = [.. circling.fireBulletList.Select(static moon => moon.prefab!)];
        boss.Kill();
        int hits = 0;
        MessageCenter.Register(MessageConst.BattleLaterCalc, _ => hits++);
        // First the fight stands still.
        float fallenAt = BattleWorld.Battle.data.totalTime;
        world.Host.RunUntil(() => BattleWorld.Battle.data.totalTime > fallenAt, 1);
        world.Host.Run(0.1);
        Assert.All(moons, static moon => Assert.InRange(moon.Get<CanvasGroup>()!.Alpha, 0.1f, 0.7f));
        world.Host.Run(0.25);
        Assert.DoesNotContain(moons, static moon => moon.IsActive);
        Assert.Equal(0, hits);
        Assert.Empty(world.Errors);
    }

    /// <summary>A cloud five men wide was gone from one frame to the next.</summary>
    [Fact]
    public void Ramcaps_dust_settles_after_his_charge()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        SkillObj charge = world.Spawn(3002, Hero.GetPosition() + new Vector2(4, 0), 50).GetSkillObj(30021)!;
        world.Host.RunUntil(() => charge.fireBulletList.Count > 0, 40);
        SceneObject dust = charge.fireBulletList[0].prefab!;
        world.Host.RunUntil(() => charge.fireBulletList.Count == 0, 10);
        world.Host.Run(0.1);
        Assert.True(dust.IsActive);
        Assert.InRange(dust.Get<CanvasGroup>()!.Alpha, 0.1f, 0.9f);
        world.Host.Run(0.3);
        Assert.False(dust.IsActive);
        Assert.Empty(world.Errors);
    }

    /// <summary>He hung behind his own bar for more than a second.</summary>
    [Fact]
    public void While_Kneecap_is_in_the_air_only_his_ring_shows()
    {
        const float body = 5;
        using UnitWorld world = new();
        (EnemyCharState boss, SkillObj leap) = LetKneecapLeap(world, Hero.GetPosition());
        boss.resource = boss.resource with { hp = boss.chaProp.hp / 2 };
        boss.hpBar!.Refresh(boss);
        Assert.True(boss.hpBar.goRoleBar.IsActive);
        world.Host.Run(1);
        float top = BattleWorld.Battle.sceneCamera.ViewportToWorld(Vector2.One).Y, head = boss.PointAt(Constants.BATTLE_POINT_FIRE_KEY).Y;
        Assert.True(head - body > top, $"His head is at {head}, and one sees up to {top}.");
        Assert.False(boss.hpBar.goRoleBar.IsActive);
        world.Host.RunUntil(() => !leap.isFire, 5);
        Assert.True(boss.hpBar.goRoleBar.IsActive);
        Assert.Empty(world.Errors);
    }

    /// <summary>Who sees the ring may flee up a ladder. The boss came down beside him and stood there in the air.</summary>
    [Fact]
    public void Kneecap_comes_down_on_a_floor_though_the_hero_climbs()
    {
        Vector2 ladder = new(30.72f, 0);
        using UnitWorld world = new();
        (EnemyCharState boss, SkillObj leap) = LetKneecapLeap(world, ladder);
        world.Push(0, 1, 0.9f);
        Assert.True(Hero.IsClimbing);
        world.Host.RunUntil(() => !leap.isFire, 5);
        Assert.InRange(Vector2.Distance(ladder, boss.GetPosition()), 0, 0.1f);
        Assert.Empty(world.Errors);
    }

    /// <summary>The ring trembled under a running hero: it stood still in every sixth frame, and went twice as far in the next.</summary>
    [Fact]
    public void Kneecaps_ring_goes_along_with_a_running_hero()
    {
        using UnitWorld world = new();
        (EnemyCharState boss, _) = LetKneecapLeap(world, Hero.GetPosition());
        world.Push(1, 0, 1);
        for (int i = 0; i < 20; i++)
        {
            float hero = Hero.GetPosition().X, ring = boss.GetPosition().X;
            world.Push(1, 0, 0.01f);
            Assert.Equal(Hero.GetPosition().X - hero, boss.GetPosition().X - ring, 0.01f);
        }
        Assert.Empty(world.Errors);
    }

    /// <summary>Fifteen balls, and two gaps in which one can stand.</summary>
    [Fact]
    public void Ironcaps_rain_leaves_two_gaps()
    {
        const float ball = 1.8f, gap = 1.5f;
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        SkillObj rain = world.Spawn(3001, Hero.GetPosition() + new Vector2(4, 0), 50).GetSkillObj(30011)!;
        SortedSet<float> places = [];
        world.Host.RunUntil(() =>
        {
            foreach (BulletState one in rain.fireBulletList) places.Add(MathF.Round(one.GetPosition().X, 1));
            return places.Count == 15;
        }, 40);
        Assert.Equal(14 * ball + 2 * gap, places.Max - places.Min, 0.2f);
    }

    /// <summary>Beside the house's outer wall, and at a hero who falls, they burst in the air.</summary>
    [Theory]
    [InlineData(3001, 30011, 2.5f, 7.04f)]
    [InlineData(2102, 21021, 0.8f, 7.04f)]
    [InlineData(3005, 30051, 10, 3)]
    public void What_he_throws_comes_down_on_a_floor(int character, int skill, float x, float y)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        Hero.SetPosition(new(x, y));
        Assert.True(MapObj.FindGround(new(x, y), out Vector2 floor));
        SkillObj own = world.Spawn(character, floor + new Vector2(4, 0), 50).GetSkillObj(skill)!;
        HashSet<BulletState> thrown = [];
        world.Host.RunUntil(() =>
        {
            Hero.SetPosition(new(x, y));
            foreach (BulletState one in own.fireBulletList)
                if (thrown.Add(one) && MapObj.FindGround(one.GetPosition(), out Vector2 ground)) Assert.InRange(one.GetPosition().Y - ground.Y, 0, 0.5f);
            return thrown.Count > 0 && own.fireBulletList.Count == 0;
        }, 40);
        Assert.Empty(world.Errors);
    }

    [Theory]
    [InlineData(2102, 21022)]
    [InlineData(3005, 30051)]
    public void A_ladder_is_no_shelter_from_what_he_throws(int character, int skill)
    {
        Vector2 rung = new(30.72f, 3.5f);
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        world.Spawn(character, rung with { X = 26, Y = 0 }, 50);
        bool isHit = false;
        MessageCenter.Register(MessageConst.BattleLaterCalc, args => isHit |= ((DamageInfo)args[0]).skill.Data.SkillId == skill);
        world.Host.RunUntil(() =>
        {
            Hero.SetPosition(rung);
            Hero.resource = new(Hero.chaProp.hp, 0);
            return isHit;
        }, 40);
        Assert.Empty(world.Errors);
    }

    [Theory]
    [InlineData(3002, 30021)]
    [InlineData(3006, 30060)]
    [InlineData(3007, 30070)]
    public void Ends_his_attack_and_stays_when_the_hero_leaves_by_a_gate(int character, int skill)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        EnemyCharState boss = world.Spawn(character, Hero.GetPosition() + new Vector2(4, 0), 50);
        SkillObj own = boss.GetSkillObj(skill)!;
        world.Host.RunUntil(() => own.isFire, 40);
        Vector2 far = Hero.GetPosition() - new Vector2(60, 0);
        BattleWorld.Battle.units.SetActiveAreaIndex(boss.areaIndex + 1);
        Hero.SetPosition(far);
        world.Host.RunUntil(() => !own.isFire, 10);
        Assert.True(Vector2.Distance(far, boss.GetPosition()) > 20);
        BattleWorld.Battle.units.SetActiveAreaIndex(boss.areaIndex);
        Assert.False(boss.IsAtkIgnore());
    }

    [Theory]
    [InlineData(3002, 30021)]
    [InlineData(3006, 30060)]
    public void Turns_round_at_a_wall_however_slowly_the_frames_come(int character, int skill)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        Engine.Paths.RoadMap roads = Hero.roadDirTileMap;
        Engine.Paths.Cell last = Hero.GetFeetTile().pos;
        while (roads.TileAt(last with { X = last.X + 1 }) != null) last = last with { X = last.X + 1 };
        Vector2 end = new(roads.CenterOf(last).X, Hero.GetPosition().Y);
        Hero.SetPosition(end - new Vector2(1, 0));
        EnemyCharState boss = world.Spawn(character, end - new Vector2(4, 0), 50);
        SkillObj own = boss.GetSkillObj(skill)!;
        BattleWorld.Battle.ChangeSpeed();
        int fired = 0;
        for (int frame = 0; frame < 600 && fired < 60; frame++)
        {
            world.Host.Frame(0.1f);
            if (own.isFire) fired++;
            Assert.True(boss.GetPosition().X < end.X + roads.CellSize / 4, $"he is {boss.GetPosition().X - end.X} beyond the last place of his floor");
        }
        Assert.True(fired > 20);
        Assert.Empty(world.Errors);
    }

    /// <summary>His row says how far. He goes the rest of his way back when a locked door bars it.</summary>
    [Fact]
    public void Bellcap_dashes_three_times_and_turns_round_at_a_locked_door()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        float door = MapObj.Instance.blockList.OfType<MapBlockDoor>()
            .Where(static door => door.Owner.Position.Y == 0 && door.Owner.Position.X < Hero.GetPosition().X).Max(static door => door.Owner.Position.X);
        EnemyCharState boss = world.Spawn(3006, Hero.GetPosition() + new Vector2(3, 0), 50);
        SkillObj combo = boss.GetSkillObj(30060)!;
        world.Host.RunUntil(() => combo.isFire, 40);
        List<float> dashes = [];
        float last = boss.GetPosition().X, nearest = float.MaxValue;
        for (int still = 9; combo.isFire; still++)
        {
            world.Host.Frame();
            float now = boss.GetPosition().X;
            if (now == last) continue;
            // Turning takes him a moment, the pause between two dashes much longer.
            if (still > 5) dashes.Add(0);
            dashes[^1] += MathF.Abs(now - last);
            nearest = MathF.Min(nearest, now - door);
            (last, still) = (now, 0);
        }
        Assert.Equal([4, 4, 6], dashes.Select(static way => MathF.Round(way)));
        Assert.InRange(nearest, 0.5f, 2);
        Assert.Equal(EFaceSide.Right, boss.faceSide);
        Assert.Empty(world.Errors);
    }

    /// <summary>The driver of a mech sits high up.</summary>
    [Theory, InlineData(1), InlineData(2)]
    public void Madcaps_dynamite_hurts_drivers_too(int vehicle)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        VehicleObj ride = MapObj.AddVehicle(vehicle, Hero.GetPosition());
        ride.GetIn(Hero);
        world.Spawn(3005, Hero.GetPosition() + new Vector2(4, 0), 50);
        world.Host.RunUntil(() => ride.GetHp() < ride.GetMaxHp(), 20);
    }

    /// <summary>
    /// He stands where the hero does, and behind him: nobody saw whom he shot at. The next one with his body has a car again, and fits into it.
    /// </summary>
    [Fact]
    public void Madcap_towers_over_the_hero_once_his_car_is_gone()
    {
        // The corners of his cap's picture are empty.
        const float ceiling = 6.4f, corner = 0.3f;
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        float floor = Hero.GetPosition().Y, least = Top(Hero) + 2;
        EnemyCharState boss = world.Spawn(3005, Hero.GetPosition(), 50);
        UnitWorld.Disarm(boss);
        SceneObject body = boss.prefab;
        float inCar = Top(boss);
        boss.ModResource(new(-boss.curVehicle!.GetHp(), 0));
        float girth = GirthOf(boss);
        world.Host.Run(0.1);
        BattleWorld.Battle.Pause();
        float half = GirthOf(boss);
        world.Host.Run(1);
        Assert.Equal(half, GirthOf(boss));
        BattleWorld.Battle.Resume();
        world.Host.Run(1);
        Assert.InRange(half, girth * 1.1f, girth * 1.4f);
        Assert.Equal(girth * 1.25f, GirthOf(boss), 0.01f);
        for (int frame = 0; frame < 120; frame++)
        {
            world.Host.Frame();
            Assert.InRange(Top(boss), least, floor + ceiling + corner);
        }
        boss.Kill();
        world.Host.RunUntil(() => !body.IsActive, 10);
        // Nobody chooses the cards that he has left.
        BattleWorld.Battle.Resume();
        EnemyCharState next = world.Spawn(3005, Hero.GetPosition(), 50);
        Assert.Same(body, next.prefab);
        Assert.Equal(inCar, Top(next), 0.2f);
        Assert.Empty(world.Errors);

        static float Top(CharState unit) => unit.spineAnim!.Owner.FromLocal(unit.spineAnim.FindBounds().Max).Y;
        static float GirthOf(CharState unit) => unit.collider!.Bounds.Max.X - unit.collider.Bounds.Min.X;
    }

    /// <summary>Rings, discs and balls end far below a mech's seat.</summary>
    [Theory]
    [InlineData(2102, 21022)]
    [InlineData(2103, 21031)]
    [InlineData(3001, 30011)]
    [InlineData(3007, 30070)]
    public void Who_sits_in_a_mech_is_hurt_by_what_hits_its_legs(int character, int skill)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Collider body = Hero.collider!;
        (Vector2 min, Vector2 max) = (body.Bounds.Min, body.Bounds.Max);
        VehicleObj ride = MapObj.AddVehicle(1, Hero.GetPosition());
        ride.GetIn(Hero);
        world.Spawn(character, Hero.GetPosition() + new Vector2(4, 0), 50);
        bool isHit = false;
        MessageCenter.Register(MessageConst.BattleLaterCalc, args => isHit |= ((DamageInfo)args[0]).skill.Data.SkillId == skill);
        world.Host.RunUntil(() =>
        {
            ride.VehicleState.resource = new(ride.GetMaxHp(), 0);
            return isHit;
        }, 60);
        Hero.GetOutVehicle(false);
        Assert.Equal(max - min, body.Bounds.Max - body.Bounds.Min);
        Assert.Equal(Hero.GetPosition().Y, body.Bounds.Min.Y, 0.1f);
        Assert.Empty(world.Errors);
    }

    /// <summary>The hero leaves the floor just before they begin, and comes back when the boss walks again.</summary>
    [Fact]
    public void Bellcap_begins_his_dashes_only_when_he_has_decided_for_them()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        Vector2 floor = Hero.GetPosition();
        EnemyCharState boss = world.Spawn(3006, floor + new Vector2(3, 0), 50);
        SkillObj combo = boss.GetSkillObj(30060)!;
        world.Host.RunUntil(IsDashing, 40);
        Hero.SetPosition(floor + new Vector2(0, 7.04f));
        world.Host.Run(4);
        Hero.SetPosition(floor);
        world.Host.RunUntil(() => combo.isFire, 40);
        Assert.True(IsDashing());
        Assert.Empty(world.Errors);

        bool IsDashing() => boss.StateMachine!.CurrentNode == typeof(Boss6CharState_Skill2).FullName;
    }

    [Fact]
    public void Bellcaps_call_for_help_is_heard()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        world.Spawn(3006, Hero.GetPosition() + new Vector2(4, 0), 50);
        world.Host.RunUntil(static () => BattleWorld.IsHeard("atk_30061"), 40);
    }

    /// <summary>Those whom he called came with the stroke; he rang again, and nobody came.</summary>
    [Fact]
    public void Bellcap_rings_once_for_all()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        EnemyCharState boss = world.Spawn(3006, Hero.GetPosition() + new Vector2(4, 0), 50);
        int strokes = 0;
        boss.spineAnim!.Event += (entry, _) => strokes += entry.AnimationName == "skill2" ? 1 : 0;
        world.Host.RunUntil(() => strokes > 0, 40);
        world.Host.Run(5);
        Assert.Equal(1, strokes);
        Assert.Contains(BattleWorld.Battle.units.units.Values, static unit => unit is EnemyCharState { isSummon: true });
        Assert.Empty(world.Errors);
    }

    /// <summary>Whoever ran up for what he had left was thrown back by the dead.</summary>
    [Fact]
    public void Bellcap_hits_nobody_once_he_has_fallen()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        EnemyCharState boss = world.Spawn(3006, Hero.GetPosition() + new Vector2(4, 0), 50);
        SkillObj combo = boss.GetSkillObj(30060)!;
        world.Host.RunUntil(() => combo.fireBulletList is [{ collider.Enabled: true }], 40);
        Hero.SetPosition(boss.GetPosition() + new Vector2(8, 0));
        boss.Kill();
        world.Host.Run(0.1);
        int hits = 0;
        MessageCenter.Register(MessageConst.BattleLaterCalc, _ => hits++);
        Hero.SetPosition(boss.GetPosition());
        world.Host.Run(2);
        Assert.Equal(0, hits);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Whom_Bellcap_calls_comes_in_a_cloud()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        world.Spawn(3006, Hero.GetPosition() + new Vector2(4, 0), 50);
        EnemyCharState? helper = null;
        world.Host.RunUntil(() => (helper = BattleWorld.Battle.units.units.Values.OfType<EnemyCharState>().FirstOrDefault(static unit => unit.isSummon)) != null, 40);
        Assert.Contains(BattleRoot.GetLayer(helper!.layer).Children, thing => thing.Get<DelayRelease>() != null && Vector2.Distance(thing.Position, helper.GetPosition()) < 2);
    }

    /// <summary>He hovers now lower, now higher.</summary>
    [Theory, InlineData(3), InlineData(5.5f)]
    public void Nightcap_dies_on_the_floor(float height)
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        float floor = Hero.GetPosition().Y;
        EnemyCharState boss = world.Spawn(3003, Hero.GetPosition() + new Vector2(3, height));
        boss.Kill();
        world.Host.Run(1.2);
        Assert.InRange(boss.spineAnim!.Owner.FromLocal(boss.spineAnim.FindBounds().Min).Y, floor - 0.5f, floor + 0.2f);
    }

    [Fact]
    public void The_gunner_fires_along_his_floor_to_both_sides()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        EnemyCharState gunner = world.Spawn(2103, Hero.GetPosition() + new Vector2(4, 0), 50);
        SkillObj gun = gunner.GetSkillObj(21031)!;
        world.Host.RunUntil(() => gun.fireBulletList.Count > 0, 20);
        Assert.Equal([1, -1], gun.fireBulletList.Select(static ball => (int)MathF.Round(ball.tweenData.dir.X)));
    }

    /// <summary>His shots came out behind a hero who stood at his side.</summary>
    [Fact]
    public void The_gunner_hits_whom_he_has_right_before_him()
    {
        using UnitWorld world = new();
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        world.Spawn(2103, Hero.GetPosition() + new Vector2(2.4f, 0), 50);
        bool isHit = false;
        MessageCenter.Register(MessageConst.BattleLaterCalc, args => isHit |= ((DamageInfo)args[0]).skill.Data.SkillId == 21031);
        world.Host.RunUntil(() => isHit, 20);
    }

    /// <summary>He has just left the floor, and the hero stands at that place.</summary>
    static (EnemyCharState Boss, SkillObj Leap) LetKneecapLeap(UnitWorld world, Vector2 place)
    {
        UnitWorld.Disarm(Hero);
        Hero.immuneTime = 1000;
        Hero.SetPosition(place);
        EnemyCharState boss = world.Spawn(3007, place - new Vector2(4, 0), 50);
        SkillObj leap = boss.GetSkillObj(30070)!;
        world.Host.RunUntil(() => leap.isFire, 40);
        return (boss, leap);
    }
}
