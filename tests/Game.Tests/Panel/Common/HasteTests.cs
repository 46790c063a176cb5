/*
 * Sends quick taps and key strikes to open screens and checks that they neither spend anything
 * twice nor close what must stay. The constructor clears away what a higher level brings up and
 * sets the currencies used here to 10000, so the tests can compare with that figure. Find gives
 * the place of a button that can be pressed now, Tap and Strike feed the device and let the game
 * run on, and the tests then compare the open panels and the amounts owned. The pauses between
 * presses are the point of these tests, so changing the helpers' times changes what they prove.
 */
using Engine.Input;
using Engine.UI.Controls;
using Engine.UI.Events;
using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

/// <summary>A hand that is faster than the eye: a press does what the player saw, once.</summary>
public sealed class HasteTests : PanelWorld
{
    static MoneyManager Money => MoneyManager.Instance;

    public HasteTests() : base(7)
    {
        AccountManager.Instance.PlayerLv = 30;
        Game.Host.Run(1);
        // Level 30 may bring up unlock notices and the level-up window. Both are removed after a
        // second, since they would lie over the screens under test.
        FunctionUnlockWrapper.waitShowUnlockList.Clear();
        Panels.ClosePanel<UILevelUp>();
        AccountManager.Instance.NoToggleCostGemNotice = true;
        foreach (MoneyType type in (MoneyType[])[MoneyType.Gold, MoneyType.Gem, MoneyType.Power, MoneyType.PetEventDrawTicket, MoneyType.PetSummonCard, MoneyType.WashStone])
            Money.AddMoney(type, 10000 - Money.GetMoneyNum(type), ItemTransactionPlacement.gm);
        Game.Host.Run(1);
    }

    /// <summary>
    /// Each row holds the name of a button and the call that opens its screen. The call runs inside
    /// the test, when the world exists.
    /// </summary>
    public static TheoryData<string, Action> Wishes => new()
    {
        { "btnAD", static () => Panels.OpenPanelSync<UIActivityGift>(EFunction.DiceGift) },
        { "btnAD", static () => Panels.OpenPanelSync<UIActivityGift>(EFunction.PetLotteryGift) },
        { "btnBuy", static () => Panels.OpenPanelSync<UIExchangeStore>(EFunction.PVPShop) },
        { "btnQuick", static () => Panels.OpenPanelSync<UIPatrolPanel>() },
        { "btnBuy", static () => Panels.OpenPanelSync<UIPowerExchange>() },
        { "btnOne", static () => Panels.OpenPanelSync<UIPetLottery>() },
    };

    [Theory, MemberData(nameof(Wishes))]
    public void Whoever_closes_a_reward_with_a_double_tap_buys_nothing_more(string wish, Action open)
    {
        foreach (double pause in (double[])[0.1, 0.2, 0.35])
        {
            open();
            Game.Host.Run(1);
            // A wish that has been granted may not be on offer again in the next round, and then
            // there is nothing left to tap.
            if (Find(wish) is not { } place) break;
            Tap(place);
            Game.Host.Run(1);
            Assert.True(Panels.IsPanelOpen<UICommonReward>());
            // This is a copy, because Money.moneys itself would change along with a purchase and
            // the comparison would prove nothing.
            Dictionary<int, int> owned = new(Money.moneys);
            // The first tap closes the reward, and the second falls on the same place, where the
            // wish's button lies underneath.
            Tap(place);
            Game.Host.Run(pause);
            Tap(place);
            Game.Host.Run(2);
            Assert.False(Panels.IsPanelOpen<UICommonReward>());
            Assert.Equal(owned, Money.moneys);
        }
        Assert.Empty(Game.Errors);
    }

    /// <summary>The video's button has gone, and the one for gems was beside it.</summary>
    [Theory, InlineData(0.12), InlineData(0.3)]
    public void A_double_tap_on_the_video_that_halves_the_works_costs_no_gems(double pause)
    {
        const int Room = 3;
        ShelterManager shelter = ShelterManager.Instance;
        shelter.ShelterLevel[Room] = 4;
        shelter.ShelterUpgradeStartTime[Room] = Utils.GetTime();
        shelter.UpgradeTimerStart(Room);
        int seconds = shelter.GetShelterUpgradeRemainTime(Room);
        Panels.OpenPanelSync<UIShelterInfo>(Room);
        Game.Host.Run(1);
        // The place is near the button's right edge, so that the second tap comes down close to
        // its neighbour.
        Vector2 place = Find("btnAd", 0.9f)!.Value;
        Tap(place);
        Game.Host.Run(pause);
        Tap(place);
        Game.Host.Run(1);
        Assert.Equal((10000, 4), (Money.GetMoneyNum(MoneyType.Gem), shelter.GetShelterLv(Room)));
        // Half the time must be left, less up to 5 seconds for what has run meanwhile: 600 seconds
        // allow 295 to 300.
        Assert.InRange(shelter.GetShelterUpgradeRemainTime(Room), seconds / 2 - 5, seconds / 2);
    }

    /// <summary>Both taps come before the window does.</summary>
    [Fact]
    public void The_exchange_for_an_outfits_head_opens_once()
    {
        Panels.OpenPanelSync<UISkinSelect>(1);
        Game.Host.Run(1);
        SceneObject head = Part<UISkinSelect>("swHalloweenUsed").FindBelow("touch")!;
        Vector2 place = UIRoot.Instance.uiCamera.WorldToScreen(head.FromLocal((head.Rect!.Min + head.Rect.Max) / 2));
        // No frame runs between the two taps, so both are already waiting when the game handles
        // the first.
        for (int i = 0; i < 2; i++)
        {
            Device.PointerDown(0, place);
            Device.PointerUp(0, place);
        }
        Game.Host.Run(1);
        Assert.True(Panels.IsPanelOpen<UICommonExchange>());
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Escape_closes_known_windows_as_fast_as_it_is_struck()
    {
        Panels.OpenPanelSync<UIEquipPartLevelUp>();
        Panels.OpenPanelSync<UISetting>();
        Panels.OpenPanelSync<UILanguagePanel>();
        Game.Host.Run(1);
        // Three windows get three strikes only 0.1 apart, so none may swallow a strike while
        // another is closing.
        for (int i = 0; i < 3; i++) Strike(Key.Escape, 0.1);
        Assert.False(Panels.IsPanelOpen<UILanguagePanel>() || Panels.IsPanelOpen<UISetting>() || Panels.IsPanelOpen<UIEquipPartLevelUp>());
    }

    [Theory, InlineData(Key.Escape), InlineData(Key.Enter)]
    public void Keys_leave_the_shelters_present_alone(Key key)
    {
        ShelterManager.Instance.OnlineTime = 100000;
        Panels.OpenPanelSync<UIShelter>();
        Game.Host.Run(1);
        // Without a present ready to be taken, the check after the strike would pass for no
        // reason.
        Assert.True(ShelterManager.Instance.CheckCurConditionReward());
        Strike(key);
        Assert.Equal((10000, false), (Money.GetMoneyNum(MoneyType.Gold), Panels.IsPanelOpen<UICommonReward>()));
    }

    [Fact]
    public void The_summoning_machine_stays_until_it_has_given_what_was_paid_for()
    {
        Panels.OpenPanelSync<UIPet>(UIPet.SwitchType.Summon);
        Game.Host.Run(1);
        Tap(Find("btn_ten")!.Value);
        // The key comes while the machine is still at work, and must not close the screen.
        Strike(Key.Enter);
        Assert.True(Panels.IsPanelOpen<UIPet>());
        Game.Host.Run(4);
        // Ten cards were paid, 10000 - 10 = 9990, and the reward follows once the machine is done.
        Assert.Equal((true, 9990), (Panels.IsPanelOpen<UICommonReward>(), Money.GetMoneyNum(MoneyType.PetSummonCard)));
    }

    [Fact]
    public void The_reel_of_a_recast_stone_can_be_seen_to_its_end()
    {
        StoneManager.Instance.AddStone(new StoneData(2205, 1));
        Panels.OpenPanelSync<UIStoneWash>(2205);
        Game.Host.Run(1);
        Tap(Find("btn_wash")!.Value);
        // The price is gone right after the tap, so this amount shows below whether Enter has paid
        // for another recast.
        int left = Money.GetMoneyNum(MoneyType.WashStone);
        Assert.True(left < 10000);
        Strike(Key.Enter);
        Strike(Key.Escape);
        Assert.Equal((true, left), (Panels.IsPanelOpen<UIStoneWash>(), Money.GetMoneyNum(MoneyType.WashStone)));
    }

    /// <summary>Where on the screen a button is that a finger can press now.</summary>
    static Vector2? Find(string name, float across = 0.5f)
    {
        List<Button> buttons = [];
        UIRoot.Instance.Owner.GetAllBelow(buttons);
        Button? button = buttons.Find(one => one.Name == name && one.Interactable && PointerEvents.Reaches(one.Owner));
        return button == null
            ? null
            : UIRoot.Instance.uiCamera.WorldToScreen(button.Owner.FromLocal(button.Rect.Min + (button.Rect.Max - button.Rect.Min) * new Vector2(across, 0.5f)));
    }

    /// <summary>
    /// A tap takes 0.06 seconds in all, so a pause of 0.1 after it puts 0.16 between one press and
    /// the next.
    /// </summary>
    void Tap(Vector2 place)
    {
        Device.PointerDown(0, place);
        Game.Host.Run(0.04);
        Device.PointerUp(0, place);
        Game.Host.Run(0.02);
    }

    void Strike(Key key, double pause = 0.6)
    {
        Device.KeyDown(key);
        Device.KeyUp(key);
        Game.Host.Run(pause);
    }
}
