using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Doors: paid for, opened, broken and mended.</summary>
public class BlockTests(MapWorld world) : IClassFixture<MapWorld>
{
    [Fact]
    public void ADoorOpensForItsPriceAndKeepsWhatWasPaid()
    {
        MapBlockDoor door = Door(1);
        int opened = 0;
        GlobalReceiver count = args => opened += (int)args[0] == 1 ? 1 : 0;
        MessageCenter.Register(MessageConst.UnlockBlock, count);
        Vector2 before = Beside(door);
        int price = int.Parse(door.txtCost.Content);
        MapWorld.SetSilver(5);
        world.Stand(before, 2);
        Assert.False(door.IsUnlock);
        Assert.Equal(0, MapWorld.Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver));
        Assert.Equal($"{price - 5}", door.txtCost.Content);

        world.Stand(before - new Vector2(5, 0), 0.3);
        MapWorld.SetSilver(20);
        world.Stand(before, 3);
        Assert.True(door.IsUnlock);
        Assert.Equal(20 - (price - 5), MapWorld.Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver));
        Assert.Equal(1, opened);
        Assert.True(door.IsOpen);

        world.Stand(before - new Vector2(6, 0), 0.3);
        Assert.False(door.IsOpen);
        MessageCenter.UnRegister(MessageConst.UnlockBlock, count);
    }

    [Fact]
    public void ABrokenDoorStandsOpenUntilItIsMended()
    {
        MapBlockDoor door = Door(2);
        door.UnlockFinish();
        int broken = 0, mended = 0;
        GlobalReceiver onBreak = _ => broken++, onMend = _ => mended++;
        MessageCenter.Register(MessageConst.DoorBreak, onBreak);
        MessageCenter.Register(MessageConst.BattleDoorFixFromBroken, onMend);
        world.Host.Run(0.1);
        door.DoorState.ModResource(new(-99999, 0));
        world.Host.Run(0.1);
        Assert.Equal((0, true, 1), (door.DoorState.resource.hp, door.IsOpen, broken));

        BattleData data = BattleWorld.Battle.data;
        int steps = (data.DoorHpMax + data.FixDoorHp - 1) / data.FixDoorHp;
        world.Stand(Beside(door), (steps + 1) * data.FixDoorInterval);
        Assert.Equal((data.DoorHpMax, 1, 1), (door.DoorState.resource.hp, broken, mended));
        MessageCenter.UnRegister(MessageConst.DoorBreak, onBreak);
        MessageCenter.UnRegister(MessageConst.BattleDoorFixFromBroken, onMend);
    }

    static MapBlockDoor Door(int id) => (MapBlockDoor)MapWorld.Map.GetMapBlock(id)!;

    static Vector2 Beside(MapBlockDoor door) => door.Owner.Position - new Vector2(1.2f, 0);
}
