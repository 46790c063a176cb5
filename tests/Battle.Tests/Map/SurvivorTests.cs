using Engine.Physics;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>People on the map, and what keeps them on the ladders.</summary>
public sealed class SurvivorTests : IDisposable
{
    readonly MapWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_rescued_survivor_gives_something_and_runs_to_the_landing_place()
    {
        MapSurvivor survivor = MapWorld.Map.Owner.Scene!.Roots.Select(root => root.GetBelow<MapSurvivor>()).First(found => found != null)!;
        int rescued = 0;
        MessageCenter.Register(MessageConst.BattleSurvivorRescued, _ => rescued++);
        Vector2 beside = survivor.Owner.Position + new Vector2(1, 0);
        world.Stand(beside, Constants.SURVIVOR_BAR_TIME - 0.3);
        Assert.True(survivor.goHintRoot.IsActive);
        Assert.Equal(0, rescued);

        world.Host.Run(0.5);
        Assert.Equal(1, rescued);
        Assert.Equal([survivor.SurvivorId], BattleWorld.Hero.data.SurvivorRescuedList);
        int drops = Drops();
        world.Host.Run(2);
        Assert.True(Drops() > drops);

        Assert.True(world.Host.RunUntil(() => survivor.IsRescued, 40));
        Vector2 landing = MapWorld.Map.transExtraction.Position;
        Assert.InRange(survivor.Owner.Position.X, landing.X - MapWorld.Map.extractionX - 0.2f, landing.X + MapWorld.Map.extractionX + 0.2f);
        Assert.Equal(landing.Y, survivor.Owner.Position.Y, 0.2f);
        Assert.Equal(1, rescued);

        static int Drops() => BattleRoot.GetLayer(EBattleLayer.SearchDrop).Children.Count;
    }

    /// <summary>The lid lies on the ladder from the second room to the fourth.</summary>
    [Theory]
    [InlineData(4.2f, 0)]
    [InlineData(7.04f, 7.04f)]
    public void A_lid_throws_climbers_down_and_carries_whoever_stands_on_it(float before, float after)
    {
        const float ladder = 53.76f;
        SceneObject lid = new("Lid") { Position = new(ladder, 6.4f), Layer = Layers.Number(Constants.LAYER_BLOCK_TO_PLAYER) };
        BoxCollider box = lid.Add<BoxCollider>();
        box.Size = new(1.6f, 1.28f);
        box.IsTrigger = true;
        lid.Add<MapLadderLock>().mCollider = box;
        world.Stand(new(ladder, before), 0.1);
        Assert.Equal(after, BattleWorld.Hero.GetPosition().Y, 0.05f);
        Assert.False(box.IsTrigger);
    }
}
