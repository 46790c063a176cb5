/*
 * Sets a festival running and checks what it changes in a battle: marks on doors and ceilings,
 * candy for mended doors and rescued survivors, and replaced picture paths. The constructor
 * prepares the festival for each test after the world field has built the map, so a test starts
 * with the decorations in place. Tests that end or close the festival must call RefreshCurrent
 * afterwards, because the manager works from the festival it last determined. Candy is counted as
 * drops lying in the battle layer, not as items in the bag.
 */
using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>What a festival brings into a battle.</summary>
public sealed class FestivalTests : IDisposable
{
    const int BrokenDoor = 4;

    readonly MapWorld world = new();
    readonly FestivalActivity.Data festival = FestivalActivity.Get(1)!;

    /// <summary>
    /// The order matters: dates, the open switch and the player's level are the conditions,
    /// CheckAll works out the unlocks from them, and RefreshCurrent picks the festival.
    /// BattleInited is sent last, so that its listeners find the festival already chosen.
    /// </summary>
    public FestivalTests()
    {
        (festival.StartTime, festival.EndTime) = ("yyyy-01-01", "yyyy-12-31 23:59:59");
        ABConfig.festivalActivityABConfig.Open = true;
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(festival.FuncType)!.ParamArgs1[0];
        FunctionUnlockMgr.Instance.CheckAll(true);
        FestivalActivityManager.Instance.RefreshCurrent();
        MessageCenter.Broadcast(MessageConst.BattleInited, MessageCenter.NoArgs);
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Counts the children of the drop layer that carry a MapSearchDrop with item 1061; children
    /// without that component fail the pattern and are skipped.
    /// </summary>
    static int Candy => BattleRoot.GetLayer(EBattleLayer.SearchDrop).Children.Count(static thing => thing.Get<MapSearchDrop>() is { ItemId: 1061 });

    [Fact]
    public void A_door_with_a_lantern_pays_once_for_being_mended()
    {
        MapBlockDoor door = (MapBlockDoor)MapWorld.Map.GetMapBlock(BrokenDoor)!;
        Assert.Equal((true, false), (door.goEventMark!.IsActive, door.broken.IsActive));
        Assert.False(((MapBlockDoor)MapWorld.Map.GetMapBlock(1)!).goEventMark!.IsActive);
        Assert.NotNull(MapWorld.Map.Owner.FindBelow("Map101"));
        door.UnlockFinish();
        Assert.True(door.broken.IsActive);
        // The second round repeats the same repair, yet the expected count stays DoorCandyNum. A
        // second payment would double it.
        for (int time = 0; time < 2; time++)
        {
            door.OnFixStart();
            door.OnFix();
            door.OnFixEnd();
            Assert.Equal(festival.DoorCandyNum, Candy);
            // Takes far more than the door can hold, so that the next round has something to mend.
            door.DoorState.ModResource(new(-99999, 0));
            world.Host.Run(1);
        }
        Assert.False(door.goEventMark.IsActive);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Doors_and_ceilings_look_like_the_festival_that_runs()
    {
        foreach (SceneObject sign in (SceneObject[])[((MapBlockDoor)MapWorld.Map.GetMapBlock(BrokenDoor)!).goEventMark!, MapWorld.Map.Owner.FindBelow("Map101")!])
        {
            Assert.True(sign.FindBelow(festival.Name!)!.IsActive);
            Assert.False(sign.FindBelow(FestivalActivity.Get(2)!.Name!)!.IsActive);
        }
    }

    /// <summary>The sweets of the winter are others than those of the autumn; gold is gold.</summary>
    [Fact]
    public void What_it_has_a_picture_of_looks_like_that()
    {
        const string Folder = "Assets/Bundles/Texture/Icon/MoneyConfig/";
        Assert.Equal($"{Folder}FrostNight/51.png", FestivalActivityManager.Instance.ProcessPicturePath($"{Folder}51.png"));
        Assert.Equal($"{Folder}2.png", FestivalActivityManager.Instance.ProcessPicturePath($"{Folder}2.png"));
        // Closing alone is not enough: the path goes back to the plain picture after the refresh
        // below.
        ABConfig.festivalActivityABConfig.Open = false;
        FestivalActivityManager.Instance.RefreshCurrent();
        Assert.Equal($"{Folder}51.png", FestivalActivityManager.Instance.ProcessPicturePath($"{Folder}51.png"));
    }

    [Fact]
    public void Whoever_is_rescued_brings_candy()
    {
        MapSurvivor survivor = MapWorld.Map.Owner.Scene!.Roots.Select(root => root.GetBelow<MapSurvivor>()).First(found => found != null)!;
        MessageCenter.Broadcast(MessageConst.BattleSurvivorRescued, [survivor]);
        Assert.Equal(1, Candy);
        ABConfig.festivalActivityABConfig.Open = false;
        FestivalActivityManager.Instance.RefreshCurrent();
        // The same survivor is announced again with the festival closed. The count stays at the 1
        // from before, so this rescue adds nothing.
        MessageCenter.Broadcast(MessageConst.BattleSurvivorRescued, [survivor]);
        Assert.Equal(1, Candy);
    }

    [Fact]
    public void The_lanterns_go_when_the_festival_ends_during_the_battle()
    {
        // The end lies two seconds ahead, so the refresh still finds the festival running and the
        // lantern lit. The five seconds run below pass that end without another refresh by the
        // test.
        festival.EndTime = $"{Utils.GetTimeNow().AddSeconds(2):o}";
        FestivalActivityManager.Instance.RefreshCurrent();
        SceneObject lantern = ((MapBlockDoor)MapWorld.Map.GetMapBlock(BrokenDoor)!).goEventMark!;
        Assert.True(lantern.IsActive);
        world.Host.Run(5);
        Assert.False(lantern.IsActive);
        Assert.Empty(world.Errors);
    }
}
