using Engine.Input;
using Engine.UI;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>Power, tasks of the day and the patrol, from the lobby.</summary>
public sealed class HabitScreenTests : PanelWorld
{
    public HabitScreenTests() : base(2)
    {
        AccountManager.Instance.PlayerLv = 5;
        Game.Host.Run(0.1);
        Panels.GetOpenPanel<UIMain>()!.RefreshBtns();
    }

    static PowerManager Power => PowerManager.Instance;
    static int PowerLeft => MoneyManager.Instance.GetMoneyNum(MoneyType.Power);
    static int Gold => MoneyManager.Instance.GetMoneyNum(MoneyType.Gold);

    [Fact]
    public void Who_has_no_power_left_buys_some_and_the_price_rises()
    {
        MoneyManager.Instance.CostMoney(MoneyType.Power, PowerLeft, ItemTransactionPlacement.gm);
        MoneyManager.Instance.AddMoney(MoneyType.Gem, 60 - MoneyManager.Instance.GetMoneyNum(MoneyType.Gem), ItemTransactionPlacement.gm);
        AccountManager.Instance.NoToggleCostGemNotice = true;
        Press<UIMain>("btnPlay");
        Assert.Equal(("50", "3 left"), (TextOf<UIPowerExchange>("txtBuyCost"), TextOf<UIPowerExchange>("txtBuyTimes")));
        Press<UIPowerExchange>("btnBuy");
        Assert.Equal((20, 10, "80", "2 left"),
            (PowerLeft, MoneyManager.Instance.GetMoneyNum(MoneyType.Gem), TextOf<UIPowerExchange>("txtBuyCost"), TextOf<UIPowerExchange>("txtBuyTimes")));
        Press<UIPowerExchange>("btnBuy");
        Assert.Equal((20, 10), (PowerLeft, MoneyManager.Instance.GetMoneyNum(MoneyType.Gem)));
        Power.BuyRemainTimes = 0;
        MessageCenter.Announce(MessageConst.PowerExchangeChanged);
        Assert.False(IsAllowed<UIPowerExchange>("btnBuy"));
    }

    /// <summary>Who plays with the keys alone would have to stop.</summary>
    [Fact]
    public void Who_has_no_power_left_gets_some_without_a_mouse()
    {
        MoneyManager.Instance.CostMoney(MoneyType.Power, PowerLeft, ItemTransactionPlacement.gm);
        Power.SupplyTimeList.Add(Utils.ToSeconds(Utils.GetTimeNow()));
        Press<UIMain>("btnPlay");
        Strike(Key.R);
        Assert.Equal(Constants.POWER_EXCHANGE_VIDEO_GET, PowerLeft);
        Panels.ClosePanel<UICommonReward>();
        Panels.ClosePanel<UILevelUp>();
        Strike(Key.Enter);
        Assert.Equal(Constants.POWER_SUPPLY_GET + Constants.POWER_EXCHANGE_VIDEO_GET, PowerLeft);
        Assert.Empty(Game.Errors);

        void Strike(Key key)
        {
            Device.KeyDown(key);
            Device.KeyUp(key);
            Game.Host.Run(2);
        }
    }

    /// <summary>A card ends at the minute at which it was bought.</summary>
    [Fact]
    public void An_open_patrol_has_its_limit_again_when_the_card_is_over()
    {
        PurchaseManager.Instance.OpenCard(EPrivilegeCardType.Month);
        PurchaseManager.Instance.Cards[EPrivilegeCardType.Month].endTime = Utils.GetTime() + 3;
        Game.Host.Run(1);
        Panels.OpenPanelSync<UIPatrolPanel>();
        string withCard = TextOf<UIPatrolPanel>("txtCount");
        Game.Host.Run(4);
        Assert.NotEqual(withCard, TextOf<UIPatrolPanel>("txtCount"));
        Assert.False(Part<UIPatrolPanel>("goRatio").IsOn);
    }

    /// <summary>The row that counts down must not keep the supply away.</summary>
    [Theory]
    [InlineData(12, "Supply 1"), InlineData(21, "Supply 3")]
    public void A_supply_comes_while_the_player_watches(int hour, string name)
    {
        SetClock(Utils.GetTimeNow().Date.AddHours(hour).AddSeconds(-4));
        Power.CheckSupply();
        Power.SupplyTimeList.Clear();
        Panels.OpenPanelSync<UIPowerExchange>();
        Game.Host.Run(2);
        Assert.Empty(Power.SupplyTimeList);
        Game.Host.Run(4);
        Assert.Equal(hour, Utils.ToLocalTime(Assert.Single(Power.SupplyTimeList)).Hour);
        Assert.Equal(["Next supply", name], RowsOf<UIPowerExchange>("goSupplyLoop").Select(NameOf));
        int before = PowerLeft;
        RowsOf<UIPowerExchange>("goSupplyLoop").Last().GetBelow<MButton>()!.Click();
        Assert.Equal((before + Constants.POWER_SUPPLY_GET, 0), (PowerLeft, Power.SupplyTimeList.Count));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void A_task_pays_once_and_is_new_after_midnight()
    {
        TaskManager.Instance.DoneTaskType(ETaskType.KillEnemy, 100);
        Press<UIMain>("btnDailyTask");
        int before = Gold;
        MButton claim = Button("Defeat 100 enemies");
        claim.Click();
        claim.Click();
        Assert.Equal(before + 200, Gold);
        Panels.ClosePanel<UICommonReward>();
        Assert.Contains("Defeat 500 enemies", Names());

        SetClock(Utils.GetTimeNow().Date.AddDays(1).AddSeconds(-1));
        Game.Host.Run(2);
        Assert.Equal("Come home", Names()[0]);
        Assert.Contains("Defeat 100 enemies", Names());
        Assert.Empty(Game.Errors);
    }

    /// <summary>Nobody presses ten times for one evening, nor looks for a place beside the reward's picture.</summary>
    [Theory, InlineData("goGet"), InlineData("btnItem")]
    public void All_stages_that_are_reached_are_claimed_together(string button)
    {
        TaskManager.Instance.DoneTaskType(ETaskType.CostPower, 42);
        Press<UIMain>("btnDailyTask");
        int before = Gold;
        Button("Spend 30 power", button).Click();
        Assert.Equal(before + 200 + 250, Gold);
        Panels.ClosePanel<UICommonReward>();
        Assert.Equal("x400", Reward());

        // The sum of all stages would look as if the last one owed him something.
        TaskManager.Instance.DoneTaskType(ETaskType.CostPower, 18);
        Game.Host.Run(0.6);
        Button("Spend 60 power").Click();
        Assert.Null(Reward());

        static string? Reward() => RowsOf<UIDailyTask>("goScroll").First(static row => NameOf(row) == "Spend 60 power").FindBelow("goReward")!.Children
            .Single(static cell => cell.IsActive).FindBelow("txt_num") is { IsActive: true } shown ? shown.Get<Text>()!.Content : null;
    }

    [Fact]
    public void A_patrol_pays_whole_hours_and_quick_ones_have_a_limit()
    {
        int before = Gold;
        Power.PatrolStartTime = Utils.GetTime() - 59 * 60;
        Press<UIMain>("btnPatrol");
        Press<UIPatrolPanel>("btnClaim");
        Assert.Equal(("Nothing to claim yet", before), (TextOf<UITip>("text"), Gold));
        Power.PatrolStartTime -= 2 * 60;
        Press<UIPatrolPanel>("btnClaim");
        Assert.Equal(before + 120, Gold);
        Panels.ClosePanel<UICommonReward>();

        MoneyManager.Instance.AddMoney(MoneyType.Power, 60, ItemTransactionPlacement.gm);
        foreach ((string left, bool isCalled) in ((string, bool)[])[("Today: 2/2 left", true), ("Today: 1/2 left", true), ("Power and a video: 2/2 left", false)])
        {
            Assert.Equal((left, isCalled), (TextOf<UIPatrolPanel>("txtCount"), Part<UIPatrolPanel>("btnQuick").FindBelow("goRed")!.IsActive));
            Press<UIPatrolPanel>("btnQuick");
            Panels.ClosePanel<UICommonReward>();
        }
        Power.QuickPatrolTimes = Constants.QUICK_PATROL_NO_AD_MAX_TIMES + Constants.QUICK_PATROL_AD_MAX_TIMES;
        MessageCenter.Announce(MessageConst.PatrolGetRewardQuick);
        Assert.False(IsAllowed<UIPatrolPanel>("btnQuick"));
    }

    /// <summary>A new day brings new videos, purchases and patrols, also to those who are just looking at them.</summary>
    [Fact]
    public void Midnight_fills_what_was_used_up()
    {
        Power.VideoGetTimes = Constants.POWER_EXCHANGE_VIDEO_MAX;
        Power.BuyRemainTimes = 0;
        Power.QuickPatrolTimes = Constants.QUICK_PATROL_NO_AD_MAX_TIMES + Constants.QUICK_PATROL_AD_MAX_TIMES;
        Press<UIMain>("btnPatrol");
        Panels.OpenPanelSync<UIPowerExchange>();
        Assert.False(IsAllowed<UIPowerExchange>("btnVideo") || IsAllowed<UIPowerExchange>("btnBuy") || IsAllowed<UIPatrolPanel>("btnQuick"));
        SetClock(Utils.GetTimeNow().Date.AddDays(1).AddSeconds(-1));
        Game.Host.Run(2);
        Assert.True(IsAllowed<UIPowerExchange>("btnVideo") && IsAllowed<UIPowerExchange>("btnBuy") && IsAllowed<UIPatrolPanel>("btnQuick"));
        Assert.Equal("Today: 2/2 left", TextOf<UIPatrolPanel>("txtCount"));
    }

    /// <summary>With the card several go at a time, as long as the power lasts. They bring what the screen says.</summary>
    [Fact]
    public void A_card_brings_a_second_look_and_larger_patrols()
    {
        Press<UIMain>("btnPatrol");
        Assert.False(Part<UIPatrolPanel>("goRatio").IsActive);
        PurchaseManager.Instance.OpenCard(EPrivilegeCardType.Month);
        MoneyManager.Instance.AddMoney(MoneyType.Power, 65 - PowerLeft, ItemTransactionPlacement.gm);
        Assert.Equal((true, true, false), (Part<UIPatrolPanel>("goRatio").IsActive, Part<UIPatrolPanel>("heroCard").IsActive, Part<UIPatrolPanel>("heroPlain").IsActive));
        Assert.Equal(["x144", "x2"], QuickRewards());
        Press<UIPatrolPanel>("btnRatio");
        Assert.Equal(("x2", "10"), (TextOf<UIPatrolPanel>("txtRatio"), TextOf<UIPatrolPanel>("txtCost")));
        Assert.Equal(["x288", "x4"], QuickRewards());
        (int gold, int stones) = (Gold, Stones());
        Press<UIPatrolPanel>("btnQuick");
        Assert.Equal((288, 4), (Gold - gold, Stones() - stones));
        Assert.Equal((55, "x1"), (PowerLeft, TextOf<UIPatrolPanel>("txtRatio")));
        Press<UIPatrolPanel>("btnSkinSwitch");
        Assert.False(Power.PatrolUseCardSkin);
        Assert.Empty(Game.Errors);
    }

    void SetClock(DateTime time)
    {
        Game.Host.SetClock(new(time));
        TimeUtils.ResetNetTime();
    }

    static bool IsAllowed<T>(string button) where T : UIPanelBase => Part<T>(button).Get<MButton>()!.Interactable;

    /// <summary>What the patrol's screen promises for the power.</summary>
    static string[] QuickRewards() =>
        [.. Part<UIPatrolPanel>("groupQuick").Children.Where(static cell => cell.IsActive).Select(static cell => cell.FindBelow("txt_num")!.Get<Text>()!.Content)];

    static int Stones() => StoneManager.Instance.stoneDatas.Values.Sum(static stone => stone.count);

    static List<string> Names() => [.. RowsOf<UIDailyTask>("goScroll").Select(NameOf)];

    static MButton Button(string task, string name = "goGet")
    {
        List<MButton> buttons = [];
        RowsOf<UIDailyTask>("goScroll").First(row => NameOf(row) == task).GetAllBelow(buttons);
        return buttons.Find(button => button.Name == name)!;
    }

    static string NameOf(SceneObject row) => row.FindBelow("txtName")!.Get<Text>()!.Content;

    static IEnumerable<SceneObject> RowsOf<T>(string list) where T : UIPanelBase =>
        Part<T>(list).FindBelow("content")!.Children.Where(static row => row.IsActive).OrderByDescending(static row => row.Position.Y);
}
