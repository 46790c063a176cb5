using Engine.UI;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>What pets cost: taken exactly when it is given.</summary>
public sealed class PetPriceTests : PanelWorld
{
    const int Food = 7, Gold = 2, Card = 8, Soul = 13, HoundParts = 5002, Moth = 1, Hound = 2;

    /// <summary>The price, how to pay it, and how often that has been done.</summary>
    static readonly Dictionary<string, Offer> Offers = new()
    {
        ["level"] = new([(Food, 20), (Gold, 100)], static () => Open<UIPetDetail>(Moth), "btn_lvup", static () => Pets.PetDataDict[Moth].lv - 1),
        ["quality"] = new([(Soul, 5)], OpenQuality, "btn_quality", static () => Pets.PetDataDict[Moth].qualityLv),
        ["new pet"] = new([(HoundParts, 30)], static () => Open<UIPetDetail>(Hound), "btn_active", static () => Pets.CheckUnlock(Hound) ? 1 : 0),
        ["summon"] = new([(Card, 1)], OpenMachine, "btn_one", static () => Summoned),
        ["ten summons"] = new([(Card, 10)], OpenMachine, "btn_ten", static () => Summoned / 10),
    };

    public static TheoryData<string> Names => [.. Offers.Keys];

    static PetManager Pets => PetManager.Instance;
    static MoneyManager Money => MoneyManager.Instance;

    /// <summary>Each summon brings so much of one thing.</summary>
    static int Summoned => Constants.PetSummonReward.Sum(static prize => Money.GetMoneyNum(prize.x) / prize.y);

    [Theory, MemberData(nameof(Names))]
    public void One_too_few_buys_nothing_and_the_exact_price_buys_one(string name)
    {
        Offer offer = Offers[name];
        Pets.SkipSummonAnim = true;
        foreach ((int id, int num) in offer.Price)
        {
            Own(offer, id);
            Buy(offer);
            Assert.Equal((0, num - 1), (offer.Count(), Money.GetMoneyNum(id)));
        }
        Own(offer, 0);
        Buy(offer);
        Buy(offer);
        Assert.Equal(1, offer.Count());
        Assert.All(offer.Price, static price => Assert.Equal(0, Money.GetMoneyNum(price.Id)));
        Assert.Empty(Game.Errors);
    }

    /// <summary>Both steps have their button at the same place.</summary>
    [Theory, InlineData("level"), InlineData("quality")]
    public void A_button_is_marked_for_the_step_that_it_takes(string payable)
    {
        Own(Offers[payable], 0);
        foreach (string tab in (string[])["level", "quality"])
        {
            Offers[tab].Open();
            Assert.Equal(tab == payable, Part<UIPetDetail>("go_lvUpRed").IsActive || Part<UIPetDetail>("go_qualityRed").IsActive);
        }
    }

    /// <summary>What chests and machine would give him is what they show.</summary>
    [Fact]
    public void Parts_of_a_pet_that_is_there_are_shown_as_souls()
    {
        Money.AddMoney(HoundParts, 30, ItemTransactionPlacement.gm);
        Assert.True(Pets.UnlockPet(Hound));
        Panels.OpenPanelSync<UIRewardPopup>(new UIRewardPopup.OpenData { rewards = [new(HoundParts, 10)] });
        Part<UIRewardPopup>("gridLayoutGroup").Children.First(static cell => cell.IsActive).FindBelow("btnItem")!.Get<MButton>()!.Click();
        Game.Host.Run(0.3);
        Assert.Equal(MoneyManager.GetMoneyName(Soul), TextOf<UIMoneyInfo>("txt_name"));

        Panels.OpenPanelSync<UIGachaPetSummonInfo>(3);
        SceneObject souls = Part<UIGachaPetSummonInfo>("Content").Children.Single(static line => line.IsActive
            && Read(line, "txt_name").StartsWith(MoneyManager.GetMoneyName(Soul), StringComparison.Ordinal));
        Assert.Equal("40%", Read(souls, "txt_ratio"));
        Assert.Empty(Game.Errors);

        static string Read(SceneObject line, string part) => line.FindBelow(part)!.Get<Text>()!.Content;
    }

    [Theory, InlineData(0.5, 0), InlineData(1.6, 1)]
    public void Whoever_leaves_the_machine_before_the_capsule_opens_has_paid_nothing(double seconds, int summons)
    {
        Own(Offers["summon"], 0);
        OpenMachine();
        Part<UIPet>("btn_one").Get<MButton>()!.Click();
        Part<UIPet>("btn_one").Get<MButton>()!.Click();
        Game.Host.Run(seconds);
        Panels.ClosePanel<UIPet>();
        Game.Host.Run(4);
        Assert.Equal((summons, 1 - summons), (Summoned, Money.GetMoneyNum(Card)));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void A_video_that_was_watched_pays_also_when_he_leaves_before_the_capsule_opens()
    {
        Own(Offers["summon"], Card);
        OpenMachine();
        Pets.SkipSummonAnim = false;
        Part<UIPet>("tg_skipAnim").Get<Engine.UI.Controls.Toggle>()!.IsOn = false;
        Part<UIPet>("btn_video").Get<MButton>()!.Click();
        Game.Host.Run(0.5);
        // It is his already: he may close the game now.
        Assert.Equal((1, 1, false), (Summoned, Pets.RVCount, Panels.IsPanelOpen<UICommonReward>()));
        Panels.ClosePanel<UIPet>();
        Assert.True(Panels.IsPanelOpen<UICommonReward>());
        Game.Host.Run(4);
        Assert.Equal((1, 1), (Summoned, Pets.RVCount));
    }

    [Fact]
    public void One_summon_a_day_is_free_and_comes_again_with_the_next()
    {
        Own(Offers["summon"], Card);
        OpenMachine();
        Press<UIPet>("btn_video");
        Game.Host.Run(3);
        Assert.Equal((1, 1, false), (Summoned, Pets.RVCount, Part<UIPet>("btn_video").IsOn));
        Pets.OnPassDays(1, true, true);
        Assert.Equal(0, Pets.RVCount);
    }

    [Fact]
    public void A_pet_takes_a_seat_that_is_open_and_leaves_it_again()
    {
        AccountManager.Instance.PlayerLv = 6;
        Pets.PetDataDict[Hound] = new() { id = Hound, lv = 1, quality = EQuality.Quality3 };
        Open<UIPetDetail>(Moth);
        Press<UIPetDetail>("btn_use");
        Press<UIPetDetail>("btnNext");
        Press<UIPetDetail>("btn_use");
        Assert.Equal([Moth, -1], Pets.PetUsedDict);
        AccountManager.Instance.PlayerLv = 7;
        Press<UIPetDetail>("btn_use");
        Press<UIPetDetail>("btnPrevious");
        Press<UIPetDetail>("btn_unuse");
        Assert.Equal([-1, Hound], Pets.PetUsedDict);
        Assert.Equal([Hound], Pets.GetSeatedPetData().Select(static pet => pet.id));
        Assert.Empty(Game.Errors);
    }

    void Buy(Offer offer)
    {
        UIPanelBase screen = offer.Open();
        Game.Host.Run(0.6);
        screen.PanelObj!.FindBelow(offer.Button)!.Get<MButton>()!.Click();
        Panels.CloseAllPanel();
        Game.Host.Run(0.6);
    }

    /// <summary>Has the price, but for one coin of this money, and nothing of what summons bring.</summary>
    static void Own(Offer offer, int lacking)
    {
        foreach (Int3 prize in Constants.PetSummonReward) Set(prize.x, 0);
        foreach ((int id, int num) in offer.Price) Set(id, num - (id == lacking ? 1 : 0));
    }

    static void Set(int id, int num) => Money.AddMoney(id, num - Money.GetMoneyNum(id), ItemTransactionPlacement.gm);

    static UIPanelBase OpenMachine() => Open<UIPet>(UIPet.SwitchType.Summon);

    static UIPanelBase OpenQuality()
    {
        UIPanelBase screen = Open<UIPetDetail>(Moth);
        Part<UIPetDetail>("sw_menu").Get<UISwitch>()!.OnSelect((int)UIPetDetail.SwitchType.Quality, false);
        return screen;
    }

    static UIPanelBase Open<T>(object argument) where T : UIPanelBase, new()
    {
        Panels.ClosePanel<T>();
        return Panels.OpenPanelSync<T>(argument)!;
    }

    sealed record Offer((int Id, int Num)[] Price, Func<UIPanelBase> Open, string Button, Func<int> Count);
}
