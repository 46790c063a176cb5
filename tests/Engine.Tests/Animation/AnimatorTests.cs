/*
 * Plays small animations written as XML on scene objects and checks what they do to parts, events
 * and mistakes in the text. The constructor builds a card with a root and an icon, gives them
 * values that differ from the defaults, and attaches the animation that most tests use. Play shows
 * a state's first pose at once, and host.Frame lets time pass, which moves the parts and fires the
 * events. What is heard collects in Listener, and what the reader objects to in source.Problems.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Drawing;
using Engine.UI;

namespace Engine.Tests.Animation;

/// <summary>
/// Hears events through public methods that the animator finds by name. An event without a call
/// goes to AnimEvent, one with call="Change" to Change, where its text arrives as a Mood.
/// </summary>
public sealed class Listener : Component
{
    public readonly List<string> Heard = [];

    public void AnimEvent(string text) => Heard.Add(text);
    public void Change(Mood mood) => Heard.Add($"mood {mood}");
}

/// <summary>Takes numbers only.</summary>
public sealed class Counter : Component
{
    public void AnimEvent(int number) { }
}

public sealed class AnimatorTests : IDisposable
{
    /// <summary>
    /// The first state, idle, is the one that plays by itself. Run moves the root and ends, while
    /// spin turns only the icon and goes round for ever.
    /// </summary>
    const string Card = """
        <Animation>
          <State name="idle" length="1"/>
          <State name="run" length="1">
            <Part name="root">
              <Key at="0" position="0 100" scale="0.5" alpha="0" active="true"/>
              <Key at="1" position="0 0" scale="1" alpha="1" ease="Linear"/>
            </Part>
            <Event at="0.5" text="half"/>
            <Event at="0.75" call="Change" text="Angry"/>
            <Event at="1" text="finish"/>
          </State>
          <State name="spin" length="1" loop="true">
            <Part name="root/icon"><Key at="0" angle="0"/><Key at="1" angle="360" ease="Linear"/></Part>
            <Event at="0" text="round"/>
          </State>
        </Animation>
        """;

    readonly HeadlessHost host = new();
    readonly NoTemplates source = new();
    readonly SceneObject card = new("card"), root, icon;
    readonly SpriteRenderer picture;
    readonly Animator animator;
    readonly Listener listener;

    public AnimatorTests()
    {
        root = new("root", card);
        icon = new("icon", root);
        picture = root.Add<SpriteRenderer>();
        picture.Color = new(1, 0, 0, 0.5f);
        // Position, transparency and inactivity are the template's values, which the keys build on
        // and to which a part returns.
        root.LocalPosition = new(7, 1);
        root.SetActive(false);
        listener = card.Add<Listener>();
        // Switched off while the animator is added, so that it already has its animation when it
        // wakes and can start with idle.
        card.SetActive(false);
        animator = card.Add<Animator>();
        animator.Animation = AnimationReader.Read(Card, "Card.anim", source);
        card.SetActive(true);
        // Also makes sure that a test which counts problems begins with none.
        Assert.Empty(source.Problems);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_state_moves_its_parts_from_where_the_template_has_them_and_calls_methods_by_name()
    {
        Assert.Equal("idle", animator.State!.Name);
        animator.Play("run");
        // Without a frame in between, the first keys already apply. The position is added to the
        // template's, 1 + 100 = 101, and the key's alpha is multiplied with the template's.
        Assert.Equal((new Vector2(7, 101), new Vector2(0.5f), 0f, true), (root.LocalPosition, root.LocalScale, picture.Alpha, root.IsActive));
        host.Frame(0.5f);
        // Halfway, the offset is 50 and the key's alpha 0.5, which with the template's 0.5 gives
        // 0.25.
        Assert.Equal((new Vector2(7, 51), new Vector2(0.75f), 0.25f), (root.LocalPosition, root.LocalScale, picture.Alpha));
        host.Frame(5);
        // One long frame runs far past the end, yet each event is heard once and in order, even
        // the one at the very end.
        Assert.Equal(["half", "mood Angry", "finish"], listener.Heard);
        Assert.Equal((new Vector2(7, 1), new Color(1, 0, 0, 0.5f)), (root.LocalPosition, picture.Color));

        // Once a state has ended the animator lets go of the part, so a position set by other code
        // stays.
        root.LocalPosition = new(20, 20);
        host.Frame();
        Assert.Equal(new Vector2(20, 20), root.LocalPosition);
        animator.Play("spin");
        // Spin has no keys for the root, so the root goes back to the template: its old place, and
        // inactive.
        Assert.Equal((new Vector2(7, 1), false), (root.LocalPosition, root.IsActive));
    }

    [Fact]
    public void A_state_can_start_at_its_end_restart_and_run_at_any_speed()
    {
        // The last keys apply, but no event is made up for, not even the one at 1.
        animator.Play("run", 1);
        host.Frame();
        Assert.Equal((new Vector2(7, 1), 0), (root.LocalPosition, listener.Heard.Count));

        animator.Play("spin");
        animator.Speed = 2;
        host.Frame(0.625f);
        // 0.625 seconds at double speed are 1.25 rounds, and a quarter of 360 is 90.
        Assert.Equal(90, icon.LocalAngle, 2);
        // Once for the start and once for the beginning of the second round.
        Assert.Equal(["round", "round"], listener.Heard);
        // Asking for the state that already plays starts it again from 0.
        animator.Play("spin");
        Assert.Equal(0, icon.LocalAngle);
        animator.Speed = 0;
        host.Frame(1);
        Assert.Equal(0, icon.LocalAngle);
    }

    [Fact]
    public void Back_to_life_it_plays_its_first_state_unless_asked_for_another()
    {
        animator.Play("run");
        card.SetActive(false);
        // Run is forgotten when the card is switched off, and idle begins.
        card.SetActive(true);
        Assert.Equal("idle", animator.State!.Name);
        card.SetActive(false);
        // Asked for while the card is off, the state is kept and plays as soon as the card is
        // back.
        animator.Play("run");
        card.SetActive(true);
        host.Frame(0.5f);
        Assert.Equal("run", animator.State.Name);
        Assert.Equal(["half"], listener.Heard);
    }

    [Fact]
    public void On_a_canvas_positions_are_anchored()
    {
        SceneObject canvas = new("canvas");
        canvas.Add<UIRect>().Size = new(200, 200);
        SceneObject button = new("button", canvas);
        UIRect rect = button.Add<UIRect>();
        rect.SetAnchors(new(1, 1), new(1, 1));
        // The offset of 50 in the key must add to this, -30 + 50 = 20, and not to a position in
        // the canvas.
        rect.AnchoredPosition = new(-30, -10);
        Animator own = button.Add<Animator>();
        // A Part without a name is the object that has the animator.
        own.Animation = AnimationReader.Read("""<Animation><State name="in" length="1"><Part><Key at="0" position="50 0"/></Part></State></Animation>""",
            "Button.anim", source);
        own.Play("in");
        // The anchor is the upper right corner, which moves with the size. The anchored position
        // has to stay the same.
        canvas.Rect!.Size = new(400, 400);
        host.Frame();
        Assert.Equal(new Vector2(20, -10), rect.AnchoredPosition);
    }

    [Fact]
    public void An_event_that_one_component_cannot_take_still_reaches_the_others()
    {
        SceneObject bell = new("bell");
        // Added before the listener, so its failure comes first and must not stop the call to the
        // next component.
        bell.Add<Counter>();
        Listener heard = bell.Add<Listener>();
        Animator own = bell.Add<Animator>();
        own.Animation = AnimationReader.Read("""<Animation><State name="ring" length="1" loop="true"><Event at="0.5" text="ding"/></State></Animation>""",
            "Bell.anim", source);
        own.Play("ring");
        for (int i = 0; i < 5; i++) host.Frame(0.5f);
        // Five frames of half a second make 2.5 seconds, with a ding at 0.5, 1.5 and 2.5.
        Assert.Equal(["ding", "ding", "ding"], heard.Heard);
        // Three dings failed at the counter, but only one error is logged.
        Assert.Equal(1, Log.Errors);
    }

    [Theory]
    [InlineData("""<State name="a" length="1"><Prat/></State>""", "expected Event, found Prat")]
    [InlineData("""<State name="a" lenght="1"/>""", "State has no 'lenght'")]
    [InlineData("""<State name="a" length="1"><Part name="x"><Key at="2" alpha="0"/></Part></State>""", "expected a time from 0 to the state's length of 1")]
    [InlineData("""<State name="a" length="1"><Part name="x"><Key at="0" alpha="full"/></Part></State>""", """alpha="full": expected a number""")]
    [InlineData("""<State name="a" length="1"><Part name="x"><Key at="0" alpha="0,5"/></Part></State>""", """alpha="0,5": expected a number""")]
    [InlineData("""<State name="a" length="1"><Part name="x"><Key at="0" picture="UI/none"/></Part></State>""",
        "there is no picture Assets/Bundles/UI/none.png")]
    public void A_mistake_is_reported_with_its_line(string state, string expected)
    {
        AnimationReader.Read($"<Animation>\n{state}</Animation>", "Card.anim", source);
        string problem = Assert.Single(source.Problems);
        Assert.StartsWith("Card.anim(2): ", problem);
        Assert.Contains(expected, problem);
    }
}
