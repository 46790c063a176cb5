using ConfigData;

namespace GamePlay.Manager;

// A festival that ends pays what the player has reached in its passes. They begin anew with the next one.
public sealed partial class FestivalActivityManager
{
    void InitDot()
    {
        RedDotMgr dots = RedDotMgr.Instance;
        dots.SetCheckFunc(EFunction.FestivalActivity, CheckRedDot);
        foreach (int message in (int[])[MessageConst.FestivalActivityChanged, MessageConst.MoneyChanged, MessageConst.LevelPassChanged])
            dots.SetMessage(EFunction.FestivalActivity, message);
    }

    bool CheckRedDot() => IsOpen && Current!.PassIds.Length > 0 && LevelPassManager.Instance.CheckLevelPassRedPoint(Current.FuncType, CurrentPassIds);

    void SettlePasses()
    {
        LevelPassManager passes = LevelPassManager.Instance;
        if (Current == null)
        {
            foreach (int id in FestivalActivity.Keys) PayFund(FestivalActivity.Get(id)!);
            passes.FestivalEnd = Math.Min(passes.FestivalEnd, Utils.GetTime());
            return;
        }
        TryParseTime(Current, out DateTime start, out DateTime end);
        long last = passes.FestivalEnd;
        passes.FestivalEnd = Utils.ToSeconds(end);
        // One that had begun before that end is the same, though it may last longer now: by an update, or for somebody who has flown west.
        // A clock that was set back brings no new one, and doesn't keep the next one away.
        if (Utils.ToSeconds(start) <= last) return;
        PayFund(Current);
        PurchaseManager.Instance.ResetFundData(CurrentPassIds);
        if (FundPoint > 0) MoneyManager.Instance.CostMoney(BattleMoney.Get(Current.CandyMoneyId)!.ExchangeID, FundPoint, ItemTransactionPlacement.level_pass);
    }

    static void PayFund(FestivalActivity.Data festival)
    {
        if (festival.PassIds.Length > 0) LevelPassManager.Instance.PayLeftovers([.. festival.PassIds], GetFundPoint(festival));
    }
}
