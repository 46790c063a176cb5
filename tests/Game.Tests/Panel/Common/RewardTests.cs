using ConfigData;
using Engine.UI;
using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

public sealed class RewardTests : PanelWorld
{
    [Fact]
    public void Rewards_of_one_moment_show_together()
    {
        CommonRewardData first = new() { moneyList = [new(2, 100)] };
        int closed = 0;
        UICommonReward.Show(first, () => closed = 1);
        UICommonReward.Show("more", new() { moneyList = [new(2, 50)] }, () => closed = 2);
        Game.Host.Run(0.6);
        SceneObject cell = Assert.Single(Part<UICommonReward>("goListRoot").Children, child => child.IsActive);
        Assert.Equal(("x150", "more", 100), (cell.FindBelow("txt_num")!.Get<Text>()!.Content, TextOf<UICommonReward>("txtTitle"), first.moneyList[0].num));
        Press<UICommonReward>("btnClose");
        Assert.Equal(2, closed);
        Assert.Empty(Game.Errors);
    }

    [Theory]
    [InlineData(true, 1), InlineData(false, 0)]
    public void An_item_turns_grey_all_over(bool isGray, float expected)
    {
        UICommonReward.Show(new() { moneyList = [new(2, 100)] });
        Game.Host.Run(0.6);
        SceneObject item = Assert.Single(Part<UICommonReward>("goListRoot").Children, child => child.IsActive).FindBelow("btnItem")!;
        item.Get<MButton>()!.UpdateGray(true);
        item.Get<MButton>()!.UpdateGray(isGray);
        List<Image> images = [];
        item.GetAllBelow(images);
        Assert.True(images.Count > 1);
        Assert.All(images, image => Assert.Equal(expected, image.Material!.GetFloat("_IsGrayScale")));
    }

    [Theory]
    [InlineData(12, true)]
    [InlineData(13, false)]
    public void Many_rewards_need_the_grid(int count, bool isList)
    {
        UICommonReward.Show(new() { moneyList = [.. MoneyConfig.Keys.Take(count).Select(id => new MoneyData(id, 1))] });
        Assert.Equal((isList, !isList), (Part<UICommonReward>("goListRoot").IsActive, Part<UICommonReward>("goGridRoot").IsActive));
    }

    /// <summary>Nothing else tells that one can scroll: who has paid for twenty pieces counts them.</summary>
    [Theory]
    [InlineData(20, true)]
    [InlineData(22, false)]
    public void Each_reward_is_in_sight_or_a_part_of_the_next_row(int count, bool isWhole)
    {
        UICommonReward.Show(new() { moneyList = [.. MoneyConfig.Keys.Take(count).Select(static id => new MoneyData(id, 1))] });
        Game.Host.Run(6);
        SceneObject window = Part<UICommonReward>("goGridRoot");
        Vector4 last = Part<UICommonReward>("goGridGroup").Children.Last(static child => child.IsActive).Rect!.BoundsIn(window);
        float bottom = -window.Rect!.Height / 2;
        Assert.InRange(bottom, isWhole ? float.MinValue : last.Y + 1, isWhole ? last.Y : last.W - 20);
    }

    [Theory]
    [InlineData(MoneyType.Gold, false)]
    [InlineData(MoneyType.Gem, true)]
    public void Rare_things_shine(MoneyType type, bool shines)
    {
        UICommonReward.Show(new() { moneyList = [new(type, 1)] });
        Game.Host.Run(1);
        SceneObject cell = Assert.Single(Part<UICommonReward>("goListRoot").Children, static child => child.IsActive);
        Assert.Equal(shines ? 1 : 0, cell.FindBelow("goEffectUp")!.Children.Count);
    }

    [Fact]
    public void A_new_stone_flashes_once()
    {
        UICommonReward.Show(new() { stoneList = [new(2105, 1)] });
        Game.Host.Run(0.5);
        SceneObject flashes = Assert.Single(Part<UICommonReward>("goListRoot").Children, static child => child.IsActive).FindBelow("trans_getEquipEffRoot")!;
        Assert.Single(flashes.Children);
        Game.Host.Run(1);
        Assert.Empty(flashes.Children);
        Assert.Empty(Game.Errors);
    }

    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(500, 0, false)]
    [InlineData(-500, 0, false)]
    [InlineData(0, 900, true)]
    public void A_bubble_keeps_inside_the_screen(float x, float y, bool isBelow)
    {
        const float Padding = 20;
        Vector2 target = Part<UIMain>("goTop").Parent!.FromLocal(new(x, y));
        Panels.OpenPanelSync<UIRewardPopup>(new UIRewardPopup.OpenData { rewards = [new(2, 1), new(6, 1), new(5, 1), new(2, 1)], pos = target, targetOffsetY = 40 });
        SceneObject panel = Panels.GetOpenPanel<UIRewardPopup>()!.PanelObj!;
        Vector4 place = Part<UIRewardPopup>("rectPopup").Rect!.BoundsIn(panel);
        Assert.InRange(place.X, -UIRoot.Width / 2 + Padding - 0.01f, place.Z);
        Assert.InRange(place.Z, place.X, UIRoot.Width / 2 - Padding + 0.01f);
        Assert.Equal(isBelow, place.W < y);
        Assert.Equal(x, panel.ToLocal(Part<UIRewardPopup>("rectArrow").Position).X, 0.01f);
    }

    [Fact]
    public void Every_window_opens_and_closes_with_a_touch()
    {
        UIRewardBox.OpenData box = new() { title = "T", content = "C", rewardList = [new(2, 1)] };
        UICommonExchange.ExchangeData exchange = new() { Title = "T", Icon = MoneyConfig.Get(2)!.Icon!, Description = "D", CostId = 6, CostNum = 1 };
        Check<UILevelUp>("", Constants.PLAYER_LV_UP_REWARD_MONEY);
        Check<UIRewardBox>("btnMask", box);
        Check<UIRewardBox>("btnClaim", box);
        Check<UIRewardPopup>("btnMask", new UIRewardPopup.OpenData { rewardIds = [2], rewardNum = [1] });
        Check<UICommonExchange>("", exchange);
        Check<UIMoneyInfo>("btn_close", new UIMoneyInfo.OpenData(6, canJump: true));
        Check<UISetting>("");
        Check<UILanguagePanel>("btn_en");
        Check<UIDebugPanel>("btnClose");
        Assert.Empty(Game.Errors);
    }

    void Check<T>(string closes, params object[] args) where T : UIPanelBase, new()
    {
        Panels.OpenPanel<T>(args);
        Game.Host.Run(0.4);
        Assert.True(Panels.IsPanelOpen<T>());
        if (closes != "") Press<T>(closes);
        else Panels.GetOpenPanel<T>()!.PanelObj!.Get<Engine.UI.Controls.Button>()!.Click();
        Assert.False(Panels.IsPanelOpen<T>(), typeof(T).Name);
        Game.Host.Run(0.1);
    }
}
