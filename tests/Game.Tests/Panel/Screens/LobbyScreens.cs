using ConfigData;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>Everything that the lobby of a player in chapter 2 can show.</summary>
static class LobbyScreens
{
    static UIManager Panels => UIManager.Instance;
    static ChapterManager Chapters => ChapterManager.Instance;

    /// <summary>Gives the player what people have after some days.</summary>
    public static void Prepare()
    {
        AccountManager.Instance.PlayerLv = 13;
        ShopManager.Instance.PendingChapterPackPop.Clear();
        FunctionUnlockWrapper.waitShowUnlockList.Clear();
        // The game makes up another one each time.
        AccountManager.Instance.UserName = "Jonas Wolff";
        MessageCenter.Broadcast(MessageConst.UINameChanged, MessageCenter.NoArgs);
        Chapters.AddChapterExtractionArriveCount(1);
        Chapters.AddChapterExtractionArriveCount(2);
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 64500, ItemTransactionPlacement.gm);
        MoneyManager.Instance.AddMoney(MoneyType.Gem, 1280, ItemTransactionPlacement.gm);
        SurvivorManager.Instance.SurvivorUnlock([11, 12]);
        Chapters.SetChapterPassProgress(1, 100);
        Chapters.SetChapterPassProgress(2, 65);
        Chapters.SetChapterChestState(1, 0);
        AccountManager.Instance.PlayerShowLvUp = false;
        ActivityManager.OpenedDavuvazuriGift = true;
        FunctionUnlockWrapper.waitShowUnlockList.Clear();
    }

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("lobby, all features", () => ShowFeatures(true));
        for (int i = 3; i <= Constants.CHAPTER_MAX; i++)
        {
            int chapter = i;
            yield return new($"lobby, locked chapter {chapter}", () =>
            {
                ShowFeatures(false);
                Panels.GetOpenPanel<UIMain>()!.ChapterChange(chapter);
            });
        }
        yield return new("missions", static () =>
        {
            ModTaskManager.Instance.NextModTaskGroup(true);
            Panels.OpenPanel<UIModTaskPanel>();
        });
        yield return new("missions, all mods found", static () =>
        {
            foreach (int id in ModTask.Keys) WeaponManager.Instance.ModDic[ModTask.Get(id)!.ModId] = true;
            Panels.OpenPanelSync<UIModTaskPanel>();
            WeaponManager.Instance.ModDic.Clear();
        });
        yield return new("lobby, first chapter", () => Panels.GetOpenPanel<UIMain>()!.ChapterChange(1));
        yield return new("lobby", () => Panels.GetOpenPanel<UIMain>()!.ChapterChange(2));
        IEnumerable<ConfigData.Task.Data> tasks = ConfigData.Task.Keys.Select(static id => ConfigData.Task.Get(id)!).Where(static row => row.Sys == ETaskSystem.Tutorial);
        foreach (ConfigData.Task.Data task in tasks.GroupBy(static row => row.Name).Select(Enumerable.Last))
        {
            yield return new($"lobby, task {task.ID}", () =>
            {
                Chapters.AddChapterAttemptCount(2);
                TaskManager.Instance.TutorialTaskID = task.ID;
                TaskManager.Instance.TaskDataDic[task.Sys] = new() { [task.Type] = new() { System = task.Sys, Type = task.Type, Stage = task.Stage, Count = task.Args - 1 } };
                Panels.GetOpenPanel<UIMain>()!.OnOpen([]);
            });
        }
        yield return new("lobby, task done", static () =>
        {
            TaskManager.Instance.TutorialTaskID = 2001;
            TaskManager.Instance.DoneTaskType(ETaskType.UpgradeEquip, 2);
        });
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
        yield return new("settings, account to link", () => ShowAccount<UISetting>(new() { UserId = "df061773-b073-4fe0" }));
        yield return new("settings, account linked", () => ShowAccount<UISetting>(new() { UserId = "df061773-b073-4fe0", IsPlatformLinked = true }));
        yield return new("login", () => ShowAccount<UILogin>(new() { UserId = "df061773-b073-4fe0" }));
        yield return new("developers' tools", () => Panels.OpenPanel<UIDebugPanel>());
        yield return new("languages", () =>
        {
            Panels.OpenPanelSync<UISetting>();
            Panels.OpenPanelSync<UILanguagePanel>();
        });
        foreach (int level in Weapon.Keys.Select(static id => Weapon.Get(id)!.Unlock).Distinct().Where(static level => level < 99))
        {
            yield return new($"level {level}", () =>
            {
                AccountManager.Instance.PlayerLv = level;
                AccountManager.Instance.PlayerShowLvUp = false;
                Panels.OpenPanel<UILevelUp>(Constants.PLAYER_LV_UP_REWARD_MONEY);
            });
        }
        foreach (EFunction feature in FunctionUnlock.Keys.Where(static feature => FunctionUnlock.Get(feature)!.UnlockIcon != null))
            yield return new($"unlocked {feature}", () => Panels.OpenPanel<UIFuncUnlock>(feature));
    }

    static void ShowAccount<T>(FakeCloud account) where T : UIPanelBase, new()
    {
        IAccountService own = ServiceLocator.Get<IAccountService>();
        ServiceLocator.Register<IAccountService>(account);
        Panels.OpenPanelSync<T>();
        ServiceLocator.Register(own);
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
