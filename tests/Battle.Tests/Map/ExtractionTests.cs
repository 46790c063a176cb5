using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>What falls from the sky before the ship comes.</summary>
public sealed class ExtractionTests : IDisposable
{
    readonly UnitWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>The hero waits indoors: foes burst on all floors and as far as a wide window shows, but no missile flies through a ceiling.</summary>
    [Fact]
    public void Missiles_burst_on_the_roofs_and_clear_all_that_one_sees()
    {
        world.Host.WindowShape = 16 / 9f;
        UnitWorld.Disarm(BattleWorld.Hero);
        BattleWorld.Hero.SetPosition(new(28.8f, 7.04f));
        world.Host.Run(0.5);
        float besideScreen = BattleWorld.Battle.sceneCamera.View.Z + 3;
        EnemyCharState[] foes = [.. ((Vector2[])[new(31, 7.04f), new(26, 0), new(24, 14.08f), new(besideScreen, 7.04f)]).Select(place => world.Spawn(2001, place))];
        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        HashSet<Vector2> places = [];
        world.Host.RunUntil(() =>
        {
            List<ExtractionBomb> bombs = [];
            BattleRoot.GetLayer(BattleRoot.BehindHero).GetAllBelow(bombs);
            places.UnionWith(bombs.Select(static bomb => bomb.Owner.Position));
            return MapObj.Instance.goSpaceship.IsActive;
        }, 5);
        Assert.NotEmpty(places);
        Assert.All(places, static place => Assert.True(MapObj.GetRoom(place + new Vector2(0, 1)) is null or { IsTerrace: true }, $"A missile bursts in the room at {place}."));
        Assert.All(foes, static foe => Assert.False(foe.prefab.IsActive));
    }

    /// <summary>Some coins still fly, others have just been counted.</summary>
    [Fact]
    public void All_coins_are_counted_at_the_victory_and_only_once()
    {
        UnitWorld.Disarm(BattleWorld.Hero);
        int before = BattleWorld.Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver);
        for (int i = 0; i < 8; i++)
        {
            MapObj.CreateDrop((int)EBattleMoneyId.Silver, 1, BattleWorld.Hero.GetPosition() + new Vector2(0, 2), BattleWorld.Hero, MapSearchDrop.EAnimType.Fly);
            world.Host.Run(0.2);
        }
        BattleWorld.Battle.GetModule<PVEManager>()!.Win();
        world.Host.Run(1);
        Assert.Equal(before + 8, BattleWorld.Hero.bagState.GetMoneyCount(EBattleMoneyId.Silver));
        List<MapSearchDrop> left = [];
        BattleRoot.GetLayer(EBattleLayer.SearchDrop).GetAllBelow(left);
        Assert.DoesNotContain(left, static drop => drop.IsSilver && drop.Owner.IsActive);
    }
}
