/*
 * Plays the handing in of things at the vault of chapter 7. OnFlyHandInDrop on the battle panel
 * starts a thing's flight, during which the battle is paused, so the tests wait for the pause to
 * end before they look at the result. They check the stick during that pause, the slots that the
 * vault shows, and its opening with or without a place for the boss. The things wanted come from
 * the wave manager's GetHandInData.
 */
using ConfigData;
using Engine.Drawing;
using Engine.Input;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

/// <summary>The vault of chapter 7, which opens for two things and lets a boss out.</summary>
public sealed class HandInTests : IDisposable
{
    const int Boss = 3007, BossPlace = 38;

    readonly BattleWorld world = new(chapter: 7);

    public void Dispose() => world.Dispose();

    /// <summary>He has picked it up in passing.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_lets_go_of_the_stick_while_a_thing_flies_to_the_vault_stands_still_afterwards_and_who_holds_it_runs_on(bool letsGo)
    {
        world.Host.RunUntil(() => UIManager.Instance.IsPanelOpen<UIBattlePanel>(), 10);
        Vector2 finger = new(540, 500);
        Device.PointerDown(0, finger);
        // The press gets a frame of its own, so that the move after it is taken as a drag from
        // there.
        world.Host.Frame();
        Device.PointerMove(0, finger - new Vector2(150, 0));
        world.Host.Run(0.2);
        Assert.Equal(EUnitState.Move, BattleWorld.Hero.curState);
        UIManager.Instance.GetOpenPanel<UIBattlePanel>()!.OnFlyHandInDrop(BattleWorld.Battle.GetModule<WaveManager>()!.GetHandInData().Item1![0]);
        world.Host.Run(1);
        // The finger is lifted while the battle is paused; the hero has to know of it when the
        // battle resumes.
        if (letsGo) Device.PointerUp(0, finger);
        world.Host.RunUntil(static () => !BattleWorld.Battle.IsPause, 30);
        float x = BattleWorld.Hero.GetPosition().X;
        world.Host.Run(0.3);
        // One comparison serves both cases: after letting go his place is exactly the same 0.3
        // seconds later, while with the stick held it must differ.
        Assert.Equal(letsGo, BattleWorld.Hero.GetPosition().X == x);
    }

    [Fact]
    public void The_vault_shows_as_many_things_as_its_row_asks_for()
    {
        int[] things = [1041, 1042, 1043, 1044, 1045];
        WaveCondition.Data row = WaveCondition.Get(BattleWorld.Battle.GetModule<WaveManager>()!.GetHandInData().Item3)!;
        // The vault of the running battle has its slots already, so the battle is left and loaded
        // anew to see the changed row.
        row.Condition1Arg1 = things;
        BattleWorld.Battle.ExitBattle();
        world.Host.Run(1);
        UIManager.Instance.OpenPanel<UILoadBattlePanel>(new UILoadBattlePanel.OpenData(7));
        world.Host.RunUntil(static () => BattleWorld.Battle.inBattle, 20);
        SceneObject[] slots = [.. MapObj.Instance.goHandIn!.goItemGroup.Owner.Children.Where(static slot => slot.IsActive)];
        Assert.Equal(things, slots.Select(static slot => slot.Get<MapHandInItem>()!.MoneyId));
        // Side by side, over the middle of the door.
        Assert.Equal(things.Length, slots.Select(static slot => slot.LocalPosition).Distinct().Count());
        // Places that add up to 0 are centred on the group's origin.
        Assert.Equal(0, slots.Sum(static slot => slot.LocalPosition.X), 0.001f);
        Assert.Empty(world.Errors);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_vault_opens_for_the_last_thing_and_the_battle_goes_on(bool hasPlace)
    {
        MapHandIn vault = MapObj.Instance.goHandIn!;
        // With its id changed, the boss's place can't be found under its number any more. The
        // vault must open and the battle resume all the same, only without him.
        if (!hasPlace) MapObj.Instance.GetBorn(BossPlace)!.id = -1;
        world.Host.RunUntil(() => UIManager.Instance.IsPanelOpen<UIBattlePanel>(), 10);
        // Nobody has been in the vault's room yet: what is ticked off must show in the dark.
        Assert.InRange(vault.goNeedRoot.Get<SortingGroup>()!.Order, 977, BattleRoot.GetSortingOrder(EBattleLayer.Player) - 1);
        (int[]? things, _, _) = BattleWorld.Battle.GetModule<WaveManager>()!.GetHandInData();
        // Hands in one thing after another. With two things the warning is off before the first
        // and on before the second, and the vault isn't finished until the loop ends.
        foreach (int thing in things!)
        {
            Assert.False(vault.IsFinish);
            Assert.True(MapObj.Instance.IsMoneyWaitHandIn(thing));
            // Whoever brings the last one has read what that means: the boss closes the way to the ship.
            Assert.Equal(thing == things[^1], vault.goWarning.IsActive);
            UIManager.Instance.GetOpenPanel<UIBattlePanel>()!.OnFlyHandInDrop(thing);
            Assert.True(BattleWorld.Battle.IsPause);
            world.Host.RunUntil(static () => !BattleWorld.Battle.IsPause, 30);
        }
        Assert.True(vault.IsFinish);
        Assert.False(vault.goWarning.IsActive);
        // What has been handed in is no longer waited for.
        Assert.False(MapObj.Instance.IsMoneyWaitHandIn(things[0]));
        Assert.Equal(hasPlace, BattleWorld.Battle.units.HasChar(Boss));
        // Whoever looked out has left an empty vault behind.
        Assert.True(vault.Owner.FindBelow("dark")!.IsActive);
        // The lurker may take up to a second to vanish.
        world.Host.RunUntil(() => !vault.Owner.FindBelow("lurker")!.IsActive, 1);
    }
}
