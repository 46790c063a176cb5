using Engine.Input;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class BagTests : IDisposable
{
    const int Purse = 1101, TallStack = 1102, Pieces = 1121;

    readonly HudWorld world = new();

    static PlayerBagState Bag => (PlayerBagState)BattleWorld.Hero.bagState;
    static UIBattleBagPanel Panel => UIManager.Instance.GetOpenPanel<UIBattleBagPanel>()!;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Things_are_sorted_thrown_out_and_taken_back_by_dragging()
    {
        HudWorld.Carry(Purse, TallStack);
        UIManager.Instance.OpenPanelSync<UIBattleBagPanel>();
        world.Host.Run(0.2);
        Assert.Equal([new(0, 0), new(1, 0)], Bag.placedList.Keys);

        // Onto the tall thing, which has to go.
        Drag(At(0, 0), At(1, 1));
        Assert.Equal(new() { [new(1, 1)] = Purse }, new Dictionary<Int2, int>(Bag.placedList));
        Assert.Equal(0, Bag.GetMoneyCount(TallStack));

        // From the ground back into the bag.
        world.Host.Run(0.5);
        Drag(Ground(), At(3, 0, 1, 2));
        Assert.Equal(TallStack, Bag.placedList[new(3, 0)]);
        Assert.Equal(1, Bag.GetMoneyCount(TallStack));

        // A locked cell takes nothing: the thing falls out.
        Drag(At(1, 1), At(5, 4));
        Assert.Equal([new(3, 0)], Bag.placedList.Keys);
        Panel.CloseSelfPanel();
        world.Host.Run(1);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Things_of_one_shape_change_places()
    {
        HudWorld.Carry(Purse, Pieces);
        UIManager.Instance.OpenPanelSync<UIBattleBagPanel>();
        world.Host.Run(0.2);
        Drag(At(0, 0), At(1, 0));
        Assert.Equal((Pieces, Purse), (Bag.placedList[new(0, 0)], Bag.placedList[new(1, 0)]));
        Assert.Equal((1, 1), (Bag.GetMoneyCount(Purse), Bag.GetMoneyCount(Pieces)));
    }

    /// <summary>With each drop all views stand for other things, also the one that the other finger would hold.</summary>
    [Fact]
    public void Two_fingers_lose_nothing()
    {
        HudWorld.Carry(Purse, Purse, TallStack);
        UIManager.Instance.OpenPanelSync<UIBattleBagPanel>();
        world.Host.Run(0.2);
        Hold(0, At(0, 0), At(0, 1));
        Hold(1, At(1, 0), At(1, 1));
        Drop(0, At(0, 1));
        Drop(1, At(1, 1));
        Assert.Equal(new() { [new(0, 1)] = Purse, [new(1, 0)] = Purse, [new(2, 0)] = TallStack }, new Dictionary<Int2, int>(Bag.placedList));
    }

    [Fact]
    public void A_video_opens_the_whole_bag()
    {
        UIManager.Instance.OpenPanelSync<UIBattleBagPanel>();
        world.Host.Run(0.5);
        HudWorld.Tap<UIBattleBagPanel>("btnUnlock");
        world.Host.Run(1);
        Assert.True(Bag.IsAllUnlock);
        Assert.False(HudWorld.IsInReach<UIBattleBagPanel>("btnUnlock"));
        Assert.Empty(world.Errors);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(7)]
    public void Things_lie_in_their_cells_however_wide_the_bag_is(int width)
    {
        ConfigData.Global.Info!.BagWidth = width;
        Constants.Init();
        BattleWorld.Battle.ExitBattle();
        world.Host.Run(1);
        world.StartBattle();
        HudWorld.Carry([.. Enumerable.Repeat(Purse, width + 1)]);
        UIManager.Instance.OpenPanelSync<UIBattleBagPanel>();
        world.Host.Run(0.5);
        AssertInCells<UIBattleBagPanel>(width + 1);
        UIManager.Instance.OpenPanelSync<UIBattleResultPanel>(new UIBattleResultPanel.OpenData(isWin: false, isBattery: false, batteryFull: false));
        world.Host.Run(0.5);
        AssertInCells<UIBattleResultPanel>(width + 1);
    }

    static void AssertInCells<T>(int count) where T : UIPanelBase
    {
        SceneObject panel = UIManager.Instance.GetOpenPanel<T>()!.PanelObj!;
        Vector2[] cells = Places("goGrid"), things = Places("goPlaced");
        Assert.Equal(count, things.Length);
        foreach ((Vector2 cell, Vector2 thing) in cells.Zip(things)) Assert.True(Vector2.Distance(cell, thing) < 0.01f, $"{thing} isn't {cell}");

        Vector2[] Places(string group) => [.. panel.FindBelow(group)!.Children.Where(static one => one.IsActive).Select(static one => one.Position)];
    }

    /// <summary>The middle of a thing on the screen whose upper left cell is this one.</summary>
    static Vector2 At(int x, int y, int width = 1, int height = 1) =>
        OnScreen(Panel.goGridLayout.Owner.FromLocal(BagGrid.Middle(Panel.goGridLayout, new(x, y), width, height)));

    static Vector2 Ground() => OnScreen(Panel.PanelObj!.FindBelow("goGround")!.Position);

    static Vector2 OnScreen(Vector2 place) => UIRoot.Instance.uiCamera.WorldToScreen(place);

    void Drag(Vector2 from, Vector2 to)
    {
        Hold(0, from, to);
        Drop(0, to);
    }

    void Hold(int finger, Vector2 from, Vector2 to)
    {
        Device.PointerDown(finger, from);
        world.Host.Frame();
        for (int step = 1; step <= 4; step++)
        {
            Device.PointerMove(finger, Vector2.Lerp(from, to, step / 4f));
            world.Host.Frame();
        }
    }

    void Drop(int finger, Vector2 place)
    {
        Device.PointerUp(finger, place);
        world.Host.Frame();
    }
}
