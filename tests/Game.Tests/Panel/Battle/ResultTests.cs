using ConfigData;
using Engine.Input;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class ResultTests : IDisposable
{
    const int SmallGold = 1101, BigGold = 1102, Pieces = 1122, Gem = 1131, Drum = 1201, Scope = 1202;

    readonly HudWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void What_was_carried_home_becomes_the_players(bool isDouble, int factor)
    {
        HudWorld.Carry(SmallGold, BigGold, Pieces, Gem);
        BattleWorld.Hero.data.AddSurvivor(11);
        Dictionary<int, int> before = new(MoneyManager.Instance.moneys);
        int expected = Worth(SmallGold) + Worth(BigGold), level = AccountManager.Instance.PlayerLv, doubles = ChapterManager.Instance.ResultDoubleCount;
        Finish(new(isWin: true, isBattery: false, batteryFull: false));
        world.Host.RunUntil(static () => HudWorld.Buttons<UIBattleResultPanel>("btnGet").Count > 0, 20);
        world.Host.Run(1);
        if (isDouble)
        {
            HudWorld.Tap<UIBattleResultPanel>("btnDouble");
            world.Host.Run(2);
            // The gem stays one, and says nothing else.
            SceneObject rewards = UIManager.Instance.GetOpenPanel<UIBattleResultPanel>()!.PanelObj!.FindBelow("goRewardGroup")!;
            bool[] marks = [.. rewards.Children.Where(static cell => cell.IsOn).Select(static cell => cell.FindBelow("goDouble")!.IsOn)];
            Assert.Equal(Enumerable.Repeat(true, marks.Length - 1).Append(false), marks);
        }
        // A hasty second tap gives nothing more.
        var get = HudWorld.Buttons<UIBattleResultPanel>("btnGet")[0];
        get.Click();
        get.Click();
        world.Host.Run(0.5);

        // The battle's experience may bring a level, with gold of its own.
        int levelGold = Constants.PLAYER_LV_UP_REWARD_MONEY.Find(static money => money.id == (int)MoneyType.Gold)!.num;
        Assert.Equal(expected * factor, Gained(MoneyType.Gold) - (AccountManager.Instance.PlayerLv - level) * levelGold);
        Assert.Equal(factor, Gained(MoneyType.Survivor));
        Assert.Equal(3 * factor, MoneyManager.GetWeaponPiecePool().Sum(id => Gained((MoneyType)id)));
        Assert.Equal(1, StoneManager.Instance.stoneDatas.Values.Sum(static stone => stone.count));
        Assert.True(SurvivorManager.Instance.IsSurvivorUnlock(11));
        Assert.Equal(isDouble ? doubles - 1 : doubles, ChapterManager.Instance.ResultDoubleCount);
        Assert.Equal((1, 1), (Done(ETaskSystem.DailyTask, ETaskType.PlayChapter), Done(ETaskSystem.Tutorial, ETaskType.RescueSurvivor)));
        Assert.False(HudWorld.Battle.inBattle);
        Assert.True(UIManager.Instance.IsPanelOpen<UIMain>());
        Assert.Empty(world.Errors);

        static int? Done(ETaskSystem system, ETaskType type) => TaskManager.Instance.GetTaskData(system, type)?.Count;
        int Gained(MoneyType money) => MoneyManager.Instance.GetMoneyNum(money) - before.GetValueOrDefault((int)money);
    }

    [Fact]
    public void Nobody_is_offered_to_double_his_loot_when_the_days_videos_are_used_up()
    {
        ChapterManager.Instance.ResultDoubleCount = 0;
        HudWorld.Carry(SmallGold);
        Finish(new(isWin: true, isBattery: false, batteryFull: false));
        world.Host.RunUntil(static () => HudWorld.IsInReach<UIBattleResultPanel>("btnGet"), 20);
        Assert.False(HudWorld.IsInReach<UIBattleResultPanel>("btnDouble"));
    }

    [Theory]
    [InlineData(SmallGold, false), InlineData(Gem, true), InlineData(Drum, true)]
    public void Before_the_video_he_reads_what_it_wont_double(int thing, bool isSingle)
    {
        HudWorld.Carry(SmallGold, thing);
        Finish(new(isWin: true, isBattery: false, batteryFull: false));
        world.Host.RunUntil(static () => HudWorld.IsInReach<UIBattleResultPanel>("btnDouble"), 20);
        Assert.Equal(isSingle, UIManager.Instance.GetOpenPanel<UIBattleResultPanel>()!.PanelObj!.FindBelow("goSingle")!.IsActive);
    }

    [Fact]
    public void The_gems_that_he_is_shown_are_those_that_he_gets()
    {
        HudWorld.Carry(Gem, Gem, Gem);
        Finish(new(isWin: true, isBattery: false, batteryFull: false));
        world.Host.RunUntil(static () => HudWorld.Buttons<UIBattleResultPanel>("btnGet").Count > 0, 20);
        List<string> shown = [.. HudWorld.Buttons<UIBattleResultPanel>("goReward").Where(static button => button.Name == "btnThis").Select(cell => Explained(cell.Click))];
        HudWorld.Tap<UIBattleResultPanel>("btnGet");
        IEnumerable<string> got = StoneManager.Instance.stoneDatas.Values
            .SelectMany(stone => Enumerable.Repeat(Explained(() => UIManager.Instance.OpenPanelSync<UIStoneInfo>(stone.id)), stone.count));
        Assert.Equal(3, shown.Count);
        Assert.Equal(shown.Order(), got.Order());

        string Explained(Action open)
        {
            open();
            world.Host.Frame();
            SceneObject panel = UIManager.Instance.GetOpenPanel<UIStoneInfo>()!.PanelObj!;
            string text = string.Join(": ", ((string[])["txtName", "txtDesc"]).Select(part => panel.FindBelow(part)!.Get<Engine.UI.Text>()!.Content));
            UIManager.Instance.ClosePanel<UIStoneInfo>();
            return text;
        }
    }

    [Fact]
    public void Mods_from_the_bag_change_their_weapon_for_good_and_the_lobby_tells_of_them()
    {
        HudWorld.Carry(Drum, Scope);
        Finish(new(isWin: true, isBattery: false, batteryFull: false));
        world.Host.RunUntil(static () => HudWorld.Buttons<UIBattleResultPanel>("btnGet").Count > 0, 20);
        world.Host.Run(1);
        HudWorld.Tap<UIBattleResultPanel>("btnGet");
        for (int popups = 0; popups < 5 && !UIManager.Instance.IsPanelOpen<UIWeaponInfo>(); popups++)
        {
            world.Host.Run(1);
            UIManager.Instance.ClosePanel<UILevelUp>();
            UIManager.Instance.ClosePanel<UIFuncUnlock>();
        }
        world.Host.Run(1.5);
        SceneObject news = UIManager.Instance.GetOpenPanel<UIWeaponInfo>()!.PanelObj!;
        Assert.Equal((true, false, true), (news.FindBelow("goGetMod")!.IsActive, news.FindBelow("goLevelDesc")!.IsActive, news.FindBelow("goGetModItem2")!.IsActive));
        Assert.Equal(((int[])[1, 2]).Select(static mod => ExcelUtils.GetDesc(BattleLearn.Get(WeaponMod.Get(mod)!.LearnId)!)),
            ((string[])["goGetModItem1", "goGetModItem2"]).Select(item => news.FindBelow(item)!.FindBelow("txtDesc")!.Get<Engine.UI.Text>()!.Content));
        Assert.True(WeaponManager.Instance.IsModUnlock(1) && WeaponManager.Instance.IsModUnlock(2));
        Assert.Equal([Drum, Scope], new BattleData { ChapterId = 1, chapterConfig = new() }.CollectPveLearnIds().Intersect([Drum, Scope]).Order());
        UIManager.Instance.GetOpenPanel<UIWeaponInfo>()!.OnKey(Key.Escape);
        Assert.False(UIManager.Instance.IsPanelOpen<UIWeaponInfo>());
        Assert.Empty(world.Errors);
    }

    /// <summary>He could fly home, but they come along only if he stands up again.</summary>
    [Theory]
    [InlineData(0, "UIBattleResult8"), InlineData(1, "UIBattleBattery7")]
    public void A_dead_hero_with_full_batteries_reads_whom_he_would_leave_behind(int survivors, string hint)
    {
        if (survivors > 0) BattleWorld.Hero.data.AddSurvivor(11);
        world.Host.Run(1);
        Finish(new(isWin: false, isBattery: false, batteryFull: true));
        SceneObject shown = UIManager.Instance.GetOpenPanel<UIBattleResultPanel>()!.PanelObj!.FindBelow("goFailQuitHint")!;
        Assert.Equal((true, Utils.FormatLanguage(hint, survivors)), (shown.IsOn, shown.Get<Engine.UI.Text>()!.Content));
    }

    /// <summary>They said that they would wait at the ship. Who leaves before he is beaten gets no experience either.</summary>
    [Theory]
    [InlineData(0, true, "UIBattlePause5", "UIBattlePause3"), InlineData(1, true, "UIBattlePause6", "UIBattlePause4")]
    [InlineData(0, false, "UIBattlePause5", "UIBattlePause8"), InlineData(1, false, "UIBattlePause6", "UIBattlePause9")]
    public void Who_gives_up_reads_what_it_costs_and_whom_he_would_leave_behind(int survivors, bool hasLoot, string pauseHint, string hint)
    {
        if (hasLoot) HudWorld.Carry(SmallGold);
        if (survivors > 0) BattleWorld.Hero.data.AddSurvivor(11);
        Assert.Equal(Utils.FormatLanguage(pauseHint, survivors), Read(UIManager.Instance.OpenPanelSync<UIBattlePausePanel>()!, "txtLoss"));
        Finish(new(isWin: false, isBattery: false, batteryFull: false));
        Assert.Equal(Utils.FormatLanguage(hint, survivors), Read(UIManager.Instance.GetOpenPanel<UIBattleResultPanel>()!, "goGiveUpHint"));

        static string Read(UIPanelBase panel, string part) => panel.PanelObj!.FindBelow(part)!.Get<Engine.UI.Text>()!.Content;
    }

    [Fact]
    public void Videos_bring_the_hero_back_so_often_and_no_more()
    {
        PlayerCharState hero = BattleWorld.Hero;
        hero.data.VideoRevive = ABConfig.battleVideoReviveCount.Count - 1;
        hero.ModResource(new(-hero.chaProp.hp * 10, 0));
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattleResultPanel>(), 10);
        world.Host.Run(2);
        Device.KeyDown(Key.R);
        Device.KeyUp(Key.R);
        world.Host.Run(5);
        Assert.False(UIManager.Instance.IsPanelOpen<UIBattleResultPanel>());
        Assert.False(hero.dead);
        Assert.False(HudWorld.Battle.IsPause);

        hero.immuneTime = 0;
        hero.ModResource(new(-hero.chaProp.hp * 10, 0));
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattleResultPanel>(), 10);
        world.Host.Run(2);
        Assert.Equal((false, true), (HudWorld.IsInReach<UIBattleResultPanel>("btnRevive"), HudWorld.IsInReach<UIBattleResultPanel>("btnGiveUp")));
        Assert.Empty(world.Errors);
    }

    /// <summary>Who needn't watch a video is back before it has ended.</summary>
    [Fact]
    public void The_tune_of_his_defeat_doesnt_play_on_when_the_hero_fights_again()
    {
        PlayerCharState hero = BattleWorld.Hero;
        hero.ModResource(new(-hero.chaProp.hp * 10, 0));
        world.Host.RunUntil(static () => HudWorld.IsInReach<UIBattleResultPanel>("btnRevive"), 10);
        Assert.True(BattleWorld.IsHeard("ChaFailed"));
        Device.KeyDown(Key.R);
        Device.KeyUp(Key.R);
        world.Host.RunUntil(() => !hero.dead, 2);
        Assert.False(BattleWorld.IsHeard("ChaFailed"));
    }

    /// <summary>Who tries to pause or to go on while he falls still gets to see what has happened.</summary>
    [Theory]
    [InlineData(Key.Escape, 20)]
    [InlineData(Key.Enter, 1)]
    public void Hasty_keys_answer_nothing_in_the_moment_of_death(Key key, int times)
    {
        HudWorld.Carry(SmallGold);
        BattleWorld.Hero.ModResource(new(-BattleWorld.Hero.chaProp.hp * 10, 0));
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattleResultPanel>(), 10);
        for (int i = 0; i < times; i++)
        {
            Device.KeyDown(key);
            Device.KeyUp(key);
            world.Host.Run(0.25);
        }
        world.Host.Run(2);
        Assert.Equal((true, true, 0), (UIManager.Instance.IsPanelOpen<UIBattleResultPanel>(), BattleWorld.Hero.dead, BattleWorld.Hero.data.VideoRevive));
        Assert.Single(HudWorld.Buttons<UIBattleResultPanel>("btnRevive"));
        Assert.Empty(world.Errors);
    }

    /// <summary>Only who has no way back has lost his bag.</summary>
    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void A_defeat_says_what_is_lost_and_what_stays(bool canRevive, bool batteryFull, bool isLost)
    {
        HudWorld.Carry(SmallGold);
        if (!canRevive) BattleWorld.Hero.data.VideoRevive = ABConfig.battleVideoReviveCount.Count;
        Finish(new(isWin: false, isBattery: false, batteryFull));
        world.Host.Run(2);
        SceneObject panel = UIManager.Instance.GetOpenPanel<UIBattleResultPanel>()!.PanelObj!;
        Assert.All((string[])["goReached", "goBagLost", "goKept", "goHome"], part => Assert.Equal(isLost, panel.FindBelow(part)!.IsOn));
        if (!batteryFull)
        {
            int exp = MoneyManager.Instance.GetMoneyNum(MoneyType.Exp), level = AccountManager.Instance.PlayerLv;
            HudWorld.Tap<UIBattleResultPanel>("btnGiveUp");
            world.Host.Run(0.5);
            Assert.True(MoneyManager.Instance.GetMoneyNum(MoneyType.Exp) > exp || AccountManager.Instance.PlayerLv > level);
            // The lobby says so to whom this screen hasn't.
            Assert.Equal(canRevive, UIManager.Instance.IsPanelOpen<UITopTip>());
            return;
        }
        HudWorld.Tap<UIBattleResultPanel>("btnExfiltrate");
        Assert.Equal((true, false), (panel.FindBelow("goWinBanner")!.IsOn, panel.FindBelow("goFailBanner")!.IsOn));
    }

    [Fact]
    public void Whoever_falls_right_after_a_mission_and_flies_home_by_his_batteries_has_its_mod()
    {
        BattleModTaskManager missions = HudWorld.Battle.GetModule<BattleModTaskManager>()!;
        ModTask.Data mission = ModTask.Keys.Select(static id => ModTask.Get(id)!).First(static row => row.TaskType == EModTaskType.TakeDamage);
        missions.ModTaskStart(mission.ID);
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UITriggerModTask>(), 1);
        world.Host.RunUntil(static () => !HudWorld.Battle.IsPause, 10);
        missions.ModTaskFinish();
        ChapterManager.Instance.NoBatteryMaxMessage = true;
        BattleWorld.Hero.bagState.AddMoney((int)EBattleMoneyId.Battery, Constants.BATTERY_MAX, false);
        BattleWorld.Hero.ModResource(default, new() { isInstantKill = true });
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattleResultPanel>(), 10);
        world.Host.Run(2);
        HudWorld.Tap<UIBattleResultPanel>("btnExfiltrate");
        world.Host.RunUntil(static () => HudWorld.IsInReach<UIBattleResultPanel>("btnGet"), 15);
        HudWorld.Tap<UIBattleResultPanel>("btnGet");
        Assert.True(WeaponManager.Instance.IsModUnlock(mission.ModId));
        Assert.Empty(world.Errors);
    }

    /// <summary>Who has bought the lifetime card carries two more rows.</summary>
    [Fact]
    public void A_larger_bag_covers_nothing()
    {
        PurchaseManager.Instance.OpenCard(EPrivilegeCardType.LifeTime);
        HudWorld.Battle.ExitBattle();
        world.Host.Run(1);
        world.StartBattle();
        UIBattleBagPanel bag = UIManager.Instance.OpenPanelSync<UIBattleBagPanel>()!;
        world.Host.Run(0.5);
        Assert.True(Edge(bag, "goGrid", false) > Edge(bag, "goGround", true));
        bag.CloseSelfPanel();
        BattleWorld.Hero.data.VideoRevive = 99;
        Finish(new(isWin: false, isBattery: false, batteryFull: false));
        world.Host.Run(2);
        UIBattleResultPanel result = UIManager.Instance.GetOpenPanel<UIBattleResultPanel>()!;
        Assert.True(Edge(result, "goKept", false) > Edge(result, "btnGiveUp", true));
        Assert.Empty(world.Errors);

        static float Edge(UIPanelBase panel, string part, bool isTop)
        {
            SceneObject thing = panel.PanelObj!.FindBelow(part)!;
            return thing.FromLocal(isTop ? thing.Rect!.Max : thing.Rect!.Min).Y;
        }
    }

    static int Worth(int item) => ConfigData.BattleMoney.Get(item)!.ExchangeNum;

    static void Finish(UIBattleResultPanel.OpenData data)
    {
        HudWorld.Battle.IsFinish = true;
        HudWorld.Battle.Pause();
        UIManager.Instance.OpenPanelSync<UIBattleResultPanel>(data);
    }
}
