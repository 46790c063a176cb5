using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class DiceBoardTests : PanelWorld
{
    const int BoatCell = 4, BehindTheBoat = 18;

    public DiceBoardTests() : base(2)
    {
        AccountManager.Instance.PlayerLv = 9;
        Game.Host.Run(2);
        Panels.ClosePanel<UILevelUp>();
        MoneyManager.Instance.AddMoney(MoneyType.Dice, 8, ItemTransactionPlacement.gm);
        Assert.NotNull(Panels.OpenPanelSync<UIDiceGame>());
        Game.Host.Run(0.5);
    }

    static DiceGameManager Board => DiceGameManager.Instance;
    static int DiceLeft => MoneyManager.Instance.GetMoneyNum(MoneyType.Dice);

    /// <summary>He holds the button and watches: reward after reward opens and closes, and it ends by itself.</summary>
    [Fact]
    public void Rolls_go_on_by_themselves_until_the_dice_are_spent()
    {
        Part<UIDiceGame>("btnRoll").Get<MButton>()!.onLongPress!();
        int seen = 0;
        MessageCenter.Register(MessageConst.PanelOpen, args => seen += (Type)args[0] == typeof(UICommonReward) ? 1 : 0);
        Assert.False(Part<UIDiceGame>("btnClose").Get<MButton>()!.Interactable);
        Game.Host.RunUntil(() => DiceLeft == 0 && Part<UIDiceGame>("btnClose").Get<MButton>()!.Interactable, 200);
        Assert.True(seen > 0);
        Assert.Equal(0, Board.OwedRatio);
        Assert.Empty(Game.Errors);
    }

    /// <summary>He touches the tasks just before the piece arrives: they are loaded when its reward lies there already.</summary>
    [Fact]
    public void Rolls_go_on_by_themselves_when_a_window_comes_after_the_reward()
    {
        Part<UIDiceGame>("btnRoll").Get<MButton>()!.onLongPress!();
        Game.Host.RunUntil(static () => Panels.IsPanelOpen<UICommonReward>(), 60);
        Assert.NotNull(Panels.OpenPanelSync<UIDailyTask>(ETaskSystem.DiceGame));
        Game.Host.RunUntil(static () => !Panels.IsPanelOpen<UICommonReward>(), 10);
        Panels.ClosePanel<UIDailyTask>();
        Game.Host.RunUntil(static () => DiceLeft == 0, 200);
        Assert.Empty(Game.Errors);
    }

    /// <summary>Something leads him elsewhere while the piece is on its way.</summary>
    [Fact]
    public void A_roll_is_paid_although_the_board_closes()
    {
        Press<UIDiceGame>("btnRoll");
        Assert.Equal((7, 1), (DiceLeft, Board.OwedRatio));
        GameUISwitch.JumpToMain(EFunction.Main);
        Game.Host.Run(3);
        Assert.Equal(0, Board.OwedRatio);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Whoever_is_led_away_leaves_a_boat_without_a_board_behind()
    {
        for (float moment = 1; moment < 4; moment += 0.11f)
        {
            RollOntoTheBoat();
            Game.Host.Run(moment);
            GameUISwitch.JumpToMain(EFunction.Main);
            Game.Host.Run(0.1f);
        }
        Assert.Empty(Game.Errors);
    }

    /// <summary>A purchase was restored, or the disk is full: the banner stays open, out of sight.</summary>
    [Fact]
    public void A_banner_hides_no_reward()
    {
        RollOntoTheBoat();
        UITopTip.Show("Restored");
        Game.Host.RunUntil(static () => Panels.IsPanelOpen<UICommonReward>(), 20);
    }

    [Fact]
    public void The_bar_counts_the_boats_shells_when_they_have_flown_there()
    {
        RollOntoTheBoat();
        string before = TextOf<UIDiceGame>("txtFundProgress");
        Game.Host.RunUntil(Panels.IsPanelOpen<UIFlyRewardPanel>, 20);
        Assert.Equal((true, before), (Part<UIDiceGame>("goShip").IsOn, TextOf<UIDiceGame>("txtFundProgress")));
        Game.Host.Run(3);
        Assert.NotEqual(before, TextOf<UIDiceGame>("txtFundProgress"));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void The_boat_takes_the_piece_across()
    {
        RollOntoTheBoat();
        Game.Host.RunUntil(static () => Panels.IsPanelOpen<UICommonReward>(), 20);
        Assert.Equal(BehindTheBoat, Board.BoardIndex);
        Assert.True(Part<UIDiceGame>("goChess").IsOn && !Part<UIDiceGame>("goShip").IsOn);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void After_a_ride_the_piece_still_steps_on_its_cells()
    {
        RollOntoTheBoat();
        Game.Host.RunUntil(static () => Panels.IsPanelOpen<UICommonReward>(), 20);
        Panels.ClosePanel<UICommonReward>();
        Game.Host.Run(1);
        Press<UIDiceGame>("btnRoll");
        Game.Host.RunUntil(static () => Board.OwedRatio == 0, 20);
        Assert.Equal(Part<UIDiceGame>("goChess").LocalPosition, Part<UIDiceGame>("goSplash").LocalPosition);
    }

    void RollOntoTheBoat()
    {
        Panels.ClosePanel<UIDiceGame>();
        Board.BoardIndex = BoatCell - 1;
        int seed = 0;
        do Dice.Play.Seed(++seed); while (Dice.Play.Int(1, 7) != 1);
        Assert.NotNull(Panels.OpenPanelSync<UIDiceGame>());
        Dice.Play.Seed(seed);
        Press<UIDiceGame>("btnRoll");
    }
}
