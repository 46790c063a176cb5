using ConfigData;

namespace Game.Tests.Managers;

public sealed class DiceGameTests : IDisposable
{
    const int Ship = 4;

    readonly Session session = new();

    public DiceGameTests()
    {
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.DiceGame)!.ParamArgs1[0];
        FunctionUnlockMgr.Instance.CheckAll(true);
    }

    public void Dispose() => session.Dispose();

    static DiceGameManager Board => DiceGameManager.Instance;

    /// <summary>Days of play, each after so many without; then whether the event is open, and how many days it has left.</summary>
    [Theory]
    [InlineData(1, 60, "5432100543210054321005432100543210054321005432100543210054321")]
    [InlineData(3, 7, "52030415")]
    [InlineData(9, 7, "53104205")]
    [InlineData(-1, 3, "5555")]
    public void The_tide_comes_for_five_days_and_rests_for_two_also_while_nobody_plays(int step, int visits, string expected)
    {
        string days = $"{DaysLeft()}";
        for (int visit = 0; visit < visits; visit++)
        {
            session.Restart(TimeSpan.FromDays(step));
            days += DaysLeft();
        }
        Assert.Equal(expected, days);
        Assert.Empty(session.Errors);

        static int DaysLeft() => Board.IsOpen ? (int)Math.Ceiling((Board.FinishTime - Utils.GetTime()) / 86400.0) : 0;
    }

    [Fact]
    public void A_new_tide_begins_at_the_start_with_new_tasks_and_gifts()
    {
        Board.BoardIndex = 12;
        ShopManager.Instance.BuyActivityGift(3);
        TaskManager.Instance.DoneTaskType(ETaskType.KillEnemy, 500);
        Assert.True(TaskManager.Instance.IsRed(ETaskSystem.DiceGame));
        foreach ((int days, bool isOpen, int place) in ((int, bool, int)[])[(4, true, 12), (1, false, 12), (2, true, 0)])
        {
            session.Restart(TimeSpan.FromDays(days));
            Assert.Equal((isOpen, place), (Board.IsOpen, Board.BoardIndex));
        }
        Assert.Equal(0, ShopManager.Instance.GetActivityGiftBuyCount(3));
        Assert.Null(TaskManager.Instance.GetTaskData(ETaskSystem.DiceGame, ETaskType.KillEnemy));
    }

    /// <summary>A visit and 150 enemies bring five dice each. What he does while the tide rests is for nothing.</summary>
    [Theory]
    [InlineData(5, 1), InlineData(6), InlineData(40)]
    public void Tasks_that_were_done_and_not_claimed_are_paid_once(params int[] days)
    {
        TaskManager.Instance.DoneTaskType(ETaskType.KillEnemy, 150);
        foreach (int wait in days)
        {
            session.Restart(TimeSpan.FromDays(wait));
            if (!Board.IsOpen) TaskManager.Instance.DoneTaskType(ETaskType.KillEnemy, 500);
        }
        session.Restart(TimeSpan.FromDays(1));
        Assert.Equal(10, MoneyManager.Instance.GetMoneyNum(MoneyType.Dice));
    }

    /// <summary>The game ended while the piece was on its way to three gems: on the last evening, or on a board that was left open after that.</summary>
    [Theory, InlineData(4, 1), InlineData(4, 40), InlineData(5, 2)]
    public void A_roll_under_way_is_paid_although_the_tide_is_over(int days, int later)
    {
        session.Restart(TimeSpan.FromDays(days));
        MoneyManager.Instance.AddMoney(MoneyType.Dice, 1000, ItemTransactionPlacement.gm);
        int gems = MoneyManager.Instance.GetMoneyNum(MoneyType.Gem);
        do Board.BoardIndex = 6;
        while (Board.Roll(5) != 1);
        session.Restart(TimeSpan.FromDays(later));
        Assert.Equal((0, 15), (Board.OwedRatio, MoneyManager.Instance.GetMoneyNum(MoneyType.Gem) - gems));
        Assert.Contains(LevelPassManager.Instance.TakeLeftovers()!.moneyList, static money => money is { id: (int)MoneyType.Gem, num: 15 });
    }

    /// <summary>The board closes only after the player has signed out, and asks for his record once more.</summary>
    [Fact]
    public void Who_plays_next_has_his_own_piece()
    {
        session.Restart(update: static () => Board.Land());
        Board.BoardIndex = 7;
        session.Restart();
        Assert.Equal(7, Board.BoardIndex);
    }

    /// <summary>However often somebody rolls, and whether or not the game ends before the piece arrives: he gets what the cells show.</summary>
    [Fact]
    public void All_that_was_rolled_for_is_paid_once()
    {
        ChapterManager.Instance.ChangeChapter(3);
        MoneyManager.Instance.AddMoney(MoneyType.Dice, 1000, ItemTransactionPlacement.gm);
        Dictionary<int, int> expected = new(MoneyManager.Instance.moneys);
        for (int roll = 0; roll < 200; roll++)
        {
            int from = Board.BoardIndex, ratio = roll % 2 == 0 ? 1 : 5;
            int cell = (from + Board.Roll(ratio) - 1) % DiceGameManager.OUT_COUNT + 1;
            expected[(int)MoneyType.Dice] = expected.GetValueOrDefault((int)MoneyType.Dice) - ratio;
            if (roll % 40 == 7) session.Restart();
            Assert.Equal(cell, Board.BoardIndex);
            List<DiceBoard.Data> visited = cell == Ship ? [.. Enumerable.Range(29, 7).Append(18).Select(static id => DiceBoard.Get(id)!)] : [DiceBoard.Get(cell)!];
            foreach (DiceBoard.Data one in visited) expected[one.Reward.x] = expected.GetValueOrDefault(one.Reward.x) + DiceGameManager.GetMoneyNum(one) * ratio;
            Board.Land();
            Board.Land();
            Assert.Equal(visited[^1].ID, Board.BoardIndex);
        }
        foreach (MoneyType money in (MoneyType[])[MoneyType.Dice, MoneyType.Pearl, MoneyType.Gem, MoneyType.Gold])
            Assert.Equal((money, expected[(int)money]), (money, MoneyManager.Instance.GetMoneyNum(money)));
    }
}
