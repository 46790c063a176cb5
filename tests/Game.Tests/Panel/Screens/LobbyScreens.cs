using ConfigData;
using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

/// <summary>Everything that the lobby of a player in chapter 2 can show.</summary>
static class LobbyScreens
{
    static UIManager Panels => UIManager.Instance;
    static ChapterManager Chapters => ChapterManager.Instance;

    /// <summary>Gives the player what people have after some days.</summary>
    public static void Prepare()
    {
        AccountManager.Instance.PlayerLv = 12;
        Chapters.AddChapterExtractionArriveCount(1);
        Chapters.AddChapterExtractionArriveCount(2);
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 64500, ItemTransactionPlacement.gm);
        MoneyManager.Instance.AddMoney(MoneyType.Gem, 1280, ItemTransactionPlacement.gm);
        SurvivorManager.Instance.SurvivorUnlock([11, 12]);
        Chapters.SetChapterPassProgress(1, 100);
        Chapters.SetChapterPassProgress(2, 65);
        Chapters.SetChapterChestState(1, 0);
        AccountManager.Instance.PlayerShowLvUp = false;
    }

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("lobby, locked chapter", () =>
        {
            ShowFeatures(false);
            Panels.GetOpenPanel<UIMain>()!.ChapterChange(3);
        });
        yield return new("lobby, first chapter", () => Panels.GetOpenPanel<UIMain>()!.ChapterChange(1));
        yield return new("lobby", () => Panels.GetOpenPanel<UIMain>()!.ChapterChange(2));
        yield return new("chests", () => Panels.OpenPanel<UIChapterChest>());
        yield return new("chest", () =>
        {
            Panels.OpenPanelSync<UIChapterChest>()!.OnChestView(2, 2, Vector2.Zero + UIRoot.Instance.Owner.Position);
        });
        yield return new("profile", () => OpenProfile(0, 5));
        yield return new("profile, locked head", () => OpenProfile(0, 13));
        yield return new("profile, frames", () => OpenProfile(1, 7));
        yield return new("settings", () => Panels.OpenPanel<UISetting>());
        yield return new("settings, delete", () => Panels.OpenPanelSync<UISetting>()!.OnDeleteBtnClick());
        yield return new("languages", () => Panels.OpenPanel<UILanguagePanel>());
        foreach (int level in Weapon.Keys.Select(static id => Weapon.Get(id)!.Unlock).Distinct().Where(static level => level < 99))
        {
            yield return new($"level {level}", () =>
            {
                AccountManager.Instance.PlayerLv = level;
                AccountManager.Instance.PlayerShowLvUp = false;
                Panels.OpenPanel<UILevelUp>(Constants.PLAYER_LV_UP_REWARD_MONEY);
            });
        }
        foreach (int money in MoneyConfig.Keys) yield return new($"money {money}", () => Panels.OpenPanel<UIMoneyInfo>(money));
        yield return new("reward", () => UICommonReward.Show(new() { moneyList = [new(MoneyType.Gold, 12500), new(MoneyType.Gem, 50), new(MoneyType.Power, 5)] }), 2);
        yield return new("reward of stones", () => UICommonReward.Show(new() { moneyList = [new(MoneyType.Gold, 500), new(MoneyType.Gem, 50)], stoneList = [.. new[] { 1103, 1204, 2105, 3106, 4107 }.Select(static id => new StoneData(id, 1))] }), 1.5);
        yield return new("large reward", () => UICommonReward.Show(new() { moneyList = [.. MoneyConfig.Keys.Select(static id => new MoneyData(id, 10))] }), 5);
        yield return new("power overflow", () => Panels.OpenPanel<UIRewardBox>(new UIRewardBox.OpenData
        {
            title = Utils.GetLanguage("UIPowerOverflow1"),
            content = Utils.GetLanguage("UIPowerOverflow2"),
            rewardList = [new(MoneyType.Power, 12)],
        }));
        yield return new("gem question", () => UIToggleBox.CostMoney((int)MoneyType.Gem, 50, static () => { }));
        foreach ((string title, string content) in ((string, string)[])[("UIMessageBoxScript1", "UIMessageBoxScript2"), ("Kestrune", "sign23")])
        {
            yield return new($"question {content}", () => UIMessageBox.Open(new()
            {
                title = Utils.GetLanguage(title),
                content = Utils.GetLanguage(content),
                btnNameList = ["btn_no", "btn_yes"],
                btnDesList = [Utils.GetLanguage("UIEdit7"), Utils.GetLanguage("UIMessageBoxScript3")],
            }));
        }
        yield return new("not enough power", () => UITip.NoEnoughMoney((int)MoneyType.Power, true), 0.5);
        yield return new("save failed", () => UITopTip.Show(Utils.GetLanguage("SaveFailed")), 0.9);
        foreach (EFunction feature in FunctionUnlock.Keys.Where(static feature => FunctionUnlock.Get(feature)!.UnlockIcon != null))
            yield return new($"unlocked {feature}", () => Panels.OpenPanel<UIFuncUnlock>(feature));
        yield return new("waiting", () => UIWaiting.Show(null));
        yield return new("loading", () => Panels.OpenPanel<UILoadingWaiting>());
        yield return new("title", () => Panels.OpenPanel<UIDefaultBg>());
        yield return new("lobby, all features", () => ShowFeatures(true));
    }

    static void OpenProfile(int tab, int choice)
    {
        AccountManager.Instance.SetHeadRedViewed(1);
        Panels.OpenPanelSync<UIAvatar>()!.PanelObj!.FindBelow("switchBtns")!.Get<UISwitch>()!.OnSelect(tab, true);
        MessageCenter.Broadcast(MessageConst.AvatarSelect, [choice]);
    }

    /// <summary>The buttons of features that open one day, or come and go.</summary>
    static void ShowFeatures(bool areShown)
    {
        foreach (string column in (string[])["btnDailyTask", "btnLevelPass", "btnFestivalActivity", "btnDavuvazuriGift"])
            foreach (SceneObject button in Panels.GetOpenPanel<UIMain>()!.PanelObj!.FindBelow(column)!.Parent!.Children) button.SetActive(areShown);
    }
}
