using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class MessageTests : PanelWorld
{
    [Fact]
    public void The_newest_toast_takes_over_and_banners_wait_their_turn()
    {
        UITip.Show("one");
        UITip.Show("two");
        foreach (string banner in (string[])["a", "b", "c"]) UITopTip.Show(banner);
        Game.Host.Frame();
        Assert.Equal(("two", "a"), (TextOf<UITip>("text"), TextOf<UITopTip>("text")));
        Game.Host.Run(1.25);
        Assert.Equal("b", TextOf<UITopTip>("text"));
        Game.Host.Run(1.25);
        Assert.Equal("c", TextOf<UITopTip>("text"));
        Game.Host.RunUntil(() => !UIManager.Instance.IsPanelOpen<UITip>(), 1);
        Assert.True(UIManager.Instance.IsPanelOpen<UITopTip>());
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void A_message_box_shows_what_it_is_told_and_leaves_closing_to_its_caller()
    {
        List<string> pressed = [];
        UIMessageBox.Open(new()
        {
            title = "T", content = "C", btnNameList = ["btn_yes"], btnDesList = ["Go"], callback = pressed.Add,
            hasToggle = true, isToggleOn = true, canClickBg = true, showGem = true,
        });
        Game.Host.Run(0.1);
        UIMessageBox.Open(new() { title = "another", content = "", btnNameList = [] });
        Game.Host.Run(0.1);
        SceneObject box = UIManager.Instance.GetOpenPanel<UIMessageBox>()!.PanelObj!;
        SceneObject yes = box.FindBelow("btn_yes")!;
        Assert.Equal((true, false), (yes.IsActive, box.FindBelow("btn_no")!.IsActive));
        Assert.Equal(("Go", "T"), (yes.Find("root/txtDes")!.Get<Text>()!.Content, TextIn(box, "txt_tittle")));
        Assert.True(box.FindBelow("toggle")!.Get<Toggle>()!.IsOn && box.FindBelow("moneyGem")!.IsActive && !box.FindBelow("btn_close")!.IsActive);
        Game.Answer("btn_yes");
        Game.Answer("goRoot");
        Assert.Equal(["btn_yes", "mask_close"], pressed);
        Assert.True(UIManager.Instance.IsPanelOpen<UIMessageBox>());
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void The_wish_not_to_be_asked_again_counts_also_with_no()
    {
        bool isPaid = false;
        UIToggleBox.CostMoney(6, 50, "Power x20", () => isPaid = true);
        Game.Host.Run(0.1);
        SceneObject box = UIManager.Instance.GetOpenPanel<UIToggleBox>()!.PanelObj!;
        Assert.Contains("50", TextIn(box, "txtContent"));
        box.FindBelow("toggle")!.Get<Toggle>()!.IsOn = true;
        box.FindBelow("btnNo")!.Get<MButton>()!.Click();
        Assert.Equal((true, false, false), (AccountManager.Instance.NoToggleCostGemNotice, isPaid, UIManager.Instance.IsPanelOpen<UIToggleBox>()));
    }

    [Fact]
    public void A_touch_closes_a_plain_message_and_time_a_cover()
    {
        UICommonMessage.Show("T", "D");
        Game.Host.Run(0.1);
        UIManager.Instance.GetOpenPanel<UICommonMessage>()!.PanelObj!.Get<Button>()!.Click();
        Assert.False(UIManager.Instance.IsPanelOpen<UICommonMessage>());

        bool hasRun = false;
        UIManager.Instance.OpenPanelSync<UILoadingWaiting>(new UIWaiting.OpenData(() => hasRun = true, 3));
        SceneObject id = UIManager.Instance.GetOpenPanel<UILoadingWaiting>()!.PanelObj!.FindBelow("UIUserId")!;
        Assert.Equal((true, "local"), (hasRun && id.IsActive, TextIn(id, "txt_uuid")));
        id.FindBelow("btn_copy")!.Get<MButton>()!.Click();
        Assert.Equal("local", App.Clipboard);
        Game.Host.Run(2.9);
        Assert.True(UIManager.Instance.IsPanelOpen<UILoadingWaiting>());
        Game.Host.Run(0.2);
        Assert.False(UIManager.Instance.IsPanelOpen<UILoadingWaiting>());
        Assert.Empty(Game.Errors);
    }

    static string TextIn(SceneObject thing, string part) => thing.FindBelow(part)!.Get<Text>()!.Content;
}
