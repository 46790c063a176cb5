using ConfigData;
using GamePlay.Panel;
using Quelto.Norvek.Storage;
using Structure;

namespace Game.Tests.Panel;

/// <summary>What every area of the lobby may open: questions, messages, rewards.</summary>
static class CommonScreens
{
    static UIManager Panels => UIManager.Instance;

    /// <summary>Far, and played long ago.</summary>
    static Dictionary<Type, IStorageObject> FarGame => new()
    {
        [typeof(SaveChapterData)] = new SaveChapterData { chapterId = 7 },
        [typeof(ServerAccountData)] = new ServerAccountData { playerLv = 60 },
        [typeof(GuideData)] = new GuideData { playedAt = App.Now.AddHours(-335).ToUnixTimeSeconds() },
    };

    public static IEnumerable<ScreenCase> All()
    {
        foreach (int money in MoneyConfig.Keys) yield return new($"money {money}", () => UIMoneyInfo.Show(money));
        yield return new("reward", () => UICommonReward.Show(new() { moneyList = [new(MoneyType.Gold, 12500), new(MoneyType.Gem, 50), new(MoneyType.Power, 5)] }), 2);
        yield return new("reward of stones", () => UICommonReward.Show(new()
        {
            moneyList = [new(MoneyType.Gold, 500), new(MoneyType.Gem, 50)],
            stoneList = [.. new[] { 1103, 1204, 2105, 3106, 4107 }.Select(static id => new StoneData(id, 1))],
        }), 1.5);
        yield return new("large reward", () => UICommonReward.Show(new() { moneyList = [.. MoneyConfig.Keys.Select(static id => new MoneyData(id, 10))] }), 10);
        yield return new("power overflow", () => Panels.OpenPanel<UIRewardBox>(new UIRewardBox.OpenData
        {
            title = Utils.GetLanguage("UIPowerOverflow1"),
            content = Utils.GetLanguage("UIPowerOverflow2"),
            rewardList = [new(MoneyType.Power, 12)],
        }));
        yield return new("gem question", () => UIToggleBox.CostMoney((int)MoneyType.Gem, 200, Utils.GetLanguage("UIStoneDetailSlotScript1"), static () => { }));
        foreach ((string title, string content, string no, string yes) in ((string, string, string, string)[])
            [
                ("UIMessageBoxScript1", "UIMessageBoxScript2", "UIEdit7", "UIMessageBoxScript3"), ("Kestrune", "sign23", "UIEdit7", "UIMessageBoxScript3"),
                ("LoginDesc1", "LoginDesc2", "sign17", "sign16"), ("LoginDesc1", "LoginDesc18", "sign17", "sign16"),
                ("LoginDesc7", "LoginDesc11", "LoginDesc12", "LoginDesc13"), ("LoginDesc14", "LoginDesc15", "sign17", "sign16"),
            ])
        {
            yield return new($"question {content}", () => UIMessageBox.Open(new()
            {
                title = Utils.GetLanguage(title),
                content = content == "LoginDesc11" ? GameManager.AskBetween((FarGame, FarGame)) : Utils.GetLanguage(content),
                btnNameList = ["btn_no", "btn_yes"],
                btnDesList = [Utils.GetLanguage(no), Utils.GetLanguage(yes)],
            }));
        }
        yield return new("not enough power", () => UITip.NoEnoughMoney((int)MoneyType.Power, true), 0.5);
        yield return new("no connection", () => UITip.Show(Utils.GetLanguage("UIMessageBoxScript2")), 0.5);
        yield return new("new account", static () => GameManager.AskAboutNewAccount());
        yield return new("signed out", GameManager.TellOfSignOut);
        yield return new("game chosen", static () => UITopTip.Show(Utils.GetLanguage("GameChosen")), 0.9);
        yield return new("saves damaged", () => _ = GameManager.TellOfLostRecords());
        yield return new("save failed", () => UITopTip.Show(Utils.GetLanguage("SaveFailed")), 0.9);
        yield return new("waiting", () => UIWaiting.Show(null));
        yield return new("loading", () => Panels.OpenPanel<UILoadingWaiting>());
        yield return new("title", () => Panels.OpenPanel<UIDefaultBg>());
        MoneyConfig.Data power = MoneyConfig.Get((int)MoneyType.Power)!;
        yield return new("message", static () => UICommonMessage.Show(Utils.GetLanguage("LanternNight"), Utils.GetLanguage("LanternNightDesc"))); // the longest one
        yield return new("exchange", () => Panels.OpenPanel<UICommonExchange>(new UICommonExchange.ExchangeData
        {
            Title = Utils.GetLanguage(power.Name!),
            Icon = power.Icon!,
            Description = Utils.GetLanguage(power.Desc!),
            CostId = (int)MoneyType.Gem,
            CostNum = 50,
        }));
    }
}
