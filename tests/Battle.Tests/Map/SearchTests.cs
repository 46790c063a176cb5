using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Battle;

/// <summary>What stands around waits for a hero who takes his time.</summary>
public class SearchTests(MapWorld world) : IClassFixture<MapWorld>
{
    [Fact]
    public void APointGivesItsThingsToAHeroWhoStandsStill()
    {
        MapSearchPoint point = (MapSearchPoint)MapWorld.Map.GetSearchPointById(1)!;
        float seconds = point.GetMaxBarTime();
        world.Stand(point.Owner.Position, seconds - 0.2);
        Assert.Equal((0, true), (point.DropCount, point.IsProgressSearched));
        Assert.Equal((true, false), (point.goFull.IsOn, point.goEmpty.IsOn));

        // A step to the side, and the bar begins anew.
        MapWorld.Hero.OnMove(0.3f, 0);
        world.Host.Run(0.1);
        MapWorld.Hero.OnEndMove();
        world.Host.Run(seconds - 0.2);
        Assert.Equal(0, point.DropCount);
        world.Host.Run(0.4);
        Assert.Equal(1, point.DropCount);

        // A card among the things holds the battle until it is chosen.
        Assert.True(world.Host.RunUntil(() =>
        {
            UIManager.Instance.ClosePanel<UIBattleLearnPanel>();
            return point.IsFinish;
        }, 30));
        Assert.Equal((1, 12), MapWorld.Map.GetChapterSearchProgress());
    }

    [Fact]
    public void HoldingTheLandingPlaceCallsTheShipOnce()
    {
        int calls = 0;
        GlobalReceiver count = _ => calls++;
        MessageCenter.Register(MessageConst.StartExtraction, count);
        Vector2 landing = MapWorld.Map.transExtraction.Position;
        world.Stand(landing, Constants.EXTRACTION_BAR_TIME - 0.5);
        world.Stand(landing + new Vector2(6, 0), 0.3);
        world.Stand(landing, Constants.EXTRACTION_BAR_TIME - 0.5);
        Assert.Equal(0, calls);
        world.Host.Run(1);
        world.Stand(landing + new Vector2(6, 0), 0.3);
        world.Stand(landing, Constants.EXTRACTION_BAR_TIME + 1);
        Assert.Equal(1, calls);
        MessageCenter.UnRegister(MessageConst.StartExtraction, count);
    }
}
