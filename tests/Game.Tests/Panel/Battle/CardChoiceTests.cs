using ConfigData;
using Engine.Input;
using Engine.UI.Controls;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class CardChoiceTests : IDisposable
{
    readonly HudWorld world = new();

    static IReadOnlyList<BattleLearn.Data> Offer => UIManager.Instance.GetOpenPanel<UIBattleLearnPanel>()!.Offer;
    static int Learnt => BattleWorld.Hero.unitLearn.GetLearnUpgradeCount();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Cards_that_come_together_are_chosen_one_after_the_other()
    {
        Open(EBattleMoneyId.SkillUpgrade2);
        Open(EBattleMoneyId.SkillUpgrade3);
        Assert.True(HudWorld.Battle.IsPause);
        Pick(0);
        // The chosen card shows itself off, before the next ones come.
        IReadOnlyList<BattleLearn.Data> first = Offer;
        world.Host.Run(0.3);
        Assert.Same(first, Offer);
        Pick(1);
        // One more while the last chosen card still shows itself off.
        Open(EBattleMoneyId.SkillUpgrade2);
        world.Host.Run(1);
        Pick(2);
        world.Host.Run(2);
        Assert.False(UIManager.Instance.IsPanelOpen<UIBattleLearnPanel>());
        Assert.False(HudWorld.Battle.IsPause);
        Assert.Equal(3, Learnt);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void The_battle_waits_until_the_last_screen_has_closed()
    {
        UIManager.Instance.OpenPanelSync<UIBattlePausePanel>();
        Open(EBattleMoneyId.SkillUpgrade2);
        Pick(0);
        world.Host.Run(2);
        Assert.Equal((false, true), (UIManager.Instance.IsPanelOpen<UIBattleLearnPanel>(), HudWorld.Battle.IsPause));
        HudWorld.Tap<UIBattlePausePanel>("btnContinue");
        Assert.False(HudWorld.Battle.IsPause);
    }

    /// <summary>Whoever closes the window is asked by the pause screen, whatever else is open.</summary>
    [Fact]
    public void Whoever_leaves_the_battle_before_he_has_chosen_finds_the_lobby_free()
    {
        Open(EBattleMoneyId.SkillUpgrade2);
        UIManager.Instance.OpenPanelSync<UIBattleBagPanel>();
        UIManager.Instance.OpenPanelSync<UIBattlePausePanel>();
        HudWorld.Tap<UIBattlePausePanel>("btnExit");
        world.Host.Run(1);
        Assert.Equal((false, false, true),
            (UIManager.Instance.IsPanelOpen<UIBattleLearnPanel>(), UIManager.Instance.IsPanelOpen<UIBattleBagPanel>(), UIManager.Instance.IsPanelOpen<UIMain>()));
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Two_fingers_take_one_card()
    {
        Open(EBattleMoneyId.SkillUpgrade2);
        List<Button> cards = Cards();
        cards[0].Click();
        cards[1].Click();
        world.Host.Run(2);
        Assert.Equal(1, Learnt);
    }

    [Fact]
    public void A_larger_first_choice_comes_once()
    {
        BattleWorld.Hero.data.InitRerollCount = 5;
        foreach (int weapon in (int[])[200, 300, 500]) BattleWorld.Hero.unitLearn.Learn(weapon, true);
        Open(EBattleMoneyId.SkillUpgrade2);
        Assert.Equal(5, Cards().Count);
        Open(EBattleMoneyId.SkillUpgrade2);
        Pick(0);
        Assert.Equal(Constants.LEARN_SHOW_COUNT, Cards().Count);
    }

    /// <summary>A video brings them; in a match, where nobody waits, a tap does.</summary>
    [Theory]
    [InlineData(false, "btnRefresh")]
    [InlineData(true, "btnPvpRefresh")]
    public void Other_cards_come_so_often_in_a_battle_and_no_more(bool isMatch, string button)
    {
        AccountManager.Instance.PlayerLv = Constants.BATTLE_LEARN_AD_UNLOCK_LEVEL;
        if (isMatch) world.StartMatch();
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattlePanel>(), 10);
        BattleWorld.Hero.immuneTime = 1000;
        Open(EBattleMoneyId.SkillUpgrade2);
        Assert.Equal((isMatch, Utils.GetLanguage(isMatch ? "UIBattleLearn6" : "UIBattleLearn3")), (!HudWorld.Battle.IsPause, Below("txtChoose").Get<Engine.UI.Text>()!.Content));
        for (int left = BattleWorld.Hero.data.LearnRerollMax; left > 0; left--)
        {
            Cards();
            Assert.Equal(Utils.FormatLanguage("UIEdit6", left, BattleWorld.Hero.data.LearnRerollMax), Below("txtRefreshRemain").Get<Engine.UI.Text>()!.Content);
            Below(button).Get<Button>()!.Click();
            world.Host.Run(1);
        }
        Pick(0);
        world.Host.Run(2);
        Open(EBattleMoneyId.SkillUpgrade2);
        Cards();
        Assert.Equal((false, false), (Below("btnRefresh").IsActive, Below("btnPvpRefresh").IsActive));
        Assert.Empty(world.Errors);

        static SceneObject Below(string part) => UIManager.Instance.GetOpenPanel<UIBattleLearnPanel>()!.PanelObj!.FindBelow(part)!;
    }

    /// <summary>They have cost a video.</summary>
    [Fact]
    public void Other_cards_are_never_the_same_ones_again()
    {
        AccountManager.Instance.PlayerLv = Constants.BATTLE_LEARN_AD_UNLOCK_LEVEL;
        LeaveUpgrades(4);
        Open(EBattleMoneyId.SkillUpgrade2);
        UIBattleLearnPanel panel = UIManager.Instance.GetOpenPanel<UIBattleLearnPanel>()!;
        for (int i = 0; i < 30; i++)
        {
            IReadOnlyList<BattleLearn.Data> before = panel.Offer;
            BattleWorld.Hero.data.CurLearnReroll = 0;
            Cards();
            panel.PanelObj!.FindBelow("btnRefresh")!.Get<Button>()!.Click();
            world.Host.Run(0.1);
            Assert.Equal(3, panel.Offer.Count);
            Assert.NotEmpty(panel.Offer.Except(before));
        }
    }

    /// <summary>In a match nobody waits for who chooses.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Whoever_chooses_while_a_match_is_decided_sees_who_falls(bool isHero)
    {
        world.StartMatch();
        world.Host.RunUntil(static () => UIManager.Instance.IsPanelOpen<UIBattlePanel>(), 10);
        Open(EBattleMoneyId.SkillUpgrade2);
        world.Host.Run(0.5);
        Assert.Equal(1, Alpha());
        foreach (UnitState unit in HudWorld.Battle.GetModule<PVPManager>()!.Fighters.Where(unit => unit == BattleWorld.Hero == isHero).ToArray())
            unit.ModResource(default, new() { isInstantKill = true });
        world.Host.Run(0.5);
        Assert.Equal(0, Alpha());
        Assert.False(UIManager.Instance.IsPanelOpen<UIBattleResultPanel>());

        static float Alpha() => UIManager.Instance.GetOpenPanel<UIBattleLearnPanel>()!.PanelObj!.FindBelow("goRoot")!.Get<Engine.UI.CanvasGroup>()!.Alpha;
    }

    /// <summary>The finger that has just chosen takes the stick again, and doesn't wait until the card has flown.</summary>
    [Fact]
    public void Who_pulls_the_stick_at_once_runs_as_soon_as_the_battle_goes_on()
    {
        Open(EBattleMoneyId.SkillUpgrade2);
        Pick(1);
        world.Host.Run(0.2);
        Vector2 place = new(540, 110);
        Device.PointerDown(0, place);
        world.Host.Frame();
        Device.PointerMove(0, place + new Vector2(150, 0));
        float x = BattleWorld.Hero.GetPosition().X;
        world.Host.Run(1.5);
        Assert.Equal((false, false), (UIManager.Instance.IsPanelOpen<UIBattleLearnPanel>(), HudWorld.Battle.IsPause));
        Assert.True(BattleWorld.Hero.GetPosition().X > x + 1);

        // The next choice keeps it off again.
        Device.PointerUp(0, place);
        Open(EBattleMoneyId.SkillUpgrade2);
        Assert.False(HudWorld.IsInReach<UIBattlePanel>("btnPause"));
    }

    static void Open(EBattleMoneyId item) => UIManager.Instance.OpenPanelSync<UIBattleLearnPanel>(new UIBattleLearnPanel.Data(isNewSkill: false, (int)item, fromDebug: false));

    /// <summary>The hero learns all others.</summary>
    static void LeaveUpgrades(int count)
    {
        UnitLearn deck = BattleWorld.Hero.unitLearn;
        BattleLearn.Data[] upgrades = [.. BattleLearn.Keys.Select(static id => BattleLearn.Get(id)!)
            .Where(static card => card.LearnType == EBattleLearnType.Upgrade && BattleWorld.Hero.GetSkillObj(card.GroupType) != null)];
        BattleLearn.Data[] kept = [.. upgrades.Where(card => card.Quality == EQuality.Quality2 && deck.CanLearnChoose(card)).Take(count)];
        foreach (BattleLearn.Data card in upgrades.Except(kept))
            for (int i = 0; i < card.StudyNum; i++) deck.Learn(card.ID, true);
    }

    void Pick(int index) => Cards()[index].Click();

    /// <summary>Waits until the cards can be chosen.</summary>
    List<Button> Cards()
    {
        world.Host.Run(1.5);
        return [.. HudWorld.Buttons<UIBattleLearnPanel>("goCardGroup1"), .. HudWorld.Buttons<UIBattleLearnPanel>("goCardGroup2")];
    }
}
