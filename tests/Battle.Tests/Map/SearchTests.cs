using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

/// <summary>What stands around waits for a hero who takes his time.</summary>
public sealed class SearchTests : IDisposable
{
    readonly MapWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_point_gives_its_things_to_a_hero_who_stands_still()
    {
        MapSearchPoint point = (MapSearchPoint)MapWorld.Map.GetSearchPointById(1)!;
        float seconds = point.GetMaxBarTime();
        world.Stand(point.Owner.Position, seconds - 0.2);
        Assert.Equal((0, true), (point.DropCount, point.IsProgressSearched));
        Assert.Equal((true, false), (point.goFull.IsOn, point.goEmpty.IsOn));

        // A step to the side, and the bar begins anew.
        BattleWorld.Hero.OnMove(0.3f, 0);
        world.Host.Run(0.1);
        BattleWorld.Hero.OnEndMove();
        world.Host.Run(seconds - 0.2);
        Assert.Equal(0, point.DropCount);
        world.Host.Run(0.4);
        Assert.Equal(1, point.DropCount);

        // A card among the things holds the battle until it is chosen.
        world.Host.RunUntil(() =>
        {
            UIManager.Instance.ClosePanel<UIBattleLearnPanel>();
            return point.IsFinish;
        }, 30);
        Assert.Equal((1, 12), MapWorld.Map.GetChapterSearchProgress());
    }

    /// <summary>Two stand side by side, and the gun touches both.</summary>
    [Fact]
    public void He_searches_what_his_gun_touches_and_only_the_nearest()
    {
        MapSearchPoint locker = (MapSearchPoint)MapWorld.Map.GetSearchPointById(2)!, suitcase = (MapSearchPoint)MapWorld.Map.GetSearchPointById(3)!;
        world.Stand(locker.Owner.Position + new Vector2(2.1f, 0), locker.GetMaxBarTime() + 0.2);
        Assert.Equal((1, false), (locker.DropCount, suitcase.IsProgressSearched));
        Assert.InRange(BattleWorld.Hero.GetPosition().X - locker.Owner.Position.X, 1.6f, 1.8f);
    }

    /// <summary>Ahead he has his gun, behind him only his back.</summary>
    [Theory]
    [InlineData(3, EFaceSide.Left, false, true)]
    [InlineData(3, EFaceSide.Right, false, false)]
    [InlineData(2, EFaceSide.Right, false, true)]
    [InlineData(2, EFaceSide.Left, true, false)]
    public void He_reaches_no_further_than_it_looks(float distance, EFaceSide side, bool isBehindDoor, bool isReached)
    {
        const int thing = 1101, door = 4;
        Vector2 place = isBehindDoor ? MapWorld.Map.GetMapBlock(door)!.Owner.Position - new Vector2(1, 0) : MapWorld.Map.GetSearchPointById(1)!.Owner.Position - new Vector2(8, 0);
        MapObj.CreateBox(1, place, [thing]);
        BattleWorld.Hero.SetFaceSide(side);
        world.Stand(place + new Vector2(distance, 0), 0.2);
        Assert.Equal(isReached, BattleWorld.Hero.AtHand != null);
    }

    [Fact]
    public void When_one_is_empty_he_goes_on_with_the_next_without_a_step()
    {
        const int thing = 1101;
        Vector2 place = MapWorld.Map.GetSearchPointById(1)!.Owner.Position - new Vector2(8, 0);
        for (int i = 0; i < 2; i++) MapObj.CreateBox(i + 1, place + new Vector2(i, 0), [thing]);
        world.Stand(place, 0);
        MapBox[] boxes = [.. MapWorld.Map.searchPointList.OfType<MapBox>()];
        world.Host.RunUntil(() => boxes[0].IsFinish, 10);
        Assert.False(boxes[1].IsFinish);
        Assert.True(BattleWorld.IsHeard("search"));
        world.Host.RunUntil(() => boxes[1].IsFinish, 10);
        world.Host.Run(0.1);
        Assert.False(BattleWorld.IsHeard("search"));
        Assert.Empty(world.Errors);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Whoever_walks_on_when_one_is_empty_isnt_heard_searching(int first)
    {
        Vector2 place = MapWorld.Map.GetSearchPointById(1)!.Owner.Position - new Vector2(8, 0);
        for (int i = 0; i < 2; i++) MapObj.CreateBox(i + 1, place + new Vector2(i == first ? 0 : 1, 0), [1101]);
        world.Stand(place, 0);
        MapBox[] boxes = [.. MapWorld.Map.searchPointList.OfType<MapBox>()];
        world.Host.RunUntil(() => boxes[first].IsFinish, 10);
        BattleWorld.Hero.OnMove(1, 0);
        world.Host.Run(0.1);
        Assert.False(BattleWorld.IsHeard("search"));
    }

    /// <summary>His way to it leads out of the reach of something else.</summary>
    [Fact]
    public void What_he_searches_is_heard_whatever_he_steps_away_from()
    {
        Vector2 place = MapWorld.Map.GetSearchPointById(1)!.Owner.Position - new Vector2(3.2f, 0);
        MapObj.CreateBox(1, place - new Vector2(2.5f, 0), []);
        BattleWorld.Hero.SetFaceSide(EFaceSide.Right);
        world.Stand(place, 0.6);
        Assert.True(BattleWorld.Hero.GetPosition().X > place.X + 1);
        Assert.True(BattleWorld.IsHeard("search"));
        BattleWorld.Hero.OnMove(1, 0);
        world.Host.Run(0.1);
        Assert.False(BattleWorld.IsHeard("search"));
    }

    [Fact]
    public void Holding_the_landing_place_calls_the_ship_once()
    {
        int calls = 0;
        MessageCenter.Register(MessageConst.StartExtraction, _ => calls++);
        Vector2 landing = MapWorld.Map.transExtraction.Position;
        world.Stand(landing, Constants.EXTRACTION_BAR_TIME - 0.5);
        world.Stand(landing + new Vector2(6, 0), 0.3);
        world.Stand(landing, Constants.EXTRACTION_BAR_TIME - 0.5);
        Assert.Equal(0, calls);
        world.Host.Run(1);
        world.Stand(landing + new Vector2(6, 0), 0.3);
        world.Stand(landing, Constants.EXTRACTION_BAR_TIME + 1);
        Assert.Equal(1, calls);
    }
}
