using Engine.Drawing;
using Engine.Input;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Events;

namespace Game.Tests.FrameWork;

public sealed class PanelTests : IDisposable
{
    readonly Stage stage = new Stage()
        .Template("Assets/Bundles/Prefabs/UI/Sample/SampleLobby.prefab", SampleLobby.Template)
        .Template("Assets/Bundles/Prefabs/UI/Sample/SampleShop.prefab", SampleShop.Template)
        .Table("Language", """{"sample.title": {"Key": "sample.title", "EN": "Camp", "FR": "Camp de base"}}""")
        .Table("FunctionUnlock", "{}")
        .Open();

    public PanelTests() => SamplePanel.Events.Clear();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Panels_pause_what_they_cover_and_resume_it_in_order()
    {
        UIManager screens = UIManager.Instance;
        SampleLobby lobby = screens.OpenPanelSync<SampleLobby>()!;
        SampleShop shop = screens.OpenPanelSync<SampleShop>()!;
        SampleHint hint = screens.OpenPanelSync<SampleHint>()!;
        Assert.True(lobby.SortingOrder < shop.SortingOrder && shop.SortingOrder < hint.SortingOrder);
        Assert.Equal(hint.SortingOrder, hint.PanelObj!.Get<Canvas>()!.SortingOrder);
        Assert.True(screens.IsForeFrontPanel(typeof(SampleShop)));
        screens.OpenPanel<SampleShop>();
        screens.ClosePanel<SampleHint>();
        screens.ClosePanel<SampleShop>();
        screens.ClosePanel<SampleLobby>();
        Assert.Equal(
        [
            "SampleLobby awake", "SampleLobby open",
            "SampleLobby pause", "SampleShop awake", "SampleShop open",
            "SampleHint awake", "SampleHint open",
            "SampleShop refresh",
            "SampleHint close", "SampleHint destroy",
            "SampleShop close", "SampleLobby resume",
            "SampleLobby close", "SampleLobby destroy",
        ], SamplePanel.Events);
    }

    [Fact]
    public void A_panel_that_fails_to_build_leaves_nothing_behind_and_opens_the_next_time()
    {
        UIManager.Instance.OpenPanelSync<SampleLobby>();
        UIManager.Instance.OpenPanel<SampleBroken>();
        stage.Host.Run(0.2);
        Assert.Contains("on purpose", Assert.Single(stage.Errors));
        Assert.False(UIManager.Instance.IsPanelOpen<SampleBroken>());
        Assert.DoesNotContain(UIRoot.Instance.transNormal.Owner.Children, static child => child.Name == "SampleShop");
        Assert.Equal("SampleLobby resume", SamplePanel.Events[^1]);
        UIManager.Instance.OpenPanel<SampleBroken>();
        stage.Host.Run(0.2);
        Assert.Equal("SampleBroken open", SamplePanel.Events[^1]);
    }

    [Fact]
    public void Taps_while_a_screen_is_on_its_way_press_nothing()
    {
        SceneObject title = UIManager.Instance.OpenPanelSync<SampleLobby>()!.PanelObj!.FindBelow("title")!;
        title.Add<Button>().Clicked = static () => UIManager.Instance.OpenPanel<SampleShop>();
        stage.Host.Frame();
        Vector2 place = UIRoot.Instance.uiCamera.WorldToScreen(title.Position);
        for (int i = 0; i < 2; i++)
        {
            Device.PointerDown(0, place);
            Device.PointerUp(0, place);
        }
        stage.Host.RunUntil(UIManager.Instance.IsPanelOpen<SampleShop>, 2);
        Assert.Empty(stage.Errors);
    }

    /// <summary>It fades, and what lies below is touched at once.</summary>
    [Fact]
    public void A_closed_panel_is_seen_for_a_moment_and_no_longer_there()
    {
        SampleLobby lobby = UIManager.Instance.OpenPanelSync<SampleLobby>()!;
        stage.Host.Run(0.1);
        Vector2 button = UIRoot.Instance.uiCamera.WorldToScreen(lobby.ShopButton.Owner.Position);
        int whole = Drawn();
        Assert.NotNull(HitTest.Find(button));
        UIManager.Instance.ClosePanel<SampleLobby>();
        Assert.True(lobby.PanelObj == null && HitTest.Find(button) == null);
        Assert.Equal("SampleLobby destroy", SamplePanel.Events[^1]);
        stage.Host.Run(0.1);
        Assert.Equal(whole, Drawn());
        stage.Host.Run(0.05);
        Assert.Equal(0, Drawn());
        Assert.Empty(UIRoot.Instance.transNormal.Owner.Children);

        // Nobody has seen this one.
        UIManager.Instance.OpenPanelSync<SampleLobby>();
        UIManager.Instance.ClosePanel<SampleLobby>();
        Assert.Equal(0, Drawn());

        static int Drawn()
        {
            DrawList list = new();
            Camera.DrawAll(list);
            return list.Vertices.Length;
        }
    }

    /// <summary>Somebody plays for weeks, and only puts his computer to sleep.</summary>
    [Fact]
    public void Ordinary_screens_never_rise_above_the_message_boxes()
    {
        for (int i = 0; i < 3; i++)
        {
            Assert.Equal(100, UIManager.Instance.OpenPanelSync<SampleLobby>()!.SortingOrder);
            Assert.Equal(101, UIManager.Instance.OpenPanelSync<SampleShop>()!.SortingOrder);
            UIManager.Instance.ClosePanel<SampleLobby>();
            Assert.Equal(102, UIManager.Instance.OpenPanelSync<SampleLobby>()!.SortingOrder);
            UIManager.Instance.ClosePanel<SampleShop>();
            UIManager.Instance.ClosePanel<SampleLobby>();
        }
    }

    [Fact]
    public void A_closed_panel_below_another_resumes_nobody()
    {
        UIManager.Instance.OpenPanelSync<SampleLobby>();
        UIManager.Instance.OpenPanelSync<SampleShop>();
        UIManager.Instance.ClosePanel<SampleLobby>();
        Assert.DoesNotContain("SampleShop resume", SamplePanel.Events);
        Assert.True(UIManager.Instance.IsForeFrontPanel(typeof(SampleShop)));
    }

    [Fact]
    public void A_player_walks_through_the_screens_and_nothing_of_them_stays()
    {
        UIManager.Instance.OpenPanel<SampleLobby>();
        UIManager.Instance.OpenPanel<SampleLobby>();
        stage.Host.RunUntil(UIManager.Instance.IsPanelOpen<SampleLobby>, 2);
        Assert.Single(stage.Errors);
        SampleLobby lobby = UIManager.Instance.GetOpenPanel<SampleLobby>()!;
        stage.Host.Frame();
        Assert.Equal("Camp", lobby.Title);
        LocalizationManager.SwitchLanguage(LanguageType.French);
        Assert.Equal("Camp de base", lobby.Title);
        LocalizationManager.SwitchLanguage(LanguageType.English);

        FunctionUnlockMgr.Instance.SetCheckFunc((_, _) => true);
        bool hasPack = false;
        RedDotMgr.Instance.Init();
        RedDotMgr.Instance.SetCheckFunc(EFunction.StorePack, () => hasPack);
        Assert.False(lobby.RedShop.IsOn);
        hasPack = true;
        RedDotMgr.Instance.Refresh(EFunction.StorePack);
        Assert.True(lobby.RedShop.IsOn);

        lobby.ShopButton.Click();
        stage.Host.RunUntil(UIManager.Instance.IsPanelOpen<SampleShop>, 2);
        UIManager.Instance.GetOpenPanel<SampleShop>()!.CloseButton.Click();
        Assert.False(UIManager.Instance.IsPanelOpen<SampleShop>());

        SceneObject[] entries = [.. lobby.Row.GetAllItem().Select(entry => entry.ItemObj!)];
        stage.Host.Run(1.1);
        MessageCenter.Broadcast(SamplePanel.Ping, MessageCenter.NoArgs);
        Assert.Equal(3, SamplePanel.Events.Count(one => one == "entry ping"));
        Assert.Equal(3, SamplePanel.Events.Count(one => one == "entry tick"));
        Assert.Contains("SampleLobby tick", SamplePanel.Events);

        lobby.Row.RemoveItem(0);
        Assert.Equal([entries[1], entries[2]], lobby.Row.GetAllItem().Select(entry => entry.ItemObj));
        Assert.Same(entries[0], lobby.Row.AddItem().ItemObj);
        lobby.Row.ClearAllItem();
        SamplePanel.Events.Clear();
        MessageCenter.Broadcast(SamplePanel.Ping, MessageCenter.NoArgs);
        Assert.Equal(["SampleLobby ping"], SamplePanel.Events);

        UIManager.Instance.ClosePanel<SampleLobby>();
        SamplePanel.Events.Clear();
        MessageCenter.Broadcast(SamplePanel.Ping, MessageCenter.NoArgs);
        stage.Host.Run(2.2);
        RedDotMgr.Instance.Refresh(EFunction.StorePack);
        Assert.Empty(SamplePanel.Events);
        Assert.Single(stage.Errors);
    }

    /// <summary>Timers are used again: one that a screen has had may serve somebody else by now.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_screen_stops_its_own_timers_alone(bool isAsked)
    {
        SampleLobby lobby = UIManager.Instance.OpenPanelSync<SampleLobby>()!;
        int calls = 0;
        Timer past = lobby.StartSingleTimer(0.1f, static () => { })!;
        stage.Host.Run(0.2);
        Assert.Same(past, TimerMgr.Instance.AddSingleTimer(1, () => calls++));
        lobby.StartSingleTimer(1, () => calls += 100);
        if (isAsked) lobby.Stop(past);
        UIManager.Instance.ClosePanel<SampleLobby>();
        stage.Host.Run(1.1);
        Assert.Equal(1, calls);
    }

    /// <summary>A cell of a list shows another thing than before.</summary>
    [Fact]
    public void A_dot_follows_one_feature_at_a_time()
    {
        FunctionUnlockMgr.Instance.SetCheckFunc((_, _) => true);
        RedDotMgr.Instance.Init();
        SampleLobby lobby = UIManager.Instance.OpenPanelSync<SampleLobby>()!;
        lobby.ShowDotOf(EFunction.Weapon);
        RedDotMgr.Instance.SetCheckFunc(EFunction.Store, static () => true);
        Assert.False(lobby.RedShop.IsOn);
        RedDotMgr.Instance.SetCheckFunc(EFunction.Weapon, static () => true);
        Assert.True(lobby.RedShop.IsOn);
    }

    [Fact]
    public void A_hasty_double_tap_counts_once()
    {
        SampleLobby lobby = UIManager.Instance.OpenPanelSync<SampleLobby>()!;
        int clicks = 0;
        MButton button = lobby.PanelObj!.Get<ReferenceCollector>()!.GetComp<MButton>("btn_shop", () => clicks++)!;
        button.Click();
        stage.Host.Run(0.3);
        button.Click();
        stage.Host.Run(0.3);
        button.Click();
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void After_a_failed_update_panels_are_updated_once_a_frame_again()
    {
        UIManager.Instance.OpenPanelSync<SampleFaulty>();
        SamplePanel.Events.Clear();
        for (int i = 0; i < 3; i++) stage.Host.Frame();
        Assert.Equal(3, SamplePanel.Events.Count);
        Assert.Single(stage.Errors);
    }

    [Fact]
    public void A_panel_without_a_template_gives_the_screen_below_back()
    {
        UIManager.Instance.OpenPanelSync<SampleLobby>();
        for (int i = 0; i < 2; i++)
        {
            SamplePanel.Events.Clear();
            UIManager.Instance.OpenPanel<SampleMissing>();
            stage.Host.Run(0.5);
            Assert.Equal(["SampleLobby pause", "SampleLobby resume"], SamplePanel.Events);
        }
    }
}
