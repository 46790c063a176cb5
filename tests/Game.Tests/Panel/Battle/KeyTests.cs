using Engine.Input;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Panel.Battle;

/// <summary>The whole way from the lobby through a battle, without a mouse.</summary>
public sealed class KeyTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
    readonly GameRun game;

    public KeyTests()
    {
        GameRun.MakePlayer(folder.FullName, 2);
        game = new(folder.FullName);
        game.WaitFor<UIBottom>();
        game.Host.Run(1);
    }

    static BattleManager Battle => BattleManager.Instance;
    static UIManager Panels => UIManager.Instance;

    public void Dispose()
    {
        game.Dispose();
        folder.Delete(true);
    }

    [Fact]
    public void Every_screen_on_the_way_obeys_the_keys()
    {
        StartBattle();
        Assert.True(Strike<UIBattlePausePanel>(Key.Escape));
        Assert.True(Battle.IsPause);
        Assert.False(Strike<UIBattlePausePanel>(Key.Escape));
        Assert.False(Battle.IsPause);
        Strike<UIBattlePausePanel>(Key.Escape);
        Assert.False(Strike<UIBattlePausePanel>(Key.Enter));

        float speed = Battle.data.Speed;
        Strike<UIBattlePanel>(Key.X);
        Assert.NotEqual(speed, Battle.data.Speed);
        Assert.True(Strike<UIBattleBagPanel>(Key.B));
        Assert.False(Strike<UIBattleBagPanel>(Key.B));

        Panels.OpenPanel<UIBattleLearnPanel>(new UIBattleLearnPanel.Data(true, (int)EBattleMoneyId.SkillLearn, false));
        game.Host.Run(3);
        int learnt = Battle.units.GetPlayerChar()!.data.learnTimeDic.Count;
        object offer = Panels.GetOpenPanel<UIBattleLearnPanel>()!.Offer;
        Assert.True(Strike<UIBattlePausePanel>(Key.Escape));
        Assert.False(Strike<UIBattlePausePanel>(Key.Escape, 0.1));
        Assert.False(Strike<UIBattlePausePanel>(Key.Escape));
        Assert.True(Battle.IsPause);
        Assert.Same(offer, Panels.GetOpenPanel<UIBattleLearnPanel>()!.Offer);
        Assert.False(Strike<UIBattleLearnPanel>(Key.Digit2));
        Assert.Equal(learnt + 1, Battle.units.GetPlayerChar()!.data.learnTimeDic.Count);

        Battle.IsFinish = true;
        Panels.OpenPanel<UIBattleResultPanel>(new UIBattleResultPanel.OpenData(true, false, false));
        game.Host.Run(9);
        Assert.False(Strike<UIBattleResultPanel>(Key.Enter));
        game.WaitFor<UIMain>();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_driver_gets_out_and_full_batteries_fly_home_without_a_mouse()
    {
        StartBattle();
        BattleWorld.ShutLoot();
        PlayerCharState hero = Battle.units.GetPlayerChar()!;
        MapObj.AddVehicle(1, hero.GetPosition());
        game.Host.RunUntil(() => hero.isInVehicle, 5);
        Strike<UIBattlePanel>(Key.V);
        Assert.False(hero.isInVehicle);

        ChapterManager.Instance.NoBatteryMaxMessage = true;
        Assert.False(Strike<UIBattleBatteryMessage>(Key.H));
        for (int i = 0; i < Constants.BATTERY_MAX; i++) hero.bagState.AddMoney((int)EBattleMoneyId.Battery, 1, true);
        Assert.True(Strike<UIBattleBatteryMessage>(Key.H));
        game.Host.WaitFor(static () => HudWorld.IsInReach<UIBattleBatteryMessage>("btn_close"));
        Assert.False(Strike<UIBattleBatteryMessage>(Key.Escape));
        Assert.False(Battle.IsFinish || Battle.IsPause);
        Strike<UIBattleBatteryMessage>(Key.H);
        game.Host.WaitFor(static () => HudWorld.IsInReach<UIBattleBatteryMessage>("btn_no"));
        Assert.True(Strike<UIBattleResultPanel>(Key.Backspace));
        Assert.True(Battle.IsFinish);
        Assert.Empty(game.Errors);
    }

    /// <summary>He goes through the news and doesn't know which window is the last.</summary>
    [Fact]
    public void Enter_starts_no_battle_before_the_lobby_was_seen()
    {
        for (int i = 0; i < 2; i++)
        {
            Panels.OpenPanelSync<UILevelUp>(Constants.PLAYER_LV_UP_REWARD_MONEY);
            game.Host.Run(1);
            Assert.False(Strike<UILevelUp>(Key.Enter, 0.6));
            Assert.True(Strike<UIMain>(Key.Enter, 0.6));
        }
        Assert.False(Strike<UIMain>(Key.Enter));
    }

    /// <summary>He strikes on without looking, however long.</summary>
    [Fact]
    public void A_row_of_quick_Enters_starts_no_battle()
    {
        Panels.OpenPanelSync<UILevelUp>(Constants.PLAYER_LV_UP_REWARD_MONEY);
        game.Host.Run(1);
        Strike<UILevelUp>(Key.Enter, 0.3);
        for (int i = 0; i < 8; i++) Assert.True(Strike<UIMain>(Key.Enter, 0.3));
        game.Host.Run(0.5);
        Assert.False(Strike<UIMain>(Key.Enter));
    }

    /// <summary>He has asked for the lobby himself, and needn't see first that it has come.</summary>
    [Theory, InlineData(0.2), InlineData(0.6)]
    public void Whoever_has_clicked_his_way_to_the_lobby_starts_with_the_first_Enter(double pause)
    {
        Click("ButtonEquip", 1);
        Assert.False(Panels.IsPanelOpen<UIMain>());
        Click("ButtonPlay", pause);
        Assert.False(Strike<UIMain>(Key.Enter));
    }

    /// <summary>Escape once too often opens nothing, and the next key is heard at once.</summary>
    [Fact]
    public void A_quick_hand_closes_the_bag_and_plays_on()
    {
        StartBattle();
        Assert.True(Strike<UIBattleBagPanel>(Key.B));
        Assert.False(Strike<UIBattleBagPanel>(Key.Escape, 0.1));
        Assert.False(Strike<UIBattlePausePanel>(Key.Escape, 0.1));
        float speed = Battle.data.Speed;
        Strike<UIBattlePanel>(Key.X, 0.1);
        Assert.NotEqual(speed, Battle.data.Speed);
    }

    [Fact]
    public void The_battle_waits_for_a_player_who_has_turned_away()
    {
        StartBattle();
        Device.KeyDown(Key.Escape);
        game.Host.Focus(false);
        Device.KeyUp(Key.Escape);
        Assert.True(Battle.IsPause && Panels.IsPanelOpen<UIBattlePausePanel>());
        game.Host.Focus(true);
        game.Host.Run(1);
        Assert.True(Battle.IsPause);
        Assert.False(Strike<UIBattlePausePanel>(Key.Enter));
        Assert.False(Battle.IsPause);
    }

    [Fact]
    public void A_battle_that_begins_behind_another_window_waits()
    {
        Strike<UIMain>(Key.Enter);
        game.Host.Focus(false);
        game.WaitFor<UIBattlePanel>();
        Assert.True(Battle.IsPause);
    }

    /// <summary>Each time: while the battle loads, in the fight, and on the pause screen.</summary>
    [Fact]
    public void The_cross_first_tells_what_leaving_costs()
    {
        Strike<UIMain>(Key.Enter);
        Stay();
        game.Host.AskToClose();
        game.WaitFor<UIBattlePanel>();
        game.Host.Run(1);
        Assert.True(Battle.IsPause);
        Assert.False(Strike<UIBattleCloseMessage>(Key.Escape) || Battle.IsPause);
        Stay();
        game.Host.Run(0.5);
        Strike<UIBattlePanel>(Key.Escape);
        Assert.True(Panels.IsPanelOpen<UIBattlePausePanel>());
        Stay();
        Strike<UIBattlePausePanel>(Key.Escape);
        Assert.False(Battle.IsPause);

        void Stay()
        {
            game.Host.AskToClose();
            game.Host.Run(0.1);
            Assert.True(Panels.IsPanelOpen<UIBattleCloseMessage>() && !game.Host.IsOver);
            game.Host.Run(0.5);
            Strike<UIBattleCloseMessage>(Key.Escape, 0.1);
            Assert.False(Panels.IsPanelOpen<UIBattleCloseMessage>() || game.Host.IsOver);
        }
    }

    /// <summary>At once, while the ship comes and takes him up, while the first things fly, while the last do, and when all are there; also at a shutdown.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(8)]
    [InlineData(10)]
    [InlineData(25)]
    [InlineData(1, true)]
    [InlineData(10, true)]
    public void Who_leaves_on_his_victory_has_his_loot_and_hears_of_his_new_level(double seconds, bool isShutdown = false)
    {
        const int stone = 1131;
        AccountManager.Instance.PlayerExp = ConfigData.PlayerLevelup.Get(1)!.Exp - 1;
        StartBattle();
        HudWorld.Carry(stone);
        int before = StoneManager.Instance.stoneDatas.Count;
        Battle.GetModule<PVEManager>()!.Win();
        game.Host.Run(seconds);
        if (isShutdown) game.Host.CloseAtOnce();
        else game.Host.AskToClose();
        game.Host.RunUntil(() => game.Host.IsOver, 5);
        Assert.Empty(game.Errors);
        using GameRun next = new(folder.FullName);
        next.WaitFor<UIMain>();
        Assert.Equal(before + 1, StoneManager.Instance.stoneDatas.Count);
        next.WaitFor<UILevelUp>();
        Assert.Equal(AccountManager.Instance.PlayerExpRate, Panels.GetOpenPanel<UIMain>()!.PanelObj!.FindBelow("imgExp")!.Get<Engine.UI.Image>()!.FillAmount);
        Panels.ClosePanel<UILevelUp>();
        next.WaitFor<UIFuncUnlock>();
        Assert.Equal(2, AccountManager.Instance.PlayerLv);
    }

    /// <summary>While he can still be revived, the cross first tells what that costs.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_closes_the_window_on_his_defeat_keeps_what_giving_up_pays(bool canRevive)
    {
        StartBattle();
        if (!canRevive) Battle.units.GetPlayerChar()!.data.VideoRevive = 99;
        // At his first level it would become another one.
        AccountManager.Instance.PlayerLv = 5;
        int before = AccountManager.Instance.PlayerExp;
        Battle.IsFinish = true;
        Panels.OpenPanel<UIBattleResultPanel>(new UIBattleResultPanel.OpenData(false, false, false));
        game.Host.Run(3);
        game.Host.AskToClose();
        Assert.Equal(canRevive, Panels.IsPanelOpen<UIBattleCloseMessage>());
        if (canRevive) game.Host.AskToClose();
        game.Host.RunUntil(() => game.Host.IsOver, 5);
        Assert.Empty(game.Errors);
        using GameRun next = new(folder.FullName);
        next.WaitFor<UIMain>();
        Assert.Equal(before + Constants.BATTLE_ADD_PLAYER_EXP_PREFAB, AccountManager.Instance.PlayerExp);
    }

    void Click(string tab, double seconds)
    {
        Vector2 place = UIRoot.Instance.uiCamera.WorldToScreen(Panels.GetOpenPanel<UIBottom>()!.PanelObj!.FindBelow(tab)!.Position);
        Device.PointerDown(0, place);
        Device.PointerUp(0, place);
        game.Host.Run(seconds);
    }

    /// <summary>Presses a key, and tells whether a screen is open a moment later.</summary>
    bool Strike<T>(Key key, double seconds = 1) where T : UIPanelBase
    {
        Device.KeyDown(key);
        Device.KeyUp(key);
        game.Host.Run(seconds);
        return Panels.IsPanelOpen<T>();
    }

    void StartBattle()
    {
        Strike<UIMain>(Key.Enter);
        game.WaitFor<UIBattlePanel>();
        game.Host.Run(1);
    }
}
