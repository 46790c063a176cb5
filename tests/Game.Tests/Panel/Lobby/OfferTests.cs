using Engine.Input;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>What the lobby offers by itself.</summary>
public sealed class OfferTests : PanelWorld
{
    public OfferTests() : base(2)
    {
        // As if the outfit had been offered before, and the packs of the first chapter.
        ActivityManager.OpenedDavuvazuriGift = true;
        AccountManager.Instance.PlayerLv = ConfigData.FunctionUnlock.Get(EFunction.Gift3D)!.ParamArgs1[0];
        Game.Host.Run(1.5);
        Panels.CloseAllPanel();
        FunctionUnlockWrapper.waitShowUnlockList.Clear();
        ShopManager.Instance.PendingChapterPackPop.Clear();
        Panels.OpenPanelSync<UIMain>();
    }

    /// <summary>He has passed three chapters by then. All their packs lie in the shop, but only the last one's is news.</summary>
    [Fact]
    public void Packs_wait_for_their_level_and_dont_come_all_at_once()
    {
        AccountManager.Instance.PlayerLv = 2;
        Restart();
        for (int chapter = 2; chapter < 4; chapter++) ChapterManager.Instance.AddChapter();
        AccountManager.Instance.PlayerLv = ConfigData.FunctionUnlock.Get(EFunction.StoreChapterPack)!.ParamArgs2[0];
        Assert.Equal([3], ShopManager.Instance.GetChapterPackNewUnlock().Select(static pack => pack.ChapterId));
        Assert.Equal([1, 1, 2, 3], UIStoreChapterPackRoot.GetDisplayChapterList().Select(static pack => pack.ChapterId));
    }

    /// <summary>Ten battles end at level 5, and some are lost.</summary>
    [Theory, InlineData(4), InlineData(5)]
    public void Nobody_is_offered_anything_on_his_first_evening(int level)
    {
        AccountManager.Instance.PlayerLv = level;
        Restart();
        for (int i = 0; i < 2; i++)
        {
            MessageCenter.Announce(MessageConst.BattleGiveUp);
            ComeHome();
            Assert.True(Panels.IsForeFrontPanel(typeof(UIMain)));
        }
    }

    /// <summary>Each is a window between a battle and the next, after that of the level itself.</summary>
    [Fact]
    public void No_level_opens_more_than_two_features_with_a_window_each() =>
        Assert.All(
            ConfigData.FunctionUnlock.Keys.Select(static feature => ConfigData.FunctionUnlock.Get(feature)!)
                .Where(static row => row is { HasUnlock: true, Param1: ConfigData.EParamType.PlayerLv }).GroupBy(static row => row.ParamArgs1[0]),
            static level => Assert.InRange(level.Count(), 1, 2));

    /// <summary>A defeat brings none. Those that it made due come after the next victories, one with each, and nothing twice.</summary>
    [Theory]
    [InlineData(0, false, "")]
    [InlineData(1, false, "UIChapterPack UIGift3D")]
    [InlineData(2, false, "UIChapterPack UIGift3D UICombatSupplyBox")] // the second defeat brings the crate
    [InlineData(2, true, "")] // who has paid is left in peace for longer
    [InlineData(3, true, "UIChapterPack UIGift3D UICombatSupplyBox")]
    public void Each_way_home_brings_one_offer_at_most(int defeats, bool hasPaid, string expected)
    {
        RewardVideoManager.Instance.AnyIAP = hasPaid;
        for (int i = 0; i < defeats; i++)
        {
            MessageCenter.Announce(MessageConst.BattleGiveUp);
            LookRound();
        }
        List<string> offers = [];
        for (ComeHome(); Close<UIChapterPack>() || Close<UIGift3D>() || Close<UICombatSupplyBox>(); ComeHome()) LookRound();
        Assert.Equal(expected, string.Join(' ', offers));
        Assert.Empty(Game.Errors);

        void LookRound()
        {
            MessageCenter.Announce(MessageConst.ContinuePop);
            Game.Host.Run(0.3);
            Assert.True(Panels.IsForeFrontPanel(typeof(UIMain)));
        }

        bool Close<T>() where T : UIPanelBase
        {
            if (!Panels.IsPanelOpen<T>()) return false;
            if (Panels.GetOpenPanel<UIChapterPack>() is { } pack) Assert.Equal("New in the shop", pack.PanelObj!.FindBelow("txtTitle")!.Get<Engine.UI.Text>()!.Content);
            offers.Add(typeof(T).Name);
            Panels.ClosePanel<T>();
            return true;
        }
    }

    /// <summary>With Enter he has gone on from the new level and all other news before them.</summary>
    [Fact]
    public void Nobody_buys_by_key_what_opens_by_itself()
    {
        Panels.CloseAllPanel();
        ActivityManager.OpenedDavuvazuriGift = false;
        for (int i = 0; i < 2; i++) MessageCenter.Announce(MessageConst.BattleGiveUp);
        Panels.OpenPanelSync<UIMain>();
        List<string> offers = [];
        for (ComeHome(); Array.Find([typeof(UIDavuvazuriGift), typeof(UIChapterPack), typeof(UIGift3D), typeof(UICombatSupplyBox)], Panels.IsPanelOpen) is { } offer; ComeHome())
        {
            offers.Add(offer.Name);
            for (int i = 0; i < 5 && Panels.IsPanelOpen(offer); i++)
            {
                Game.Host.Run(1);
                Device.KeyDown(Key.Enter);
                Device.KeyUp(Key.Enter);
                Game.Host.Run(0.5);
                Assert.False(Panels.IsPanelOpen<UIStoreBuy>());
            }
        }
        Assert.Equal("UIDavuvazuriGift UIChapterPack UIGift3D UICombatSupplyBox", string.Join(' ', offers));
        Assert.Empty(Game.Errors);
    }

    /// <summary>The lobby reminds him of bought gifts once in each run of the game, but he has just been there.</summary>
    [Fact]
    public void Who_has_bought_a_gift_and_goes_back_is_in_the_lobby()
    {
        PurchaseManager.OpenedGift3D = false;
        Press<UIMain>("btnGift3D");
        PurchaseManager.Instance.BuyGift(1);
        Press<UIGift3D>("go_get");
        Press<UICommonReward>("btnClose");
        Press<UIGift3D>("Back");
        Assert.False(Panels.IsPanelOpen<UIGift3D>());
        Assert.Empty(Game.Errors);
    }

    /// <summary>The player has left the lobby open, and closed his laptop.</summary>
    [Theory, InlineData("btnDavuvazuriGift", 25), InlineData("btnCombatSupplyBoxA", 3)]
    public void An_offer_that_is_over_leaves_the_lobby(string button, int hours)
    {
        for (int i = 0; i < 2; i++) MessageCenter.Announce(MessageConst.BattleGiveUp);
        Assert.True(Part<UIMain>(button).IsOn);
        LetPass(hours);
        Assert.False(Part<UIMain>(button).IsOn);
        Assert.Empty(Game.Errors);
    }

    /// <summary>From its level on the outfit costs nothing. Who had it before is still offered what comes with it.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Nobody_is_asked_to_pay_for_an_outfit_that_has_become_free(bool isOwned)
    {
        int outfit = ABConfig.davuvazuriGiftABConfig.DavuvazuriSkinId, level = ConfigData.SkinSuit.Get(outfit)!.UnlockParam;
        if (isOwned) AccountManager.Instance.UnlockSkin(outfit);
        AccountManager.Instance.PlayerLv = level - 1;
        Assert.True(Part<UIMain>("btnDavuvazuriGift").IsOn);
        AccountManager.Instance.PlayerLv = level;
        Assert.Equal(isOwned, Part<UIMain>("btnDavuvazuriGift").IsOn);
        if (!isOwned) AccountManager.Instance.UnlockSkin(outfit);
        Restart();
        Assert.Equal(isOwned, ActivityManager.Instance.IsDavuvazuriGiftOpen);
    }

    /// <summary>It would have lasted two hours, but all of it is for one day.</summary>
    [Fact]
    public void The_crate_of_an_evening_leaves_the_lobby_at_midnight()
    {
        Game.Host.SetClock(new(Utils.GetTimeNow().Date.AddDays(1).AddSeconds(-4)));
        TimeUtils.ResetNetTime();
        for (int i = 0; i < 2; i++) MessageCenter.Announce(MessageConst.BattleGiveUp);
        Game.Host.Run(1);
        Assert.True(Part<UIMain>("btnCombatSupplyBoxA").IsOn);
        Game.Host.Run(5);
        Assert.False(Part<UIMain>("btnCombatSupplyBoxA").IsOn);
    }

    [Fact]
    public void The_arsenal_says_of_a_weapon_at_its_top_that_it_is()
    {
        AccountManager.Instance.PlayerLv = ConfigData.FunctionUnlock.Get(EFunction.WeaponSupply)!.ParamArgs1[0];
        Panels.OpenPanelSync<UIWeaponSupply>();
        Assert.False(Part<UIWeaponSupply>("goMax").IsOn);
        Panels.ClosePanel<UIWeaponSupply>();
        int weapon = ActivityManager.GetWeaponSupplyByGroup(ActivityManager.Instance.GroupId)[0].tag.WeaponId;
        WeaponManager.Instance.LevelDic[weapon] = WeaponManager.GetWeaponAllLevelConfig(weapon)[^1].Level;
        Panels.OpenPanelSync<UIWeaponSupply>();
        Assert.True(Part<UIWeaponSupply>("goMax").IsOn);
    }

    [Fact]
    public void A_gift_for_a_weapon_at_its_top_says_that_it_is()
    {
        const int flask = 200;
        WeaponManager.Instance.LevelDic[flask] = WeaponManager.GetWeaponAllLevelConfig(flask)[^1].Level;
        Panels.OpenPanelSync<UIGift3D>(1);
        Assert.True(Part<UIGift3D>("goMax").IsOn);
        Part<UIGift3D>("sw_menu").Get<UISwitch>()!.OnSelect(2, false);
        Assert.False(Part<UIGift3D>("goMax").IsOn);
    }

    /// <summary>Its window was open at its end.</summary>
    [Fact]
    public void Nobody_pays_for_an_offer_that_is_over()
    {
        for (int i = 0; i < 2; i++) MessageCenter.Announce(MessageConst.BattleGiveUp);
        AccountManager.Instance.PlayerLv = ConfigData.FunctionUnlock.Get(EFunction.WeaponSupply)!.ParamArgs1[0];
        Panels.OpenPanelSync<UICombatSupplyBox>(EFunction.CombatSupplyBoxA);
        Panels.OpenPanelSync<UIWeaponSupply>();
        Panels.OpenPanelSync<UIDavuvazuriGift>();
        LetPass(24 * Constants.WEAPON_SUPPLY_DURATION + 1);
        Refuse<UIDavuvazuriGift>("btn_buy");
        Refuse<UIWeaponSupply>("btnPurchase");
        Refuse<UICombatSupplyBox>("btnBuy");

        void Refuse<T>(string button) where T : UIPanelBase
        {
            Press<T>(button);
            Assert.Equal(Utils.GetLanguage("EventNot"), TextOf<UITip>("text"));
            Assert.False(Panels.IsPanelOpen<UIWaiting>());
            Panels.ClosePanel<UITip>();
            Panels.ClosePanel<T>();
        }
    }

    /// <summary>From a battle, with what he has won.</summary>
    void ComeHome()
    {
        MessageCenter.Broadcast(MessageConst.BattleGetReward, [2]);
        MessageCenter.Announce(MessageConst.ContinuePop);
        Game.Host.Run(0.3);
    }

    void LetPass(int hours)
    {
        Game.Host.SetClock(Game.Host.Now.AddHours(hours));
        TimeUtils.ResetNetTime();
        Game.Host.Run(2);
    }
}
