using ConfigData;
using Engine.Drawing;
using Engine.UI;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Doors: paid for, opened, broken and mended.</summary>
public sealed class BlockTests : IDisposable
{
    readonly MapWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_door_opens_for_its_price_and_keeps_what_was_paid()
    {
        MapBlockDoor door = Door(1);
        int opened = 0;
        MessageCenter.Register(MessageConst.UnlockBlock, args => opened += (int)args[0] == 1 ? 1 : 0);
        Vector2 before = Beside(door);
        int price = int.Parse(door.txtCost.Content);
        MapWorld.SetSilver(5);
        world.Stand(before, 2);
        Assert.False(door.IsUnlock);
        Assert.Equal(0, BattleWorld.Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver));
        Assert.Equal($"{price - 5}", door.txtCost.Content);
        Assert.True(IsRed(door.txtCost.Color));
        Assert.True(door.goCost.Position.X > before.X + 2, "the price hides his life bar");

        world.Stand(before - new Vector2(5, 0), 0.3);
        Assert.Equal(door.Owner.Position.X, door.goCost.Position.X, 0.01f);
        MapWorld.SetSilver(20);
        Assert.False(IsRed(door.txtCost.Color));
        world.Stand(before, 3);
        Assert.True(door.IsUnlock);
        Assert.Equal(20 - (price - 5), BattleWorld.Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver));
        Assert.Equal(1, opened);
        Assert.True(door.IsOpen);

        world.Stand(before - new Vector2(6, 0), 0.3);
        Assert.False(door.IsOpen);

        static bool IsRed(Color color) => color.R > 2 * color.G && color.R > color.B;
    }

    /// <summary>The heart stands out on the left of his bar, and going past he leaves the price behind. It may fade there, and comes again beside him.</summary>
    [Fact]
    public void A_ladders_price_never_lies_on_the_heros_bar()
    {
        const float Heart = 2.5f, Bar = 1.75f, HalfPrice = 0.85f;
        MapBlock ladder = MapWorld.Map.Owner.Scene!.Roots.Select(static root => root.GetBelow<MapBlockBarrier>()).First(static found => found != null)!;
        Vector2 foot = ladder.Owner.Position;
        if (MapObj.FindGround(foot, out Vector2 ground)) foot = ground;
        MapWorld.SetSilver(0);
        foreach (int way in new[] { -1, 1 })
        {
            for (float x = -4; x <= 4; x += 0.2f)
            {
                world.Stand(foot + new Vector2(x * way, 0.05f), 0.03);
                if (ladder.goCost.Get<CanvasGroup>() is { Alpha: < 1 }) continue;
                float price = ladder.goCost.Position.X - BattleWorld.Hero.GetPosition().X;
                Assert.False(price is > -Heart - HalfPrice and < Bar + HalfPrice, $"at {x * way} the price lies {price} from him");
            }
            world.Host.Run(1);
            Assert.Equal(1, ladder.goCost.Get<CanvasGroup>()!.Alpha);
        }
    }

    /// <summary>It looks like a lock for everybody, but is none for them.</summary>
    [Theory, InlineData(-1), InlineData(1)]
    public void Foes_force_the_bar_of_a_ladder_and_it_falls_shut_behind_them(int from)
    {
        MapBlockBarrier ladder = MapWorld.Map.Owner.Scene!.Roots.Select(static root => root.GetBelow<MapBlockBarrier>()).First(static found => found != null)!;
        EnemyCharState foe = (EnemyCharState)BattleWorld.Battle.units.AddChar(Character.Get(2001)!,
            new() { wave = new() { HpDelta = 1, SpeedF = 1 }, bornId = 11, skipBorn = true })!;
        float middle = foe.collider!.Bounds.Center.Y - foe.GetPosition().Y;
        foe.SetPosition(ladder.Owner.Position + new Vector2(0, 0.5f * from - middle));
        world.Host.Run(0.3);
        Assert.True(ladder.bar.LocalAngle * -from > 45, $"{ladder.bar.LocalAngle}");
        // Whoever falls past it dead forces nothing.
        foe.ModResource(new(-100000, 0));
        world.Host.Run(0.6);
        Assert.True(foe is { dead: true, isReleased: false });
        Assert.Equal((0, false), (ladder.bar.LocalAngle, ladder.IsUnlock));
    }

    /// <summary>With a door close on his left the two meet.</summary>
    [Fact]
    public void What_the_hero_has_just_lost_stands_before_a_price()
    {
        HurtSign sign = BattleWorld.Hero.charObj!.hurtSign!;
        sign.Show(29, -1);
        Assert.True(OrderOf(sign.txtLost.Owner) > OrderOf(Door(1).goCost));

        static int OrderOf(SceneObject thing) => thing.Get<SortingGroup>()!.Order;
    }

    [Fact]
    public void What_the_hero_loses_is_added_up_only_for_a_moment()
    {
        HurtSign sign = BattleWorld.Hero.charObj!.hurtSign!;
        sign.Show(10, 1);
        world.Host.Run(0.5);
        sign.Show(10, 1);
        Assert.Equal("−20", sign.txtLost.Content);
        for (int i = 0; i < 20; i++)
        {
            world.Host.Run(0.5);
            sign.Show(10, 1);
        }
        Assert.Matches("^−[1-5]0$", sign.txtLost.Content);
    }

    /// <summary>A thing that his gun touches makes him step up to it, but not away from what he pays for.</summary>
    [Fact]
    public void Whoever_pays_for_a_door_stays_until_it_is_open_whatever_else_he_finds_there()
    {
        const int thing = 1101;
        MapBlockDoor door = Door(1);
        Vector2 before = Beside(door);
        MapObj.CreateBox(1, before - new Vector2(3, 0), [thing]);
        MapWorld.SetSilver(20);
        BattleWorld.Hero.SetFaceSide(EFaceSide.Left);
        world.Stand(before, 3);
        Assert.True(door.IsUnlock);
        MapBox box = MapWorld.Map.searchPointList.OfType<MapBox>().Single();
        world.Host.RunUntil(() => box.IsFinish, 10);
    }

    [Fact]
    public void No_vehicle_takes_him_away_from_a_door_that_he_pays_for()
    {
        MapBlockDoor door = Door(1);
        Vector2 before = Beside(door);
        MapObj.AddVehicle(1, before - new Vector2(1.8f, 0));
        MapWorld.SetSilver(20);
        world.Stand(before, 3);
        Assert.True(door.IsUnlock);
        world.Host.RunUntil(static () => BattleWorld.Hero.isInVehicle, 2 * Constants.VEHICLE_ON_BAR_TIME);
    }

    [Fact]
    public void Who_waits_at_a_door_for_the_rest_of_its_price_pays_it_there()
    {
        MapBlockDoor door = Door(1);
        MapWorld.SetSilver(5);
        world.Stand(Beside(door), 2);
        MapWorld.SetSilver(1);
        world.Host.Run(1);
        Assert.Equal(1, BattleWorld.Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver));

        MapWorld.SetSilver(20);
        world.Host.Run(2);
        Assert.True(door.IsUnlock);
    }

    [Fact]
    public void Running_past_a_ladder_and_up_to_a_door_costs_nothing()
    {
        float ladder = MapWorld.Map.GetMapBlock(51)!.Owner.Position.X, door = Door(1).Owner.Position.X;
        MapWorld.SetSilver(20);
        world.Stand(new(ladder - 3, 0), 0.1);
        Run(1, () => BattleWorld.Hero.GetPosition().X > door - 0.9f);
        Run(-1, () => BattleWorld.Hero.GetPosition().X < ladder - 3);
        Assert.Equal(20, BattleWorld.Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver));

        void Run(int side, Func<bool> isThere)
        {
            for (int frame = 0; !isThere(); frame++)
            {
                Assert.True(frame < 600, "he is held up");
                BattleWorld.Hero.OnMove(side, 0);
                world.Host.Frame(1 / 60f);
            }
        }
    }

    [Theory]
    [InlineData(51, -1.7f)]
    [InlineData(51, 1.7f)]
    [InlineData(1, -1.7f)]
    public void Who_stands_beside_a_block_opens_it(int id, float way)
    {
        BattleWorld.ShutLoot();
        MapBlock block = MapWorld.Map.GetMapBlock(id)!;
        MapWorld.SetSilver(60);
        world.Stand(new(block.Owner.Position.X + way, 0), 4);
        Assert.True(block.IsUnlock);
        Assert.True(block is not MapBlockDoor { IsOpen: false }, "a paid door stays shut before him");
    }

    [Fact]
    public void A_broken_door_stands_open_until_it_is_mended()
    {
        MapBlockDoor door = Door(2);
        door.UnlockFinish();
        int broken = 0, mended = 0;
        MessageCenter.Register(MessageConst.DoorBreak, _ => broken++);
        MessageCenter.Register(MessageConst.BattleDoorFixFromBroken, _ => mended++);
        world.Host.Run(0.1);
        door.DoorState.ModResource(new(-99999, 0));
        world.Host.Run(0.1);
        Assert.Equal((0, true, 1), (door.DoorState.resource.hp, door.IsOpen, broken));
        Assert.True(BattleWorld.IsHeard("door_break"));

        BattleData data = BattleWorld.Battle.data;
        int steps = (data.DoorHpMax + data.FixDoorHp - 1) / data.FixDoorHp;
        world.Stand(Beside(door), (steps + 1) * data.FixDoorInterval);
        Assert.Equal((data.DoorHpMax, 1, 1), (door.DoorState.resource.hp, broken, mended));
    }

    /// <summary>It hangs where he leaves all others, and doesn't sink into the floor.</summary>
    [Fact]
    public void A_doorway_keeps_its_cloud_at_the_height_of_the_hero()
    {
        MapBlockDoor door = Door(1);
        door.UnlockFinish();
        BattleWorld.Hero.Learn(1100, true);
        BattleWorld.Hero.Learn(1108, true);
        world.Stand(door.Owner.Position, 0.1);
        BulletState cloud = Assert.Single(BattleWorld.Hero.GetSkillObj(1100)!.fireBulletList);
        Assert.Equal(0, Vector2.Distance(BattleWorld.Hero.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY), cloud.GetPosition()), 0.3f);
    }

    static MapBlockDoor Door(int id) => (MapBlockDoor)MapWorld.Map.GetMapBlock(id)!;

    static Vector2 Beside(MapBlockDoor door) => door.Owner.Position - new Vector2(1.2f, 0);
}
