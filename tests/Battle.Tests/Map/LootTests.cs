using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>How loot falls, lies and is taken.</summary>
public class LootTests(MapWorld world) : IClassFixture<MapWorld>
{
    const int Silver = 1001, GoldItem = 1101, BigItem = 1104, Heal = 1021;

    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "1")]
    [InlineData(6, "1 1 1 1 1 1")]
    [InlineData(7, "2 2 2 1")]
    [InlineData(12, "2 2 2 2 2 2")]
    [InlineData(13, "3 3 3 3 1")]
    public void AHeapFallsApart(int count, string pieces)
    {
        int before = MapWorld.Hero.bagState.GetMoneyCount(Silver);
        List<MapSearchDrop> drops = MapObj.CreateDrop(Silver, count, Above(MapWorld.Hero.GetPosition()), MapWorld.Hero, MapSearchDrop.EAnimType.Fly);
        Assert.Equal(pieces.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length, drops.Count);
        Assert.True(world.Host.RunUntil(() => MapWorld.Hero.bagState.GetMoneyCount(Silver) == before + count, 5));
    }

    [Fact]
    public void ThingsThatFallTogetherLieSideBySide()
    {
        Vector2 place = Above(MapWorld.Map.GetBorn(21)!.goStart.Position);
        world.Stand(place + new Vector2(8, -1.5f), 0);
        List<MapSearchDrop> drops = [];
        for (int i = 0; i < 5; i++) drops.AddRange(MapObj.CreateDrop(GoldItem, 1, place, MapWorld.Hero, MapSearchDrop.EAnimType.Fly, (true, i)));
        world.Host.Run(1.2);
        float[] offsets = [.. drops.Select(drop => MathF.Round(drop.Owner.Position.X - place.X, 2))];
        drops.ForEach(drop => drop.Remove());
        Assert.Equal([0, 0.7f, -0.7f, 1.4f, -1.4f], offsets);
    }

    /// <summary>Whoever dies on a ladder may do so at the height of a floor.</summary>
    [Fact]
    public void NothingFallsIntoAFloor()
    {
        Vector2 floor = MapWorld.Map.GetBorn(24)!.goStart.Position;
        MapSearchDrop drop = MapObj.CreateDrop(GoldItem, 1, floor - new Vector2(0, 0.3f), MapWorld.Hero, MapSearchDrop.EAnimType.Fly)[0];
        world.Host.Run(1.2);
        float height = drop.Owner.Position.Y;
        drop.Remove();
        Assert.Equal(floor.Y, height, 0.01);
    }

    [Fact]
    public void NothingFallsIntoAWall()
    {
        List<MapSearchDrop> drops = [];
        for (int i = 0; i < 6; i++) drops.AddRange(MapObj.CreateDrop(GoldItem, 1, new(1, 1.5f), MapWorld.Hero, MapSearchDrop.EAnimType.Fly, (true, i)));
        world.Host.Run(1.2);
        Vector2[] places = [.. drops.Select(drop => drop.Owner.Position)];
        drops.ForEach(drop => drop.Remove());
        Assert.All(places, place => Assert.True(place.X > 0.32f && place.Y < 0.3f, $"{place}"));
    }

    [Fact]
    public void AFullBagLeavesThingsLyingUntilTheHeroComesBack()
    {
        int started = 0, finished = 0;
        GlobalReceiver onStart = _ => started++, onFinish = _ => finished++;
        MessageCenter.Register(MessageConst.BagFullStart, onStart);
        MessageCenter.Register(MessageConst.BagFullFinish, onFinish);
        Vector2 home = MapWorld.Map.GetBorn(Constants.PLAYER_BORN_ID)!.GetPosition();
        IBagState bag = MapWorld.Hero.bagState;
        List<Int2> filled = [];
        while (bag.CheckCanPlace(2, 3))
        {
            bag.MoneyPlaceFlyToBag(ConfigData.BattleMoney.Get(BigItem)!);
            filled = [.. ((PlayerBagState)bag).placedList.Keys];
        }
        MapSearchDrop drop = MapObj.CreateDrop(BigItem, 1, Above(home), MapWorld.Hero, MapSearchDrop.EAnimType.Fly)[0];
        world.Host.Run(1.2);
        Vector2 place = drop.Owner.Position;
        world.Stand(place, 0.5);
        Assert.Equal((1, 0), (started, finished));

        world.Stand(place + new Vector2(3, 0), 0.3);
        Assert.Equal((1, 1), (started, finished));
        foreach (Int2 cell in filled) bag.BagUnPlace(cell, true);
        world.Stand(place, 0.3);
        Assert.Contains(BigItem, ((PlayerBagState)bag).placedList.Values);
        MessageCenter.UnRegister(MessageConst.BagFullStart, onStart);
        MessageCenter.UnRegister(MessageConst.BagFullFinish, onFinish);
    }

    [Fact]
    public void AHealthyHeroLeavesMedicineAlone()
    {
        PlayerCharState hero = MapWorld.Hero;
        MapSearchDrop drop = MapObj.CreateDrop(Heal, 1, Above(hero.GetPosition()), hero, MapSearchDrop.EAnimType.Fly)[0];
        world.Host.Run(1.2);
        world.Stand(drop.Owner.Position, 0.4);
        Assert.True(drop.goHint.IsActive);
        hero.ModResource(new(-500, 0));
        int hurt = hero.resource.hp;
        world.Host.Run(1);
        Assert.Equal(hurt + (int)MathF.Ceiling(0.2f * hero.chaProp.hp), hero.resource.hp);
    }

    static Vector2 Above(Vector2 place) => place + new Vector2(0, 1.5f);
}
