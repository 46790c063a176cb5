/*
 * Checks how money is added, spent, exchanged and granted, and how stones given as rewards are
 * counted. MoneyManager holds the amounts by id in moneys, which some tests write directly to set
 * a starting point. Payments that need consent go through the static PriceAsked event, so a test
 * adds its handler and takes it off again. Where saving matters, session.Restart loads the record
 * anew.
 */
using ConfigData;
using Structure;

namespace Game.Tests.Managers;

public sealed class MoneyTests : IDisposable
{
    const int Gold = 2, Gem = 6, NoSuchMoney = 77777;

    readonly Session session = new();
    /// <summary>
    /// Belongs to the session started above. After session.Restart the tests read
    /// MoneyManager.Instance again instead of this field.
    /// </summary>
    readonly MoneyManager money = MoneyManager.Instance;

    public void Dispose() => session.Dispose();

    /// <summary>
    /// The sum is held between 0 and int.MaxValue: 4 - 10 gives 0, and int.MaxValue - 5 + 10 stays
    /// at the top instead of turning negative.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 100), InlineData(4, -10, 0), InlineData(4, 0, 4)]
    [InlineData(int.MaxValue - 5, 10, int.MaxValue), InlineData(int.MaxValue, int.MaxValue, int.MaxValue), InlineData(0, int.MinValue, 0)]
    public void An_amount_stays_between_nothing_and_the_largest_number(int before, int change, int after)
    {
        money.moneys[Gold] = before;
        money.AddMoney(Gold, change, ItemTransactionPlacement.gm);
        Assert.Equal(after, money.GetMoneyNum(Gold));
    }

    [Fact]
    public void Unknown_money_is_never_stored_and_nothing_is_always_affordable()
    {
        money.AddMoney(NoSuchMoney, 5, ItemTransactionPlacement.gm);
        Assert.False(money.moneys.ContainsKey(NoSuchMoney));
        Assert.True(money.CheckMoney(NoSuchMoney, 0));
        Assert.True(money.CheckMoney(new List<MoneyData>()));
        money.AddMoney(Gold, 5, ItemTransactionPlacement.gm);
        // There is enough gold but no gem, and one missing currency is enough to refuse the whole
        // price.
        Assert.False(money.CheckMoney([new MoneyData(Gold, 5), new MoneyData(MoneyType.Gem, 1)]));
        Assert.Empty(session.Errors);
    }

    /// <summary>He may answer hours later, when the price or his gems are others.</summary>
    [Theory]
    [InlineData(50, 100, 50, "50")]
    [InlineData(30, 100, 70, "50")]
    [InlineData(80, 100, 20, "50 80")]
    [InlineData(50, 49, 49, "50")]
    [InlineData(null, 100, 100, "50")] // it can't be had any more
    public void What_gems_buy_is_asked_for_again_with_the_answer(int? price, int gems, int left, string questions)
    {
        Queue<Func<bool>> answers = [];
        List<int> asked = [];
        int? now = 50;
        int given = 0;
        money.moneys[Gem] = 100;
        MoneyManager.PriceAsked += Ask;
        // Pay takes the price as a function, so it can read it again when the answer comes; null
        // means the goods are gone. True here says nothing about payment: the question is open,
        // and no gem has moved.
        Assert.True(MoneyManager.Pay(() => now is { } num ? new(Gem, num) : null, "", ItemTransactionPlacement.gm, () => given++));
        Assert.Equal((0, 100), (given, money.GetMoneyNum(Gem)));
        (now, money.moneys[Gem]) = (price, gems);
        // Answering may raise a new question, hence the queue. A price that fell to 30 is taken at
        // once, while one that rose to 80 is asked for again. With 49 gems the answer returns
        // false; for goods that are gone it returns true but takes and gives nothing.
        bool isAffordable = true;
        while (answers.TryDequeue(out Func<bool>? yes)) isAffordable = yes();
        MoneyManager.PriceAsked -= Ask;
        Assert.Equal((left, left < gems ? 1 : 0, gems >= 50), (money.GetMoneyNum(Gem), given, isAffordable));
        Assert.Equal(questions, string.Join(' ', asked));

        void Ask(MoneyData price, string goods, Func<bool> yes)
        {
            asked.Add(price.num);
            answers.Enqueue(yes);
        }
    }

    /// <summary>What he has saved for a day goes at no single tap, whatever he has said about gems.</summary>
    [Theory, InlineData(9_999, false), InlineData(10_000, true)]
    public void Dear_goods_ask_before_they_take_gold(int price, bool asks)
    {
        AccountManager.Instance.NoToggleCostGemNotice = true;
        money.moneys[(int)MoneyType.Gold] = 20_000;
        Func<bool>? answer = null;
        MoneyManager.PriceAsked += Ask;
        Assert.True(MoneyManager.Pay(() => new(MoneyType.Gold, price), "", ItemTransactionPlacement.gm, static () => { }));
        MoneyManager.PriceAsked -= Ask;
        // At 9,999 the gold is gone already; at 10,000 the full 20,000 must still be there until
        // the answer is given.
        Assert.Equal((asks, asks ? 20_000 : 20_000 - price), (answer != null, money.GetMoneyNum(MoneyType.Gold)));
        if (answer != null) Assert.True(answer());
        Assert.Equal(20_000 - price, money.GetMoneyNum(MoneyType.Gold));

        void Ask(MoneyData price, string goods, Func<bool> yes) => answer = yes;
    }

    [Fact]
    public void Tickets_of_an_event_that_is_over_are_exchanged_at_their_rate()
    {
        const int Ticket = 11;
        Int2 worth = MoneyConfig.Get(Ticket)!.ExchangeMoney;
        money.AddMoney(Ticket, 3, ItemTransactionPlacement.gm);
        int before = money.GetMoneyNum(worth.x);
        MoneyManager.CleanExchangeMoney(Ticket, ItemTransactionPlacement.gm);
        // In worth, x is the currency received and y the amount for one ticket.
        Assert.Equal((0, before + 3 * worth.y), (money.GetMoneyNum(Ticket), money.GetMoneyNum(worth.x)));
    }

    [Fact]
    public void Whatever_a_listener_or_a_dot_does_all_of_a_reward_arrives_and_is_saved()
    {
        int heard = 0;
        foreach (int message in (int[])[MessageConst.MoneyChanged, MessageConst.UIPlayerLvUp, MessageConst.UIPlayerExpUp])
        {
            MessageCenter.Register(message, _ => throw new InvalidOperationException("listener"));
            // Registered after the listener that throws, so it is reached only if the failure of
            // one doesn't stop the next.
            MessageCenter.Register(message, _ => heard++);
        }
        foreach (EFunction dot in (EFunction[])[EFunction.Weapon, EFunction.LevelPass, EFunction.Store])
        {
            // Opens the features, so that their failing dots can take part while the reward is
            // granted.
            FunctionUnlock.Get(dot)!.ParamArgs1 = [1];
            RedDotMgr.Instance.SetCheckFunc(dot, () => throw new InvalidOperationException("dot"));
        }
        FunctionUnlockMgr.Instance.CheckAll(false);
        int gold = money.GetMoneyNum(Gold);

        money.Grant(new() { moneyList = [new(MoneyType.Exp, 30), new(Gold, 7)], stoneList = [new(1101, 2)] }, ItemTransactionPlacement.gm);
        Assert.True(heard >= 5);
        // The 30 experience make two levels, so the gold is two level rewards plus the 7 granted
        // directly.
        int levelGold = 2 * Constants.PLAYER_LV_UP_REWARD_MONEY.Find(gift => gift.id == Gold)!.num;
        session.Restart();
        Assert.Equal((3, gold + levelGold + 7), (AccountManager.Instance.PlayerLv, MoneyManager.Instance.GetMoneyNum(Gold)));
        Assert.Equal(2, StoneManager.Instance.stoneDatas.Values.Sum(stone => stone.count));
    }

    [Fact]
    public void Tokens_become_pieces_of_weapons_that_the_player_may_use()
    {
        List<MoneyData> reward = [new(Gold, 100), new(MoneyType.RandomWeaponPiece, 3), new(Gold, 50)];
        List<int> pool = MoneyManager.GetWeaponPiecePool();
        Assert.Contains(4005, pool);
        Assert.DoesNotContain(4006, pool);

        List<MoneyData> merged = MoneyManager.ExchangeRewards(reward, ratio: 2).moneyList;
        // The two gold entries become one: (100 + 50) * 2 = 300. Without merging they stay 200 and
        // 100, with the six pieces between them in the token's place.
        Assert.Equal((Gold, 300), (merged[0].id, merged[0].num));
        Assert.Equal(6, merged[1..].Sum(piece => piece.num));
        Assert.All(merged[1..], piece => Assert.Contains(piece.id, pool));

        List<MoneyData> single = MoneyManager.ExchangeRewards(reward, ratio: 2, mergeResult: false).moneyList;
        Assert.Equal((200, 100, 6), (single[0].num, single[^1].num, single[1..^1].Sum(piece => piece.num)));
        // The list passed in must keep its amounts, as the same reward may be exchanged again.
        Assert.Equal([100, 3, 50], reward.Select(one => one.num));
    }

    [Fact]
    public void Fixed_gems_join_those_that_were_drawn_and_leave_the_table_alone()
    {
        List<StoneData> drawn = [new(501, 1)];
        int[] ids = [501, 502], nums = [2, 0];
        MoneyManager.ApplyExtraStones(drawn, ids, nums);
        MoneyManager.ApplyExtraStones(drawn, ids, nums);
        // 1 + 2 + 2 = 5. Stone 502 has the amount 0 and gets no entry.
        Assert.Equal([(501, 5)], drawn.Select(stone => (stone.id, stone.count)));
        Assert.Equal([2, 0], nums);
        MoneyManager.ApplyExtraStones(drawn, [503, 503], [1, 2]);
        // The id 503 was not among the drawn stones before the call, so its two amounts stay
        // separate entries.
        Assert.Equal([5, 1, 2], drawn.Select(stone => stone.count));
    }

    [Fact]
    public void Tokens_left_in_the_record_become_pieces_at_the_next_start()
    {
        money.moneys[(int)MoneyType.RandomWeaponPiece] = 5;
        money.Save();
        session.Restart();
        Assert.Equal(0, MoneyManager.Instance.GetMoneyNum(MoneyType.RandomWeaponPiece));
        Assert.Equal(5, MoneyManager.GetWeaponPiecePool().Sum(MoneyManager.Instance.GetMoneyNum));
    }

    [Fact]
    public void A_gem_that_is_given_again_and_again_counts_each_time_once()
    {
        StoneData gift = new(1101, 1);
        // If the manager kept the gift itself as its entry, each round would double it, 1, 2, 4,
        // and change the caller's object.
        for (int i = 0; i < 3; i++) StoneManager.Instance.AddStone(gift);
        Assert.Equal((3, 1), (StoneManager.Instance.GetStoneData(1101)!.count, gift.count));
    }

    [Fact]
    public void The_bag_of_a_quality_gives_each_gem_once_and_then_leaves_them()
    {
        StoneManager stones = StoneManager.Instance;
        stones.StoneQualityPool[EQuality.Quality1] = [1101, 1101, 1201];
        List<StoneData> gifts = [new(2101, 3), new(2101, 1), new(2101, 1), new(2101, 1)];
        stones.StoneExchange(gifts);
        // The order of drawing is left open, so the ids are sorted first. The bag is empty after
        // three draws and the fourth gift keeps its id; amounts don't change.
        Assert.Equal([1101, 1101, 1201], gifts[..3].Select(gift => gift.id).Order());
        Assert.Equal((2101, 3), (gifts[3].id, gifts[0].count));
    }

    [Fact]
    public void Spending_power_fills_the_fund_by_one_level_at_a_time()
    {
        GamePlay.ABConfig.petABConfig = new() { Open = true };
        FunctionUnlock.Get(EFunction.LevelPassPower)!.ParamArgs1 = [1];
        FunctionUnlockMgr.Instance.CheckAll(true);
        ChapterManager chapters = ChapterManager.Instance;
        LevelPassManager.Instance.CheckPowerFundReset();
        chapters.PowerLv = 1;
        int[] steps = Constants.POWER_FUND_LEVEL_UP_EXP;
        // Enough for two levels, but one payment raises the level once and carries steps[2] over.
        // The next single point lifts it to level 3 and leaves 1.
        money.CostMoney(MoneyType.Power, steps[1] + steps[2], ItemTransactionPlacement.power_battle_cost);
        Assert.Equal((2, steps[2]), (chapters.PowerLv, chapters.PowerExp));
        money.CostMoney(MoneyType.Power, 1, ItemTransactionPlacement.power_battle_cost);
        Assert.Equal((3, 1), (chapters.PowerLv, chapters.PowerExp));
        money.AddMoney(MoneyType.Power, 100, ItemTransactionPlacement.gm);
        Assert.Equal((3, 1), (chapters.PowerLv, chapters.PowerExp));
        // The setting is static and would outlive the session.
        GamePlay.ABConfig.petABConfig = new();
    }
}
