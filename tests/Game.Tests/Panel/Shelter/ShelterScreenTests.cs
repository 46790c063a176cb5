using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

public sealed class ShelterScreenTests : PanelWorld
{
    const int Living = 1, Workshop = 3;

    static ShelterManager Shelter => ShelterManager.Instance;

    [Fact]
    public void A_finished_house_waits_for_nobody()
    {
        Assert.Equal(3, CountMoneys());
        foreach (int room in ConfigData.Shelter.Keys)
            while (!Shelter.CheckLvMax(room)) Shelter.ShelterLevel[room] = Shelter.GetShelterLv(room) + 1;
        Assert.Equal(2, CountMoneys());

        static int CountMoneys()
        {
            Panels.ClosePanel<UIShelter>();
            Panels.OpenPanelSync<UIShelter>();
            return Part<UIShelter>("itemGroupLogic").Children.Count(static money => money.IsOn);
        }
    }

    [Fact]
    public void Everybody_who_was_rescued_lives_in_one_room_and_nobody_else_does()
    {
        foreach (int survivor in (int[])[11, 12]) SurvivorManager.Instance.SurvivorClaimDic[survivor] = true;
        foreach (int room in (int[])[Living, Workshop]) Shelter.ShelterLevel[room] = 5;
        Panels.OpenPanelSync<UIShelter>();
        List<UIShelterRefugee> people = [];
        Part<UIShelter>("ShelterRoot").GetAllBelow(people);
        // With her whom he met in the very first battle.
        Assert.Equal((3, 3), (people.Count, people.Select(static one => one.Owner.GetBelow<Engine.Skeletons.SkeletonRenderer>()!.Data).Distinct().Count()));
    }

    /// <summary>Midnight comes while he looks: the strip begins anew, and both rooms that are ready open, one after the other.</summary>
    [Fact]
    public void Whoever_watches_past_midnight_sees_two_rooms_open_and_the_first_present_again()
    {
        AccountManager.Instance.PlayerLv = 12;
        AccountManager.Instance.PlayerShowLvUp = false;
        Game.Host.SetClock(new(new DateTime(2026, 3, 4, 23, 59, 50)));
        TimeUtils.ResetNetTime();
        Game.Host.Run(1);
        foreach (int room in (int[])[Living, Workshop])
        {
            Shelter.ShelterLevel[room] = 1;
            Shelter.ShelterUpgradeStartTime[room] = Utils.GetTime() - Shelter.GetShelterUpgradeNeedTime(room) + 5;
            Shelter.UpgradeTimerStart(room);
        }
        Shelter.ConditionRewardId = 2;
        Panels.OpenPanel<UIShelter>();
        Game.WaitFor<UIShelter>();
        Assert.Equal((1, 1), Levels());
        Game.Host.RunUntil(() => Levels() == (2, 1), 8);
        Game.Host.Run(1);
        Assert.Equal((2, 1), Levels());
        Game.Host.Run(4);
        Assert.Equal((2, 2), Levels());

        Game.Host.Run(5);
        Assert.Equal(1, Shelter.ConditionRewardId);
        Assert.Contains("100", Part<UIShelter>("rewardItem").FindBelow("txt_num")!.Get<Engine.UI.Text>()!.Content, StringComparison.Ordinal);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void The_picture_of_a_present_explains_it_until_it_is_there_and_then_gives_it()
    {
        Panels.OpenPanelSync<UIShelter>();
        Press<UIShelter>("btnItem");
        Assert.Equal((true, 1), (Panels.IsPanelOpen<UIMoneyInfo>(), Shelter.ConditionRewardId));
        Panels.ClosePanel<UIMoneyInfo>();
        Shelter.OnlineTime = 300;
        Press<UIShelter>("btnItem");
        Assert.Equal((false, 2), (Panels.IsPanelOpen<UIMoneyInfo>(), Shelter.ConditionRewardId));
    }

    /// <summary>Some digits are narrower: a line that just fits would jump every few seconds.</summary>
    [Fact]
    public void The_time_until_the_next_present_stands_still_in_every_language()
    {
        Panels.OpenPanelSync<UIShelter>();
        Engine.UI.Text text = Part<UIShelter>("timeTittle").FindBelow("txtTime")!.Get<Engine.UI.Text>()!;
        foreach (LanguageType language in Enum.GetValues<LanguageType>())
        {
            LocalizationManager.SwitchLanguage(language);
            Assert.Equal((language, HeightWith("11:11")), (language, HeightWith("00:00")));
        }
        LocalizationManager.SwitchLanguage(LanguageType.English);

        float HeightWith(string time)
        {
            text.Content = Utils.FormatLanguage("timeDesc1", time);
            return text.Measure(text.Owner.Rect!.Width).Y;
        }
    }

    /// <summary>The grey button would say neither why nor what to do.</summary>
    [Fact]
    public void A_room_can_be_improved_as_soon_as_what_it_takes_has_come()
    {
        Panels.OpenPanelSync<UIShelterInfo>(Living);
        Assert.False(Part<UIShelterInfo>("btnUpgrade").IsOn);
        AccountManager.Instance.PlayerLv = 12;
        foreach (MoneyData price in Shelter.GetShelterUpgradeNeedMoney(Living)) MoneyManager.Instance.AddMoney(price.id, price.num, ItemTransactionPlacement.gm);
        Assert.Equal((true, false), (Part<UIShelterInfo>("btnUpgrade").IsOn, Part<UIShelterInfo>("btnLock").IsOn));
        Press<UIShelterInfo>("btnUpgrade");
        Assert.True(Shelter.HasShelterUpgradeWaitTime(Living));
        Assert.Empty(Game.Errors);
    }

    /// <summary>Whoever stays away for longer has built for nothing.</summary>
    [Fact]
    public void A_room_that_earns_tells_after_how_many_hours_it_is_full()
    {
        foreach (int room in ConfigData.Shelter.Keys)
        {
            Panels.OpenPanelSync<UIShelterInfo>(room);
            bool isEarning = ConfigData.ShelterUnlock.Get((room, 1))!.MoneyId > 0;
            Assert.Equal((room, isEarning), (room, Part<UIShelterInfo>("goFull").IsOn));
            if (isEarning) Assert.Equal("Full after 12 h", TextOf<UIShelterInfo>("txtFull"));
            Panels.ClosePanel<UIShelterInfo>();
        }
    }

    [Fact]
    public void Gems_end_the_works_for_the_price_on_the_button()
    {
        AccountManager.Instance.PlayerLv = 12;
        Shelter.ShelterLevel[Workshop] = 3;
        Shelter.ShelterUpgradeStartTime[Workshop] = Utils.GetTime();
        Shelter.UpgradeTimerStart(Workshop);
        MoneyManager.Instance.AddMoney(MoneyType.Gem, 10_000, ItemTransactionPlacement.gm);
        int gems = MoneyManager.Instance.GetMoneyNum(MoneyType.Gem);
        Panels.OpenPanelSync<UIShelterInfo>(Workshop);
        int price = int.Parse(TextOf<UIShelterInfo>("txtCostGem"), System.Globalization.CultureInfo.InvariantCulture);
        Assert.True(price > 0);
        Press<UIShelterInfo>("btnUseGem");
        Press<UIToggleBox>("btnOk");
        Assert.Equal(gems - price, MoneyManager.Instance.GetMoneyNum(MoneyType.Gem));
        Assert.True(Shelter.IsShelterUpgradeTimeFinish(Workshop));
        Assert.Empty(Game.Errors);
    }

    static (int, int) Levels() => (Shelter.GetShelterLv(Living), Shelter.GetShelterLv(Workshop));
}
