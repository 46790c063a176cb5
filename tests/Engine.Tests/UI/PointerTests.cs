/*
 * Checks how touches, mouse moves and a key reach the objects of a screen: what is hit, who hears
 * of it, and when it becomes a click or a drag. TouchListener and DragListener write into one
 * static list, so the order between them can be compared too; the test class empties it before
 * each case. Bell counts the calls that a template wires to a button. The tests build a TestScreen
 * from a template, touch it or ask HitTest directly, and compare what was heard, hit, rung or set.
 */
using System.Numerics;
using Engine.UI.Controls;
using Engine.UI.Events;

namespace Engine.Tests.UI;

/// <summary>Writes down every pointer event that its object gets.</summary>
public sealed class TouchListener : Component, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
{
    /// <summary>
    /// An entry is the object's name and the event, as in "outer down". The list outlives a screen,
    /// so whoever compares it must clear it first.
    /// </summary>
    public static readonly List<string> Heard = [];

    public void OnPointerDown(PointerEvent e) => Hear("down");
    public void OnPointerUp(PointerEvent e) => Hear("up");
    public void OnPointerClick(PointerEvent e) => Hear("click");
    public void OnPointerEnter(PointerEvent e) => Hear("enter");
    public void OnPointerExit(PointerEvent e) => Hear("exit");

    void Hear(string what) => Heard.Add($"{Name} {what}");
}

public sealed class DragListener : Component, IBeginDrag, IDrag, IEndDrag
{
    public void OnBeginDrag(PointerEvent e) => TouchListener.Heard.Add($"{Name} begin");
    public void OnDrag(PointerEvent e) => TouchListener.Heard.Add($"{Name} drag");
    public void OnEndDrag(PointerEvent e) => TouchListener.Heard.Add($"{Name} end");
}

/// <summary>Something for a template to wire a button to.</summary>
public sealed class Bell : Component
{
    [Templates.NotInTemplate] public int Rings;

    /// <summary>
    /// Reached through click="#root.Ring", so the Bell has to sit on the outermost object of the
    /// template.
    /// </summary>
    public void Ring() => Rings++;
}

public sealed class PointerTests
{
    public PointerTests() => TouchListener.Heard.Clear();

    [Theory]
    [InlineData("the later sibling lies on top", "b",
        """<Object name="a" rect="center 0 0 99 99"><Image/></Object><Object name="b" rect="center 0 0 99 99"><Image/></Object>""")]
    [InlineData("a canvas with a higher number lies on top, wherever it stands", "a",
        """
        <Object name="a" rect="center 0 0 99 99"><Canvas overrideSorting="true" sortingOrder="2"/><Image/></Object>
        <Object><Object name="b" rect="center 0 0 99 99"><Canvas overrideSorting="true" sortingOrder="1"/><Image/></Object></Object>
        <Object name="c" rect="center 0 0 99 99"><Image/></Object>
        """)]
    [InlineData("pictures that take no touches let them through", "a",
        """<Object name="a" rect="center 0 0 99 99"><Image/></Object><Object name="b" rect="center 0 0 99 99"><Image raycast="false"/></Object>""")]
    [InlineData("what a mask hides takes none", "a",
        """
        <Object name="a" rect="center 0 0 99 99"><Image/></Object>
        <Object rect="center 200 0 99 99"><Mask/><Object name="b" rect="center -200 0 99 99"><Image/></Object></Object>
        """)]
    [InlineData("an area without a picture does", "b",
        """<Object name="a" rect="center 0 0 99 99"><Image/></Object><Object name="b" rect="center 0 0 99 99"><HitArea/></Object>""")]
    [InlineData("what is shrunk to nothing takes none", "a",
        """<Object name="a" rect="center 0 0 99 99"><Image/></Object><Object name="b" rect="center 0 0 99 99" scale="0 0"><Image/></Object>""")]
    [InlineData("what is turned takes them where it shows", "a",
        """
        <Object name="a" rect="center 0 0 99 99"><Image/></Object>
        <Object name="b" rect="center 40 40 100 10" angle="45"><Image/></Object>
        <Object name="c" rect="center 40 40 100 10" angle="-45"><Image/></Object>
        """)]
    public void A_touch_meets_what_is_drawn_on_top(string rule, string expected, string objects)
    {
        using TestScreen screen = new($"""<Object rect="stretch">{objects}</Object>""");
        // The objects overlap in the middle of the screen, at 540, 960. The turned case aims 20
        // higher: still inside a, which reaches 49.5 from the middle, but 14 away from the long
        // axis of b, whose half thickness is 5. In the mask case b sits at 200 - 200 = 0, while
        // its mask spans only 150.5 to 249.5.
        string? hit = HitTest.Find(new(540, 960 + (expected == "a" && objects.Contains("angle") ? 20 : 0)))?.Name;
        Assert.True(expected == hit, $"{rule}: expected {expected}, but was {hit}");
    }

    /// <summary>
    /// The middle of inner lies at 390 across, that of deaf at 690, both inside outer (340 to 740).
    /// Neither hears anything itself, so touches rise to outer and drags further up to page. The
    /// object other lies apart, at a height of 1820.
    /// </summary>
    const string Page = """
        <Object rect="stretch">
          <Object name="page" rect="stretch"><HitArea/><DragListener/>
            <Object name="outer" rect="center 0 0 400 200"><HitArea/><TouchListener/>
              <Object name="inner" rect="left 50 0 100 100"><Image/></Object>
              <Object name="deaf" rect="right -50 0 100 100"><Image/><TouchListener enabled="false"/></Object>
            </Object>
          </Object>
          <Object name="other" rect="top 0 -100 200 100"><HitArea/><TouchListener/></Object>
        </Object>
        """;

    /// <summary>
    /// Each row holds a rule, a gesture and the full list of events that must follow. A move of 10
    /// is no drag yet: of the two steps to 20 only the second counts, and it brings "begin" and
    /// "drag" together, after the pressed object has heard "up".
    /// </summary>
    public static TheoryData<string, Action<TestScreen>, string> Gestures => new()
    {
        { "a quick tap clicks, and events rise to the nearest object that takes them", s => s.Tap("inner"), "outer enter, outer down, outer up, outer click" },
        { "a component that is switched off hears nothing", s => s.Tap("deaf"), "outer enter, outer down, outer up, outer click" },
        {
            "a hovering mouse comes and goes",
            s =>
            {
                // Events on inner and deaf both go to outer, so the move between them gives
                // neither exit nor enter.
                s.Move(s.At("inner"));
                s.Move(s.At("deaf"));
                s.Move(s.At("other"));
            },
            "outer enter, outer exit, other enter"
        },
        {
            "who turns to another window has let go, and what the mouse does there moves nothing",
            s =>
            {
                s.Down(s.At("outer"));
                s.Move(s.At("other"));
                // Losing the focus ends both the drag and the hover: "page end, other exit". The
                // move after it only hovers, so outer is entered again but page hears no further
                // drag.
                s.Host.Focus(false);
                s.Move(s.At("outer"));
            },
            "outer enter, outer down, outer up, page begin, page drag, outer exit, other enter, page end, other exit, outer enter"
        },
        {
            "going up elsewhere is no click",
            s =>
            {
                // Were this listener on, the long way would begin a drag and outer would hear "up"
                // early. With it off, outer keeps the press until the finger goes up over other.
                s["page"].Get<DragListener>()!.Enabled = false;
                s.Down("inner");
                s.Up(s.At("other"));
            },
            "outer enter, outer down, outer exit, other enter, outer up"
        },
        { "a touch that becomes a drag is no click", s => s.Drag(s.At("inner"), new(20, 0), 2),
            "outer enter, outer down, outer up, page begin, page drag, page end" },
        { "a trembling finger still clicks", s => s.Drag(s.At("inner"), new(6, 0), 3), "outer enter, outer down, outer up, outer click" },
        {
            "two fingers work side by side",
            s =>
            {
                // The middle of page lies on outer, which therefore gets the press. Lifting finger
                // 1 at a new place, 60 back, gives one more "page drag" before "page end".
                s.Down("page", 1);
                s.Move(s.At("page") - new Vector2(0, 30), 1);
                s.Tap("other", 2);
                s.Move(s.At("page") - new Vector2(0, 60), 1);
                s.Up(s.At("page"), 1);
            },
            "outer enter, outer down, outer up, page begin, page drag, other enter, other down, other up, other click, page drag, page drag, page end"
        },
        {
            "what is hidden under the finger loses the touch for good",
            s =>
            {
                s.Down("inner");
                s["outer"].SetActive(false);
                // This frame finds the pressed object hidden. Outer hears no exit or up for it,
                // and lifting the finger later only enters outer again, without a click.
                s.Frame();
                s["outer"].SetActive(true);
                s.Up(s.At("inner"));
            },
            "outer enter, outer down, outer enter"
        },
        {
            "in a slow frame two taps are two taps",
            s =>
            {
                // No frame runs until Tap, so a single frame gets down, up, move, down and up, and
                // has to replay them in that order.
                Vector2 first = s.At("inner"), second = s.At("other");
                Input.Device.PointerDown(0, first);
                Input.Device.PointerUp(0, first);
                Input.Device.PointerMove(0, second);
                s.Tap(second);
            },
            "outer enter, outer down, outer up, outer click, outer exit, other enter, other down, other up, other click"
        },
    };

    [Theory, MemberData(nameof(Gestures))]
    public void Components_hear_what_the_player_does(string rule, Action<TestScreen> act, string expected)
    {
        using TestScreen screen = new(Page);
        act(screen);
        string heard = string.Join(", ", TouchListener.Heard);
        Assert.True(expected == heard, $"{rule}:\nexpected {expected}\nbut was  {heard}");
    }

    [Fact]
    public void A_child_that_leaves_takes_no_more_touches()
    {
        using TestScreen screen = new(Page);
        // No frame runs after this, so the hit test must forget the objects at once. The points
        // asked are their old middles: 540 - 150 = 390 across for inner, 1920 - 100 = 1820 up for
        // other.
        screen["inner"].Destroy();
        screen["other"].Destroy();
        Assert.Equal("outer", HitTest.Find(new(390, 960))?.Name);
        Assert.Equal("page", HitTest.Find(new(540, 1820))?.Name);
    }

    /// <summary>A cover stops a key as it stops the finger; a window before a large button doesn't.</summary>
    [Theory]
    [InlineData("""<Object rect="center 0 0 900 900"><HitArea/></Object>""", 1)]
    [InlineData("""<Object rect="stretch"><HitArea/></Object>""", 0)]
    public void A_key_presses_what_a_finger_could(string above, int clicks)
    {
        using TestScreen screen =
            new($"""<Object rect="stretch"><Bell/><Object name="button" rect="stretch"><Button click="#root.Ring"/></Object>{above}</Object>""");
        // The window of 900 hides the button's middle but leaves 90 free on either side, so the
        // key still presses; the stretched cover leaves nothing.
        Assert.Equal(clicks == 1, screen.Get<Button>("button").PressByKey());
        Assert.Equal(clicks, screen.Root.Get<Bell>()!.Rings);
    }

    /// <summary>The first half closes a window, say. One that closes by itself, long after the last tap, holds nothing.</summary>
    [Fact]
    public void The_rest_of_a_double_tap_that_changed_the_screen_clicks_nothing_and_drags_go_on()
    {
        using TestScreen screen = new(Page);
        // No tap came before this hold, so the next one still clicks. The second hold follows
        // right after a tap and swallows the click on other, while page can be dragged. After
        // Run(0.4) it has worn off.
        PointerEvents.HoldClicks();
        screen.Tap("inner");
        Assert.Contains("outer click", TouchListener.Heard);
        TouchListener.Heard.Clear();
        PointerEvents.HoldClicks();
        screen.Tap("other");
        screen.Drag(screen.At("page"), new(0, 20), 1);
        Assert.DoesNotContain("other click", TouchListener.Heard);
        Assert.Contains("page drag", TouchListener.Heard);
        screen.Host.Run(0.4);
        screen.Tap("other");
        Assert.Contains("other click", TouchListener.Heard);
    }

    /// <summary>A list sorts itself anew, or a button gives its place to the next.</summary>
    [Fact]
    public void A_double_tap_leaves_alone_what_has_slipped_under_the_finger()
    {
        using TestScreen screen = new("""
            <Object rect="stretch"><Bell/>
              <Object name="free" rect="center 0 0 200 100"><Button/></Object>
              <Object name="dear" rect="center 300 0 200 100"><Button click="#root.Ring"/></Object>
            </Object>
            """);
        // The click swaps the two buttons. Tap looks the place up anew, so the next tap on dear
        // lands on the very spot just tapped and must not ring. After the pause dear stays put,
        // and both of its quick taps count.
        screen.Get<Button>("free").Clicked = () =>
            (screen["free"].LocalPosition, screen["dear"].LocalPosition) = (screen["dear"].LocalPosition, screen["free"].LocalPosition);
        screen.Tap("free");
        screen.Tap("dear");
        Assert.Equal(0, screen.Root.Get<Bell>()!.Rings);
        screen.Host.Run(0.4);
        screen.Tap("dear");
        screen.Tap("dear");
        Assert.Equal(2, screen.Root.Get<Bell>()!.Rings);
    }

    [Fact]
    public void A_touch_on_a_window_does_not_close_the_screen_that_one_beside_it_closes()
    {
        using TestScreen screen = new("""
            <Object name="beside" rect="stretch"><Bell/><Button click="#root.Ring"/><Image/>
              <Object name="window" rect="center 0 0 400 400"><HitArea/><Object name="picture" rect="center 0 0 99 99"><Image/></Object></Object>
            </Object>
            """);
        // The window is a child of the button, yet taps inside it must not rise to the button. The
        // last tap, at 20, 20, lies outside the window, which starts at 340 across, and rings.
        screen.Tap("picture");
        screen.Tap("window");
        Assert.Equal(0, screen.Root.Get<Bell>()!.Rings);
        screen.Host.Run(0.4);
        screen.Tap(new Vector2(20, 20));
        Assert.Equal(1, screen.Root.Get<Bell>()!.Rings);
    }

    [Fact]
    public void A_button_keeps_its_wired_calls_when_code_clears_its_own()
    {
        using TestScreen screen =
            new("""<Object rect="stretch"><Bell/><Object name="button" rect="center 0 0 200 100"><Button click="#root.Ring #root.Ring"/></Object></Object>""");
        Button button = screen.Get<Button>("button");
        int clicks = 0;
        button.Clicked += () => clicks++;
        button.Clicked += () => clicks++;
        screen.Tap("button");
        button.Clicked = null;
        screen.Tap("button");
        button.Interactable = false;
        screen.Tap("button");
        // Ring is wired twice, so a tap rings twice. The first tap gives 2 clicks and 2 rings, the
        // second, without Clicked, 2 more rings, and the third, on a barred button, nothing.
        Assert.Equal((2, 4), (clicks, screen.Root.Get<Bell>()!.Rings));
    }

    /// <summary>A bar that only shows something is a slider that no finger moves.</summary>
    [Theory]
    [InlineData(false, 0.3f, false)]
    [InlineData(true, 0.5f, true)]
    public void Sliders_and_toggles_obey_when_they_may(bool interactable, float value, bool isOn)
    {
        using TestScreen screen = new("""
            <Object rect="stretch">
              <Object name="slider" rect="center 0 0 200 100"><HitArea/><Slider value="0.3"/></Object>
              <Object name="toggle" rect="center 0 300 200 100"><Toggle/></Object>
            </Object>
            """);
        (Slider slider, Toggle toggle) = (screen.Get<Slider>("slider"), screen.Get<Toggle>("toggle"));
        slider.Interactable = toggle.Interactable = interactable;
        screen.Tap("slider");
        screen.Tap("toggle");
        // A tap in the middle of the slider means 0.5. A barred slider keeps the 0.3 of its
        // template, and a barred toggle stays off.
        Assert.Equal((value, isOn), (slider.Value, toggle.IsOn));
    }
}
