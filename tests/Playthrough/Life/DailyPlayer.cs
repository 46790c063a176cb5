using ConfigData;
using FrameWork;
using GamePlay.Manager;

namespace Playthrough.Life;

/// <summary>
/// Somebody who comes at the same hours each day, and takes what waits for him before he plays. One kind fights ten battles on the
/// first evening, six a day afterwards, and sends the patrol with the power that is left; the other fights it all away, and gets
/// himself more once a visit. Both spend all gold on the cheapest step.
/// </summary>
public sealed partial class DailyPlayer(bool fightsAllAway)
{
    const int FirstDay = 10, OtherDays = 6;

    int battlesToday;

    /// <summary>What he will remember of the day.</summary>
    public List<string> Events { get; } = [];

    public int Purchases { get; private set; }

    /// <summary>A line for each of them: its price, and which of his numbers it has raised.</summary>
    public List<string> Diary { get; } = [];

    /// <summary>What he found on coming, visit by visit.</summary>
    public List<string> Found { get; } = [];

    /// <summary>Visits at whose end he was left without power and without a way to more of it.</summary>
    public int Stranded { get; private set; }

    /// <summary>Another chapter has opened, and he has bought what he could before he goes there.</summary>
    public event Action<int>? ChapterOpened;

    static MoneyManager money => MoneyManager.Instance;
    static ChapterManager chapters => ChapterManager.Instance;
    static bool HasPower => money.CheckMoney(MoneyType.Power, Constants.POWER_BATTLE_COST);

    /// <param name="day">From 0.</param>
    /// <param name="share">The part of the day's battles that he has fought when he leaves.</param>
    public void Visit(int day, float share)
    {
        PowerManager.Instance.PowerCalc();
        Found.Add(string.Join(' ', Waiting()));
        Claim();
        BuyAll();
        int most = (int)MathF.Ceiling(share * (day == 0 ? FirstDay : OtherDays));
        bool hasHelped = false;
        while (fightsAllAway || battlesToday < most)
        {
            if (!HasPower)
            {
                if (hasHelped) break;
                hasHelped = GetPower();
                if (!hasHelped) Stranded++;
                if (!HasPower) break;
            }
            money.CostMoney(MoneyType.Power, Constants.POWER_BATTLE_COST, ItemTransactionPlacement.power_battle_cost);
            int chapter = chapters.ChapterId;
            Fight();
            Claim();
            BuyAll();
            if (chapters.ChapterId > chapter) ChapterOpened?.Invoke(chapters.ChapterId);
        }
        if (!fightsAllAway && share == 1) SendPatrols();
        Claim();
        BuyAll();
    }

    /// <summary>Between two battles that he really fights. True when something waited for him, or could be bought or opened.</summary>
    public bool Rest()
    {
        bool isExpected = Waiting().Any();
        Claim();
        ClaimChests();
        BuyAll();
        return isExpected || Purchases + Events.Count > 0;
    }

    /// <summary>A video, or gems.</summary>
    static bool GetPower()
    {
        PowerManager power = PowerManager.Instance;
        if (power.VideoGetTimes < Constants.POWER_EXCHANGE_VIDEO_MAX)
        {
            power.VideoGetTimes++;
            power.PowerAdd(Constants.POWER_EXCHANGE_VIDEO_GET, false);
            return true;
        }
        int price = power.GetBuyNeedGem();
        if (power.BuyRemainTimes < 1 || !money.CheckMoney(MoneyType.Gem, price)) return false;
        money.CostMoney(MoneyType.Gem, price, ItemTransactionPlacement.power_exchange);
        (power.BuyTimes, power.BuyRemainTimes) = (power.BuyTimes + 1, power.BuyRemainTimes - 1);
        power.PowerAdd(Constants.POWER_EXCHANGE_BUY_GET, false);
        return true;
    }

    static void SendPatrols()
    {
        if (!FunctionUnlockMgr.Instance.IsUnlock(EFunction.Patrol)) return;
        while (PowerManager.Instance.HasPatrolRed()) PowerManager.Instance.PatrolGetQuickReward(1);
    }
}
