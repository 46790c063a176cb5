using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>Passes: their tracks and how they are sold.</summary>
static class PassScreens
{
    static UIManager Panels => UIManager.Instance;

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("passes, chapters", () => Panels.OpenPanel<UILevelPass>());
        yield return new("passes, level", () =>
        {
            PurchaseManager.Instance.OpenPass(5);
            for (int step = 1; step <= 4; step++) LevelPassManager.Instance.GetPassReward(4, step);
            for (int step = 1; step <= 3; step++) LevelPassManager.Instance.GetPassReward(5, step);
            Panels.OpenPanel<UILevelPass>(1);
        });
        yield return new("passes, power", () =>
        {
            (ChapterManager.Instance.PowerLv, ChapterManager.Instance.PowerExp) = (2, 25);
            Panels.OpenPanel<UILevelPass>(2);
        });
        yield return new("passes, matches", () => Panels.OpenPanel<UILevelPass>(3));
        yield return new("pass for sale", () => Panels.OpenPanel<UIPassBuy>(6));
        yield return new("pass for sale, power", () => Panels.OpenPanel<UIPassBuy>(9));
        yield return new("pass for sale, dice", () => Panels.OpenPanel<UIPassBuy>(11));
        yield return new("pass of the dice", () =>
        {
            MoneyManager.Instance.AddMoney(MoneyType.Shell, 95, ItemTransactionPlacement.gm);
            LevelPassManager.Instance.GetPassReward(10, 1);
            Panels.OpenPanel<UIActivityFund>(EFunction.DiceFund);
        });
        yield return new("pass of matches", () =>
        {
            RobotDataManager.Instance.Score = 1000;
            PurchaseManager.Instance.OpenPass(13);
            Panels.OpenPanel<UIActivityFund>(EFunction.PVPFund);
        });
        yield return new("pass of the lottery", () => Panels.OpenPanel<UIActivityFund>(EFunction.PetLotteryPass));
        yield return new("pass of the festival", () =>
        {
            MoneyManager.Instance.AddMoney(MoneyType.Halloween, 64, ItemTransactionPlacement.gm);
            Panels.OpenPanel<UIFestivalActivityPanel>();
        });
    }
}
