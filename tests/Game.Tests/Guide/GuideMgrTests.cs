using Engine.UI;
using GamePlay.Guide.Base;
using GamePlay.Panel;

namespace Game.Tests.Guide;

/// <summary>The steps of tutorials, in a lobby where nothing else happens.</summary>
public sealed class GuideMgrTests : PanelWorld
{
    const int Message = 20999;

    readonly List<string> told = [];
    bool isAhead;

    static GuideMgr Guides => GuideMgr.Instance;
    static UIGuidePanel Overlay => Panels.GetOpenPanel<UIGuidePanel>()!;

    [Fact]
    public void Each_step_waits_for_its_own_end()
    {
        Begin(
            Tell("start"),
            new GuideStep_WaitPanelOpen(typeof(UIMain)),
            new GuideStep_WaitPanelClose(typeof(UISetting)),
            new GuideStep_WaitPanelOpen(typeof(UISetting)), Tell("opened"),
            new GuideStep_WaitPanelClose(typeof(UISetting)), Tell("closed"),
            new GuideStep_WaitTime(0.5f, false), Tell("later"),
            new GuideStep_WaitMessage(Message, static args => (int)args[0] == 2), Tell("first"),
            new GuideStep_WaitMessage(Message, static _ => true), Tell("second"),
            new GuideStep_Talk("Guide5"), Tell("read"));

        Expect("start", static () => Panels.OpenPanelSync<UIChapterChest>());
        Expect("opened", static () => Panels.OpenPanelSync<UISetting>());
        Expect("closed", static () => Panels.ClosePanel<UISetting>());
        Assert.True(Overlay.HoldsTouches);
        Expect("later", () => Game.Host.Run(0.6));
        Assert.False(Guides.CheckGuideStart());
        MessageCenter.Broadcast(Message, 1);
        Assert.DoesNotContain("first", told);
        // One message ends one wait.
        Expect("first", static () => MessageCenter.Broadcast(Message, 2));
        Expect("second", static () => MessageCenter.Broadcast(Message, 2));
        Expect("read", () => Press<UIGuidePanel>("goTalk"));
        Assert.Equal((false, true), (Guides.IsInGuide, Guides.IsFinish(GuideConst.GuideId.Pet)));
        Assert.False(Panels.IsPanelOpen<UIGuidePanel>());
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Whoever_is_ahead_of_a_step_is_not_kept_waiting()
    {
        Begin(new GuideStep_WaitMessage(Message, static _ => true) { hasHappened = () => isAhead }, Tell("on"));
        Game.Host.Run(1);
        Assert.Empty(told);
        isAhead = true;
        Expect("on", () => Game.Host.Run(0.5));
        Begin(new GuideStep_TipsShow("Guide5", 0) { hasHappened = () => isAhead }, new GuideStep_Talk("Guide5"));
        Assert.False(Part<UIGuidePanel>("goTips").IsActive);
    }

    [Fact]
    public void Only_the_shown_button_can_be_pressed_and_it_does_its_work()
    {
        Begin(new GuideStep_ClickTarget(typeof(UIMain), GuideConst.MainPlay, "GuideSearch", 0, 0, "click", 100), Tell("pressed"), new GuideStep_Talk("Guide5"));
        UIRect play = Part<UIMain>("btnPlay").Rect!;
        Game.Host.Run(0.1);
        Assert.Equal("goTargetMask", HitAt(play, new(0, play.Height)));
        Assert.NotEqual("goTargetMask", HitAt(play, Vector2.Zero));
        // Touches follow the button, wherever it goes.
        play.Owner.LocalPosition += new Vector2(0, play.Height);
        Assert.NotEqual("goTargetMask", HitAt(play, Vector2.Zero));
        Expect("pressed", () => Press<UIMain>("btnPlay"));
        Assert.True(Panels.IsPanelOpen<UILoadBattlePanel>());
    }

    /// <summary>News may come up over the button, or a key close its screen.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_button_that_goes_out_of_reach_sets_the_player_free(bool isCovered)
    {
        Panels.OpenPanelSync<UIChapterChest>();
        Begin(new GuideStep_ClickTarget(typeof(UIMain), GuideConst.MainPlay, "", 0, 0, "click", 100), Tell("never"));
        Assert.False(Guides.IsInGuide);
        Panels.ClosePanel<UIChapterChest>();
        Begin(new GuideStep_ClickTarget(typeof(UIMain), GuideConst.MainPlay, "", 0, 0, "click", 100), Tell("never"));
        Game.Host.Run(0.5);
        Assert.True(Guides.IsInGuide);
        if (isCovered) Panels.OpenPanelSync<UIChapterChest>();
        else Panels.ClosePanel<UIMain>();
        Game.Host.Run(0.5);
        Assert.False(Guides.IsInGuide);
        Assert.Empty(told);
    }

    [Fact]
    public void A_hint_leads_on_without_a_press_on_what_it_shows()
    {
        Begin(new GuideStep_TargetHint(typeof(UIMain), GuideConst.MainPlay, "", 0, 0), Tell("seen"));
        Assert.Equal(Part<UIMain>("btnPlay").Rect!.Size, Part<UIGuidePanel>("btnTarget").Rect!.Size);
        Expect("seen", () => Press<UIGuidePanel>("btnTarget"));
        Assert.True(Panels.IsPanelOpen<UIMain>());
    }

    public static TheoryData<GuideStep> NothingToShow =>
    [
        new GuideStep_ClickTarget(typeof(UISetting), GuideConst.MainPlay, "", 0, 0, "click", 0),
        new GuideStep_ClickTarget(typeof(UIMain), GuideConst.PetFirst, "", 0, 0, "click", 0),
        new GuideStep_MoveJoystick(typeof(UIMain), GuideConst.MainPlay, "", 0, 0),
    ];

    [Theory, MemberData(nameof(NothingToShow))]
    public void A_step_with_nothing_to_show_sets_the_player_free(GuideStep step)
    {
        Begin(new GuideStep_WaitTime(0.1f, false), step, Tell("never"));
        Game.Host.Run(0.2);
        Assert.Equal((false, false, false), (Guides.IsInGuide, Guides.IsFinish(GuideConst.GuideId.Pet), Panels.IsPanelOpen<UIGuidePanel>()));
        Assert.Empty(told);
    }

    public static TheoryData<GuideStep> Waits =>
    [
        new GuideStep_WaitPanelOpen(typeof(UISetting)), new GuideStep_WaitTime(0.2f, true), new GuideStep_WaitMessage(Message, static _ => true),
        new GuideStep_WaitMessage(Message + 1, static _ => true) { hasHappened = static () => Panels.IsPanelOpen<UISetting>() },
    ];

    [Theory, MemberData(nameof(Waits))]
    public void A_tutorial_that_is_broken_off_hears_nothing_more(GuideStep wait)
    {
        Begin(wait, Tell("never"));
        Guides.ClearCurGuide();
        Panels.OpenPanelSync<UISetting>();
        MessageCenter.Broadcast(Message, 0);
        Game.Host.Run(0.5);
        Assert.Empty(told);
        Assert.False(Guides.IsFinish(GuideConst.GuideId.Pet));
    }

    [Fact]
    public void A_skipped_tutorial_counts_as_learned()
    {
        Begin(new GuideStep_ShowSkip(), new GuideStep_WaitMessage(Message, static _ => true), Tell("never"));
        Press<UIGuidePanel>("btnSkip");
        Assert.True(Guides.IsFinish(GuideConst.GuideId.Pet));
        Assert.Empty(told);
    }

    /// <summary>His saves may be older than the first battle's tutorial.</summary>
    [Fact]
    public void A_player_of_a_later_chapter_has_the_first_battle_behind_him()
    {
        Assert.True(Guides.IsFinish(GuideConst.GuideId.Battle));
        Assert.False(Guides.IsFinish(GuideConst.GuideId.RefreshEnemy));
        Assert.False(Guides.CheckGuideStart());
    }

    void Begin(params List<GuideStep> steps) => Guides.Start(new Script(steps));

    GuideStep Tell(string word) => new GuideStep_RunTask(() => told.Add(word));

    /// <summary>An act leads exactly so far.</summary>
    void Expect(string word, Action act)
    {
        act();
        Assert.Equal(word, told[^1]);
    }

    static string? HitAt(UIRect button, Vector2 offset) =>
        Engine.UI.Events.HitTest.Find(UIRoot.Instance.uiCamera.WorldToScreen(button.Owner.FromLocal((button.Min + button.Max) / 2 + offset)))?.Name;

    sealed class Script(List<GuideStep> steps) : GuideBase
    {
        public override GuideConst.GuideId GuideId => GuideConst.GuideId.Pet;
        public override bool CheckStart() => false;
        public override List<GuideStep> SetStepList() => steps;
    }
}
