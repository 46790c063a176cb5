/*
 * Tests which trigger reports are heard, how often and in which order. The constructor sets a hero
 * with a body and a trigger area apart from each other; a case then moves the hero or switches
 * things, and the listeners write what they hear into one static list. Reports compares that list,
 * joined to a text, with the expected one. In it the listener's name comes first, then + for
 * enter, = for stay or - for exit, then the other collider's name.
 */
using Engine.Physics;

namespace Engine.Tests.Physics;

public sealed class TriggerTests : IDisposable
{
    const float Step = 0.02f;

    readonly HeadlessHost host = new();
    readonly SceneObject hero = new("hero") { LocalPosition = new(10, 0) };
    readonly Collider area = Shapes.Make("box 2 2 at 0 0", "area");

    public TriggerTests()
    {
        // The list is static and would otherwise still hold what the previous case heard.
        Listener.Heard.Clear();
        hero.Add<Body>().GravityScale = 0;
        // The collider sits on a child while the listener is on the body's object, so the hero has
        // to hear of what its child touches.
        new SceneObject("belly", hero).Add<BoxCollider>();
        hero.Add<Listener>();
        area.IsTrigger = true;
        area.Owner.Add<Listener>();
        // Lets the listeners get past their start hooks while hero and area are still 10 apart.
        host.Frame(Step);
        host.Frame(Step);
    }

    public void Dispose() => host.Dispose();

    public static TheoryData<string, Action<TriggerTests>, string> Cases => new()
    {
        {
            "coming, staying, going: both sides hear of each other's collider",
            test =>
            {
                // Enter, stay, exit, and then silence: the second step to 9 must not repeat the
                // exit.
                test.Walk(1);
                test.Walk(0);
                test.Walk(9);
                test.Walk(9);
            },
            "area+belly, hero+area, area=belly, hero=area, area-belly, hero-area"
        },
        {
            "a collider switched off: exits before the call returns, and once",
            test =>
            {
                test.Walk(1);
                test.area.Enabled = false;
                // Marks the moment in the list: the exits must stand before it, having come during
                // the assignment and not in the next frame.
                Listener.Heard.Add("off");
                test.Walk(1);
                test.area.Enabled = true;
                Listener.Heard.Add("on");
                test.Walk(1);
            },
            "area+belly, hero+area, area-belly, hero-area, off, on, area+belly, hero+area"
        },
        {
            "the object switched off: the same, and its own components hear it too",
            test =>
            {
                test.Walk(1);
                test.area.Owner.SetActive(false);
                Listener.Heard.Add("off");
                test.Walk(1);
            },
            "area+belly, hero+area, area-belly, hero-area, off"
        },
        {
            "switched off by the first who hears of it: the others hear of the end only",
            test =>
            {
                // The area hears first and switches itself off, so the hero's enter is dropped,
                // yet both still get their exit.
                test.area.Get<Listener>()!.OnEnter = () => test.area.Enabled = false;
                test.Walk(1);
                test.Walk(1);
            },
            "area+belly, area-belly, hero-area"
        },
        {
            "excluded layers don't matter",
            test =>
            {
                test.hero.Get<Body>()!.ExcludedLayers = test.area.ExcludedLayers = Layers.All;
                test.Walk(1);
            },
            "area+belly, hero+area"
        },
        {
            "nobody hears a thing before his start hook",
            test =>
            {
                Collider late = Shapes.Make("box 2 2 at 50 0", "late");
                late.IsTrigger = true;
                late.Owner.Add<Listener>();
                // The meeting is not lost: it is reported in the next frame, as an enter and not
                // as a stay, and the hero too hears of it only then.
                test.Walk(50);
                Listener.Heard.Add("started");
                test.Walk(50);
            },
            "started, hero+late, late+belly"
        },
        {
            "solid colliders report nothing, nor do two without a body",
            test =>
            {
                Collider wall = Shapes.Make("box 1 1 at 0 0", "wall");
                wall.Owner.Add<Listener>();
                // Takes the hero far away, which leaves the wall and the area overlapping with no
                // body between them.
                test.Walk(50);
                test.Walk(50);
            },
            ""
        },
    };

    [Theory, MemberData(nameof(Cases))]
    public void Reports(string rule, Action<TriggerTests> act, string expected)
    {
        act(this);
        Assert.True(expected == string.Join(", ", Listener.Heard), $"{rule}\nexpected {expected}\nbut was  {string.Join(", ", Listener.Heard)}");
        Assert.Equal(0, Log.Errors);
    }

    /// <summary>
    /// Places the hero without regard to what lies between, then runs the one frame in which the
    /// meeting is noticed.
    /// </summary>
    void Walk(float x)
    {
        hero.LocalPosition = new(x, 0);
        host.Frame(Step);
    }

    sealed class Listener : Component, ITriggerEnter, ITriggerStay, ITriggerExit
    {
        public static readonly List<string> Heard = [];

        public Action? OnEnter;

        public void OnTriggerEnter(Collider other)
        {
            Heard.Add($"{Name}+{other.Name}");
            // Runs after the entry is written, so whatever it sets off is listed behind it.
            OnEnter?.Invoke();
        }

        public void OnTriggerStay(Collider other) => Heard.Add($"{Name}={other.Name}");
        public void OnTriggerExit(Collider other) => Heard.Add($"{Name}-{other.Name}");
    }
}
