/*
 * Drops things with MapObj.CreateDrop and checks how they split, where they land and when the hero
 * takes them. A test lets the host run until the things lie still, places the hero with
 * world.Stand, and then reads the bag, the hints or the messages. Where he mustn't take a thing
 * too early, he is first put out of its reach. The last test concerns the pool of mods, which is
 * compared between one battle and the next.
 */
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>How loot falls, lies and is taken.</summary>
public sealed class LootTests : IDisposable
{
    const int Silver = 1001, GoldItem = 1101, BigItem = 1104, Heal = 1021, Card = (int)EBattleMoneyId.SkillUpgrade2;

    readonly MapWorld world = new();

    static PlayerCharState Hero => BattleWorld.Hero;

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The text lists the pieces of a heap, and their number is compared with the drops: 7 falls as
    /// "2 2 2 1", four drops, and 13 as five. The bag must then gain the full count.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "1")]
    [InlineData(6, "1 1 1 1 1 1")]
    [InlineData(7, "2 2 2 1")]
    [InlineData(12, "2 2 2 2 2 2")]
    [InlineData(13, "3 3 3 3 1")]
    public void A_heap_falls_apart(int count, string pieces)
    {
        int before = Hero.bagState.GetMoneyCount(Silver);
        List<MapSearchDrop> drops = MapObj.CreateDrop(Silver, count, Above(Hero.GetPosition()), Hero, MapSearchDrop.EAnimType.Fly);
        Assert.Equal(pieces.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length, drops.Count);
        world.Host.RunUntil(() => Hero.bagState.GetMoneyCount(Silver) == before + count, 5);
    }

    [Fact]
    public void Things_that_fall_together_lie_side_by_side()
    {
        Vector2 place = Above(MapWorld.Map.GetBorn(21)!.goStart.Position);
        // Eight units away the hero doesn't collect the things while they fall; the -1.5 takes
        // back the height that Above added.
        world.Stand(place + new Vector2(8, -1.5f), 0);
        List<MapSearchDrop> drops = [];
        for (int i = 0; i < 5; i++) drops.AddRange(MapObj.CreateDrop(GoldItem, 1, place, Hero, MapSearchDrop.EAnimType.Fly, (true, i)));
        world.Host.Run(2.4);
        // The index passed with each drop spreads them in turn to the right and left, 0.7 apart,
        // with the first in the middle.
        Assert.Equal([0, 0.7f, -0.7f, 1.4f, -1.4f], drops.Select(drop => MathF.Round(drop.Owner.Position.X - place.X, 2)));
    }

    /// <summary>Whoever dies on a ladder may do so at the height of a floor.</summary>
    [Fact]
    public void Nothing_falls_into_a_floor()
    {
        Vector2 floor = MapWorld.Map.GetBorn(24)!.goStart.Position;
        // Starts 0.3 below the floor's surface and must still come to rest on it.
        MapSearchDrop drop = MapObj.CreateDrop(GoldItem, 1, floor - new Vector2(0, 0.3f), Hero, MapSearchDrop.EAnimType.Fly)[0];
        world.Host.Run(1.2);
        Assert.Equal(floor.Y, drop.Owner.Position.Y, 0.01);
    }

    [Fact]
    public void Nothing_falls_into_a_wall()
    {
        List<MapSearchDrop> drops = [];
        // Spread 0.7 apart from x = 1, the fifth thing would lie at 1 - 1.4 = -0.4, inside the
        // wall. All must stay right of 0.32 and still reach the ground.
        for (int i = 0; i < 6; i++) drops.AddRange(MapObj.CreateDrop(GoldItem, 1, new(1, 1.5f), Hero, MapSearchDrop.EAnimType.Fly, (true, i)));
        world.Host.Run(2.4);
        Assert.All(drops.Select(drop => drop.Owner.Position), place => Assert.True(place.X > 0.32f && place.Y < 0.3f, $"{place}"));
    }

    /// <summary>He may make room on the spot.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_full_bag_leaves_things_lying_until_there_is_room(bool goesAway)
    {
        int started = 0, finished = 0;
        MessageCenter.Register(MessageConst.BagFullStart, _ => started++);
        MessageCenter.Register(MessageConst.BagFullFinish, _ => finished++);
        Vector2 home = MapWorld.Map.GetBorn(Constants.PLAYER_BORN_ID)!.GetPosition();
        IBagState bag = Hero.bagState;
        List<Int2> filled = [];
        // Fills the bag until no 2 by 3 space is left. filled is a copy of the occupied cells, so
        // they can be emptied below without changing the list being walked.
        while (bag.CheckCanPlace(2, 3))
        {
            bag.MoneyPlaceFlyToBag(ConfigData.BattleMoney.Get(BigItem)!);
            filled = [.. ((PlayerBagState)bag).placedList.Keys];
        }
        MapSearchDrop drop = MapObj.CreateDrop(BigItem, 1, Above(home), Hero, MapSearchDrop.EAnimType.Fly)[0];
        world.Host.Run(1.2);
        Vector2 place = drop.Owner.Position;
        world.Stand(place, 0.5);
        Assert.Equal((1, 0), (started, finished));

        // Going away ends the message by itself; staying ends it only once there is room. Both
        // ways lead to one start and one finish, so coming back with room must not start it again.
        if (goesAway)
        {
            world.Stand(place + new Vector2(3, 0), 0.3);
            Assert.Equal((1, 1), (started, finished));
        }
        foreach (Int2 cell in filled) bag.BagUnPlace(cell, true);
        world.Stand(place, 0.3);
        // Once the cells are free, standing there again puts the thing into the bag.
        Assert.Contains(BigItem, ((PlayerBagState)bag).placedList.Values);
        Assert.Equal((1, 1), (started, finished));
    }

    [Fact]
    public void A_healthy_hero_leaves_medicine_alone()
    {
        MapSearchDrop drop = MapObj.CreateDrop(Heal, 1, Above(Hero.GetPosition()), Hero, MapSearchDrop.EAnimType.Fly)[0];
        world.Host.Run(1.2);
        world.Stand(drop.Owner.Position, 0.4);
        Assert.True(drop.goHint.IsActive);
        BattleWorld.Battle.Pause();
        // The hint has to go at once, without a frame, when the battle is paused.
        Assert.False(drop.goHint.IsActive);
        BattleWorld.Battle.Resume();
        world.Stand(drop.Owner.Position + new Vector2(1.2f, 0), 0.1);
        Assert.True(drop.goHint.IsActive);
        // He runs on: the words go with him until he has read them.
        Hero.OnMove(1, 0);
        world.Host.Run(0.5);
        Assert.True(drop.goHint.IsActive);
        Assert.Equal(Hero.HintPlace.X, drop.goHint.Position.X, 0.2f);
        // Together with the half second before, he has run for 1.1 seconds, after which the words
        // are gone although he never stopped.
        world.Host.Run(0.6);
        Assert.False(drop.goHint.IsActive);
        Hero.OnEndMove();
        world.Stand(drop.Owner.Position, 2.5);
        Assert.True(drop.goHint.IsActive);
        // He stays to fight there, and knows it by now.
        world.Host.Run(1);
        Assert.False(drop.goHint.IsActive);
        // Now that he is hurt, the medicine he is standing on gets taken without another step.
        Hero.ModResource(new(-500, 0));
        int hurt = Hero.resource.hp;
        world.Host.Run(1);
        // It heals a fifth of his full health, rounded up: of 1001 that is 200.2, so 201.
        Assert.Equal(hurt + (int)MathF.Ceiling(0.2f * Hero.chaProp.hp), Hero.resource.hp);
    }

    /// <summary>The battle would flash up between two choices.</summary>
    [Fact]
    public void Whoever_takes_a_card_takes_all_around_it_and_they_count_at_once()
    {
        Vector2 place = Above(MapWorld.Map.GetBorn(21)!.goStart.Position);
        world.Stand(place + new Vector2(8, -1.5f), 0);
        List<MapSearchDrop> cards = [];
        for (int i = 0; i < 5; i++) cards.AddRange(MapObj.CreateDrop(Card, 1, place, Hero, MapSearchDrop.EAnimType.Fly, (true, i)));
        // The sixth card lies seven units to the left of the heap and must be taken along with it.
        cards.AddRange(MapObj.CreateDrop(Card, 1, place - new Vector2(7, 0), Hero, MapSearchDrop.EAnimType.Fly));
        world.Host.Run(2.4);
        // One more still falls.
        MapObj.CreateDrop(Card, 1, place, Hero, MapSearchDrop.EAnimType.Fly, (true, 0));
        world.Stand(cards[4].Owner.Position, 0);
        // Stops at the first frame in which any card counts. Finding 6 there shows that those on
        // the ground came in together; the seventh, still falling, isn't among them.
        world.Host.RunUntil(static () => Hero.bagState.GetMoneyCount(Card) > 0, 5);
        Assert.Equal(6, Hero.bagState.GetMoneyCount(Card));
    }

    /// <summary>Both would stand over his head.</summary>
    [Fact]
    public void He_is_told_one_thing_at_a_time()
    {
        MapSearchDrop[] heals = [.. Enumerable.Range(0, 2).SelectMany(static _ => MapObj.CreateDrop(Heal, 1, Above(Hero.GetPosition()), Hero, MapSearchDrop.EAnimType.JustDown))];
        world.Host.Run(1.2);
        world.Stand(heals[0].Owner.Position + new Vector2(3, 0), 0.1);
        // Halfway between the two he is in reach of both, yet only one hint may show.
        world.Stand((heals[0].Owner.Position + heals[1].Owner.Position) / 2, 0.4);
        Assert.Single(heals, static heal => heal.goHint.IsActive);
        // Nor the same thing twice.
        world.Host.Run(3);
        Assert.DoesNotContain(heals, static heal => heal.goHint.IsActive);
    }

    [Fact]
    public void Mods_are_found_for_weapons_that_he_has_and_only_once()
    {
        const int Drum = 1, Found = 1201, ForBlades = 1212;
        Assert.Contains(Found, BattleWorld.Battle.data.modPool);
        Assert.DoesNotContain(ForBlades, BattleWorld.Battle.data.modPool);
        // Marks the mod as owned. The pool belongs to the battle's data, so the change shows only
        // after this battle is left and another started.
        WeaponManager.Instance.ModDic[Drum] = true;
        BattleWorld.Battle.ExitBattle();
        world.Host.Run(1);
        world.StartBattle();
        Assert.DoesNotContain(Found, BattleWorld.Battle.data.modPool);
    }

    /// <summary>
    /// Raises a place by 1.5, so that what is dropped there has some way to fall.
    /// </summary>
    static Vector2 Above(Vector2 place) => place + new Vector2(0, 1.5f);
}
