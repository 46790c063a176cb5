/*
 * Checks which cards UnitLearn offers, which it lets the player learn, and how learning empties
 * its pool. GetLearnChoose takes the number of cards, whether new weapons are wanted, the quality
 * weights and a list of cards already shown, which it may empty. Most tests use the hero's own
 * deck. Those that depend on the chapter or on weapon levels set these first and then Init a deck
 * of their own.
 */
using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>Which cards are offered, and when.</summary>
public sealed class OfferTests : IDisposable
{
    const int FireFlask = 200;

    readonly BattleWorld world = new();
    readonly UnitLearn learn = BattleWorld.Battle.units.GetPlayerChar()!.unitLearn;

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_chapters_own_cards_come_first_until_they_are_learnt()
    {
        Assert.Contains(FireFlask, Offer(1, true));
        // The weights allow quality 3 alone for the first draw, and the chapter's card 101 is
        // expected whenever it can still be learnt.
        Assert.Equal([101], Offer(1, false, new() { Weight1_3 = 1 }));
        Forget(FireFlask);
        Forget(101);
        Assert.DoesNotContain(FireFlask, Offer(9, true));
        Assert.DoesNotContain(101, Offer(9, false, new() { Weight1_2 = 1, Weight2_2 = 1, Weight3_2 = 1 }));

        // The chapter must be set before Init. Here no card of the chapter's own goes first, so
        // the weights decide, and twenty rounds would show a stray quality.
        ChapterManager.Instance.ChapterId = 2;
        UnitLearn replay = new();
        replay.Init(BattleWorld.Battle.units.GetPlayerChar()!);
        Assert.All(Enumerable.Range(0, 20), _ => Assert.Equal(3, (int)replay.GetLearnChoose(1, false, new() { Weight1_3 = 1 }, null)[0].Quality));
    }

    [Fact]
    public void Each_draw_has_its_own_qualities()
    {
        // Card 101 would otherwise take a draw ahead of the weights.
        Forget(101);
        // The first number in a name is the draw, the second the quality: draw 1 can only give 2,
        // draw 2 only 3, draw 3 only 4.
        BattleLearnWeight.Data weights = new() { Weight1_2 = 1, Weight2_3 = 1, Weight3_4 = 1 };
        for (int i = 0; i < 20; i++) Assert.Equal([2, 3, 4], Qualities(3, weights));

        // A gem may add a quality that the row leaves out, or take one away.
        BattleWorld.Battle.data.LearnQualityWeightOffset[2] = -1;
        // Weight 1 and offset -1 make 0, so no quality is left to draw and the offer is empty.
        Assert.Empty(Qualities(1, new() { Weight1_2 = 1 }));
        BattleWorld.Battle.data.LearnQualityWeightOffset[5] = 1;
        Assert.Equal([5], Qualities(1, new() { Weight1_2 = 1 }));
    }

    [Fact]
    public void An_upgrade_needs_its_weapon_its_forerunner_and_enough_of_its_like()
    {
        bool CanLearn(int card) => learn.CanLearnChoose(BattleLearn.Get(card)!);
        // At the start 201 lacks its weapon, 106 its forerunner 102, and 105 enough upgrades of
        // the rifle.
        Assert.Equal((true, false, false, false), (CanLearn(103), CanLearn(201), CanLearn(106), CanLearn(105)));
        learn.Learn(102, false);
        Assert.Equal((true, false), (CanLearn(106), CanLearn(105)));
        learn.Learn(103, false);
        learn.Learn(FireFlask, false);
        Assert.Equal((true, true), (CanLearn(105), CanLearn(201)));
        // Cards 102 and 103 count as upgrades; the flask, a new weapon, does not.
        Assert.Equal((2, "{\"Comet Rifle\":2}"), (learn.GetLearnUpgradeCount(), learn.GetAllWeaponUpgradeCount()));
    }

    [Fact]
    public void Some_cards_come_only_with_their_weapons_level()
    {
        const int Rifle = 100;
        PlayerCharState hero = BattleWorld.Battle.units.GetPlayerChar()!;
        // Set before Init. At level 5 the deck takes 191 and 192 but passes over 193.
        hero.data.LevelDic = new() { [Rifle] = 5 };
        UnitLearn deck = new();
        deck.Init(hero);
        foreach (int card in (int[])[191, 192, 193]) deck.Learn(card, false);
        Assert.Equal([191, 192], deck.learnedIdList);
    }

    /// <summary>The rifle's level brings one of its cards a second time.</summary>
    [Fact]
    public void No_offer_shows_the_same_card_twice()
    {
        PlayerCharState hero = BattleWorld.Battle.units.GetPlayerChar()!;
        hero.data.LevelDic = new() { [100] = 5 };
        UnitLearn deck = new();
        deck.Init(hero);
        // Two rifle upgrades open 105, so that both it and its double 192 could be offered.
        deck.Learn(102, false);
        deck.Learn(103, false);
        Assert.True(deck.CanLearnChoose(BattleLearn.Get(105)!) && deck.CanLearnChoose(BattleLearn.Get(192)!));
        // Asking for 99 draws more than there can be, so a double could not stay out by mere
        // chance.
        int[] offer = [.. deck.GetLearnChoose(99, false, new() { Weight1_4 = 1, Weight2_4 = 1, Weight3_4 = 1 }, null).Select(card => card.ID)];
        Assert.Single(offer.Intersect([105, 192]));
    }

    [Fact]
    public void A_card_can_be_learnt_as_often_as_it_says()
    {
        int told = 0;
        MessageCenter.Register(MessageConst.BattleCardSelected, _ => told++);
        int before = learn.GetRemainPoolCount(EBattleLearnType.Upgrade);
        learn.Learn(103, false);
        // Card 103 can be learnt twice, so after the first time it still counts as one card in the
        // pool.
        Assert.Equal(before, learn.GetRemainPoolCount(EBattleLearnType.Upgrade));
        learn.Learn(103, true);
        learn.Learn(103, false);
        // Three calls, but only two are told and the pool shrinks by one: the card was used up
        // after the second.
        Assert.Equal((before - 1, 2), (learn.GetRemainPoolCount(EBattleLearnType.Upgrade), told));
        Assert.Equal(2, BattleLearn.Get(103)!.StudyNum);
    }

    [Fact]
    public void New_weapons_come_back_only_when_others_run_out()
    {
        Forget(FireFlask);
        int[] all = Offer(9, true);
        Assert.DoesNotContain(FireFlask, all);
        List<BattleLearn.Data> shown = [.. all.Where(static card => card != 500).Select(static card => BattleLearn.Get(card)!)];
        // Every other weapon has been shown, so 500 is the only one left. The list stays as it
        // was, since nothing had to come back.
        Assert.Equal([500], [.. learn.GetLearnChoose(1, true, null, shown).Select(card => card.ID)]);
        Assert.Equal(all.Length - 1, shown.Count);
        // Now the one unseen card is not enough. The shown ones are put back to fill the offer,
        // and the caller's list is emptied.
        Assert.Equal(all.Length, learn.GetLearnChoose(all.Length, true, null, shown).Count);
        Assert.Empty(shown);
    }

    [Fact]
    public void What_was_shown_comes_back_only_when_it_can_still_be_learnt()
    {
        Forget(FireFlask);
        Forget(300);
        // Card 300 is learnt out and 103 is an upgrade, not a new weapon, so of the three only 500
        // may return.
        List<BattleLearn.Data> shown = [BattleLearn.Get(300)!, BattleLearn.Get(103)!, BattleLearn.Get(500)!];
        int[] offered = [.. learn.GetLearnChoose(3, true, null, shown).Select(card => card.ID)];
        Assert.Contains(500, offered);
        Assert.Empty(offered.Intersect([103, 300]));
    }

    /// <summary>Takes a card out of the game.</summary>
    void Forget(int card)
    {
        // A card leaves the pool only when learnt StudyNum times, so learning it once would not
        // do.
        for (int left = BattleLearn.Get(card)!.StudyNum; left > 0; left--) learn.Learn(card, true);
    }

    /// <summary>
    /// New weapons get an empty list of shown cards, upgrades none at all.
    /// </summary>
    int[] Offer(int count, bool isNewSkill, BattleLearnWeight.Data? weights = null) =>
        [.. learn.GetLearnChoose(count, isNewSkill, weights, isNewSkill ? [] : null).Select(card => card.ID)];

    /// <summary>
    /// Sorted, so a test sees which qualities came but not in which order.
    /// </summary>
    int[] Qualities(int count, BattleLearnWeight.Data weights) => [.. learn.GetLearnChoose(count, false, weights, null).Select(card => (int)card.Quality).Order()];
}
