using Engine.Drawing;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Getting in, driving, breaking down.</summary>
public sealed class VehicleTests : IDisposable
{
    const int Mech = 1, Cart = 2;
    const string Engine = "ride_run";

    readonly UnitWorld world = new();
    readonly VehicleObj cart;

    public VehicleTests()
    {
        UnitWorld.Disarm(BattleWorld.Hero);
        cart = MapObj.AddVehicle(Cart, BattleWorld.Hero.GetPosition());
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void Who_stands_still_gets_in_and_is_faster()
    {
        PlayerCharState hero = BattleWorld.Hero;
        world.Host.Run(Constants.VEHICLE_ON_BAR_TIME / 2);
        Assert.False(hero.isInVehicle);
        world.Host.Run(Constants.VEHICLE_ON_BAR_TIME);
        Assert.Same(cart, hero.curVehicle);

        float start = hero.GetPosition().X;
        world.Push(1, 0.9f, 1);
        Assert.Equal(start + cart.config.PlayerSpeed, hero.GetPosition().X, 0.3f);
        Assert.Equal(cart.GetPosition(), hero.GetPosition());

        hero.OnEndMove();
        hero.GetOutVehicle(false);
        world.Host.Run(2 * Constants.VEHICLE_ON_BAR_TIME);
        Assert.False(hero.isInVehicle);

        world.Push(1, 0, 1.5f);
        world.Push(-1, 0, 1.5f);
        hero.OnEndMove();
        world.Host.Run(2 * Constants.VEHICLE_ON_BAR_TIME);
        Assert.True(hero.isInVehicle);
    }

    /// <summary>He may have run a little past it.</summary>
    [Theory]
    [InlineData(0.4f)]
    [InlineData(-0.4f)]
    public void Who_stops_beside_it_steps_to_it_whichever_way_he_looks(float past)
    {
        PlayerCharState hero = BattleWorld.Hero;
        hero.SetPosition(cart.GetPosition() + new Vector2(past, 0));
        foreach (EFaceSide side in new[] { EFaceSide.Left, EFaceSide.Right })
        {
            hero.SetFaceSide(side);
            world.Host.Run(Constants.VEHICLE_ON_BAR_TIME / 2);
            Assert.True(MathF.Abs(hero.GetPosition().X - cart.GetPosition().X) <= MathF.Abs(past));
        }
        world.Host.RunUntil(() => hero.isInVehicle, Constants.VEHICLE_ON_BAR_TIME);
    }

    [Theory]
    [InlineData(Mech, false)]
    [InlineData(Cart, false)]
    [InlineData(Cart, true)]
    public void No_blow_throws_its_driver_out_of_his_seat(int vehicle, bool isBefore)
    {
        PlayerCharState hero = BattleWorld.Hero;
        VehicleObj ride = MapObj.AddVehicle(vehicle, hero.GetPosition());
        if (isBefore) hero.OnRepel(hero.GetPosition() - new Vector2(1, 0), 9, new(1, 0));
        ride.GetIn(hero);
        if (!isBefore) hero.OnRepel(hero.GetPosition() - new Vector2(1, 0), 9, new(1, 0));
        world.Host.Run(1);
        Assert.Equal((Vector2.Zero, ride.GetPosition()), (hero.prefab.LocalPosition, hero.GetPosition()));
    }

    /// <summary>A locked door holds it all the same.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(5)]
    public void It_is_as_fast_however_slowly_the_frames_come(int frames)
    {
        PlayerCharState hero = BattleWorld.Hero;
        cart.GetIn(hero);
        BattleWorld.Battle.ChangeSpeed();
        float start = hero.GetPosition().X;
        world.Push(1, 0, 0.59f, 1f / frames);
        Assert.Equal(start + 0.6f * BattleWorld.Battle.data.Speed * cart.config.PlayerSpeed, hero.GetPosition().X, 0.3f);

        MapBlock door = MapObj.Instance.GetMapBlock(4)!;
        door.goBlockPlayer.SetActive(true);
        hero.SetPosition(door.Owner.Position + new Vector2(3, 0));
        world.Push(-1, 0, 2, 1f / frames);
        Assert.InRange(hero.GetPosition().X, door.Owner.Position.X, door.Owner.Position.X + 2);
    }

    [Fact]
    public void Who_gets_in_from_a_ladder_sits_like_everybody()
    {
        PlayerCharState hero = BattleWorld.Hero;
        Vector2 foot = new(30.72f, 0);
        MapObj.AddVehicle(Cart, foot);
        hero.SetPosition(foot);
        world.Push(0, 1, 0.15f);
        hero.OnEndMove();
        Assert.True(hero.IsOnLadder());
        world.Host.RunUntil(() => hero.isInVehicle, 3 * Constants.VEHICLE_ON_BAR_TIME);
        Assert.Equal("idle1", hero.spineAnim!.Current(0)!.AnimationName);
    }

    [Fact]
    public void It_climbs_no_ladder()
    {
        PlayerCharState hero = BattleWorld.Hero;
        cart.GetIn(hero);
        hero.SetPosition(new(30.72f, 0));
        world.Push(0, 1, 1);
        Assert.Equal((true, 0), (hero.isInVehicle, MathF.Round(hero.GetPosition().Y, 1)));
        hero.GetOutVehicle(false);
        world.Push(0, 1, 1);
        Assert.True(hero.GetPosition().Y > 1);
    }

    /// <summary>On foot he would run to the ladder from there.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-3.8f)]
    [InlineData(3.8f)]
    public void Its_driver_hears_that_it_climbs_no_ladder(float beside)
    {
        List<string> said = [];
        Notice.Said += said.Add;
        cart.GetIn(BattleWorld.Hero);
        BattleWorld.Hero.SetPosition(new(30.72f + beside, 0));
        world.Push(0, 1, 0.2f);
        Notice.Said -= said.Add;
        Assert.Contains(Utils.GetLanguage("VehicleClimb"), said);
    }

    [Fact]
    public void It_takes_the_blows_until_it_breaks()
    {
        PlayerCharState hero = BattleWorld.Hero;
        cart.GetIn(hero);
        int health = hero.resource.hp, armour = (int)MathF.Round(cart.config.HpRatio * hero.chaProp.hp);
        Assert.Equal(armour, cart.GetHp());

        hero.ModResource(new(-50, 0));
        Assert.Equal((health, armour - 50), (hero.resource.hp, cart.GetHp()));
        hero.ModResource(new(-armour, 0));
        Assert.Equal((health - 50, false), (hero.resource.hp, hero.isInVehicle));
        // It doesn't just vanish.
        Assert.NotNull(hero.prefab.FindBelow("Wreck"));
        world.Host.Run(0.5);
        Assert.False(cart.Owner.IsActive);
        Assert.True(hero.HasGravity);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void How_far_a_search_has_come_is_seen_over_all_other_bars(bool isDriving)
    {
        PlayerCharState hero = BattleWorld.Hero;
        if (isDriving) cart.GetIn(hero);
        hero.ShowSearchBar(EQuality.Quality1, 0.5f);
        SceneObject below = isDriving ? hero.hpBar!.goVehicleBar! : hero.hpBar!.goRoleBar;
        float top = below.GetBelow<SpriteRenderer>()!.WorldBounds.W;
        Assert.InRange(hero.prefab.FindBelow("SearchLoadingFill")!.Get<SpriteRenderer>()!.WorldBounds.Y, top, top + 0.5f);
    }

    [Theory]
    [InlineData(Mech)]
    [InlineData(Cart)]
    public void What_its_driver_is_told_hides_none_of_his_bars(int vehicle)
    {
        const int medicine = 1021;
        PlayerCharState hero = BattleWorld.Hero;
        MapObj.AddVehicle(vehicle, hero.GetPosition()).GetIn(hero);
        MapSearchDrop drop = MapObj.CreateDrop(medicine, 1, hero.GetPosition() + new Vector2(0, 1), hero, MapSearchDrop.EAnimType.Fly)[0];
        world.Host.Run(2);
        hero.SetPosition(drop.Owner.Position);
        world.Host.Run(0.1);
        Assert.True(drop.goHint.IsActive);
        Assert.True(drop.goHint.Get<SpriteRenderer>()!.WorldBounds.Y > hero.hpBar!.goVehicleBar!.GetBelow<SpriteRenderer>()!.WorldBounds.W);
    }

    /// <summary>Madcap is always where the hero is, and one saw the tips of his cap.</summary>
    [Fact]
    public void One_sees_a_boss_through_its_roof_while_he_is_behind_it()
    {
        cart.GetIn(BattleWorld.Hero);
        EnemyCharState boss = world.Spawn(3005, BattleWorld.Hero.GetPosition(), 50);
        UnitWorld.Disarm(boss);
        world.Host.Run(0.5);
        Assert.InRange(cart.roof!.Alpha, 0.1f, 0.5f);
        boss.Kill();
        world.Host.Run(1);
        Assert.Equal(1, cart.roof.Alpha);
    }

    [Fact]
    public void Its_engine_is_heard_while_the_player_drives_whatever_others_do()
    {
        PlayerCharState hero = BattleWorld.Hero;
        EnemyCharState other = world.Spawn(2101, new(38, 0));
        VehicleObj second = MapObj.AddVehicle(Cart, other.GetPosition());
        second.GetIn(other);
        cart.GetIn(hero);
        second.SetMoveDir(new(1, 0));
        world.Host.Run(0.3);
        Assert.False(BattleWorld.IsHeard(Engine));
        world.Push(1, 0, 0.3f);
        Assert.True(BattleWorld.IsHeard(Engine));
        second.OnEndMove();
        world.Push(1, 0, 0.1f);
        Assert.True(BattleWorld.IsHeard(Engine));

        BattleWorld.Battle.Pause();
        world.Host.Run(0.1);
        Assert.False(BattleWorld.IsHeard(Engine));
        BattleWorld.Battle.Resume();
        world.Push(1, 0, 0.1f);
        Assert.True(BattleWorld.IsHeard(Engine));
        hero.curState = EUnitState.Attack;
        hero.OnEndMove();
        hero.StartIdle();
        world.Host.Run(0.1);
        Assert.False(BattleWorld.IsHeard(Engine));
        world.Push(1, 0, 0.1f);
        hero.GetOutVehicle(false);
        world.Push(1, 0, 0.1f);
        Assert.False(BattleWorld.IsHeard(Engine));
    }

    [Fact]
    public void It_runs_as_fast_as_the_battle_and_stands_still_with_it()
    {
        cart.GetIn(BattleWorld.Hero);
        BattleWorld.Battle.ChangeSpeed();
        Assert.Equal((true, BattleWorld.Battle.data.Speed), (BattleWorld.Battle.data.Speed > 1, cart.animator.Speed));
        BattleWorld.Battle.Pause();
        Assert.Equal(0, cart.animator.Speed);
        BattleWorld.Hero.GetOutVehicle(false);
        Assert.Equal(1, cart.animator.Speed);
    }

    /// <summary>The missiles burst whoever drives with what he drives.</summary>
    [Fact]
    public void The_ship_takes_the_hero_out_of_his_own_and_leaves_none_of_the_others()
    {
        PlayerCharState hero = BattleWorld.Hero;
        EnemyCharState other = world.Spawn(2101, hero.GetPosition() + new Vector2(2, 0));
        VehicleObj second = MapObj.AddVehicle(Cart, other.GetPosition());
        second.GetIn(other);
        cart.GetIn(hero);
        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.RunUntil(() => second.fade.Alpha < 1, 20);
        Assert.InRange(second.fade.Alpha, 0.8f, 1);
        Assert.True(other.prefab.IsActive);
        world.Host.RunUntil(() => hero.prefab.LocalScale.X < 0.9f, 20);
        Assert.Equal((false, true, false, false), (hero.hpBar!.Owner.IsActive, cart.Owner.IsActive, second.Owner.IsActive, other.prefab.IsActive));
    }

    [Fact]
    public void Its_dents_stay_when_its_driver_is_slowed()
    {
        EnemyCharState driver = world.Spawn(2101, new(38, 0));
        cart.GetIn(driver);
        int armour = cart.GetHp();
        driver.ModResource(new(-armour / 2, 0));
        driver.ReCalcProperty();
        Assert.Equal((armour, armour - armour / 2), (cart.GetMaxHp(), cart.GetHp()));
    }
}
