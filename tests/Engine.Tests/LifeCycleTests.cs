using Engine.Assets;
using Engine.Templates;

namespace Engine.Tests;

/// <summary>Writes every hook it gets into one shared diary.</summary>
public class Diarist : Component
{
    public static readonly List<string> Diary = [];

    public string ThrowIn = "";

    protected override void OnCreated() => Write("created");
    protected override void OnEnabled() => Write("enabled");
    protected override void OnStarted() => Write("started");
    protected override void OnPhysicsStep() => Write("step");
    protected override void OnFrame() => Write("frame");
    protected override void OnAnimate() => Write("animate");
    protected override void OnLateFrame() => Write("late");
    protected override void OnDisabled() => Write("disabled");
    protected override void OnDestroyed() => Write("destroyed");

    void Write(string hook)
    {
        Diary.Add($"{Name} {hook}");
        if (hook == ThrowIn) throw new InvalidOperationException("on purpose");
    }
}

[StartOrder(-1)]
public sealed class EarlyDiarist : Diarist;

public sealed class LifeCycleTests : IDisposable
{
    const float Frame = 0.015f;

    readonly HeadlessHost host = new();

    public LifeCycleTests()
    {
        Diarist.Diary.Clear();
        TemplateClasses.Add(typeof(Diarist).Assembly);
    }

    public void Dispose() => host.Dispose();

    public static TheoryData<string, Action<HeadlessHost>, string> Cases => new()
    {
        {
            "a new object: created and enabled at once, started in the next frame, no other hook before that",
            host =>
            {
                Make("a");
                host.Frame(0.021f);
                host.Frame(0.021f);
            },
            "a created, a enabled, a started, a frame, a animate, a late, a step, a frame, a animate, a late"
        },
        {
            "a scene: all created, then all enabled, then all started by start order, and only then is the load over",
            host =>
            {
                SceneLoad load = Scenes.Load(Scene("""
                    <Scene><Object name="a"><Diarist/><Object name="b"><EarlyDiarist/></Object></Object><Object name="c"><Diarist/></Object></Scene>
                    """), SceneMode.Additive);
                Note(load);
                host.Frame(Frame);
                host.Frame(0);
            },
            "a created, b created, c created, a enabled, b enabled, c enabled, b started, a started, c started, loaded, "
                + "a frame, b frame, c frame, a animate, b animate, c animate, a late, b late, c late"
        },
        {
            "an inactive object sleeps until it is switched on",
            host =>
            {
                SceneObject parent = new("parent");
                parent.SetActive(false);
                Make("a", parent);
                host.Frame(Frame);
                Diarist.Diary.Add("on");
                parent.SetActive(true);
                parent.SetActive(false);
                host.Frame(Frame);
            },
            "on, a created, a enabled, a disabled"
        },
        {
            "a destroyed object works until the end of the frame, but has left its parent",
            host =>
            {
                SceneObject parent = new("parent");
                Diarist child = Make("a", parent);
                host.Frame(0);
                Diarist.Diary.Clear();
                child.Owner.Destroy();
                Diarist.Diary.Add($"{parent.Children.Count} children, exists: {child.Exists()}");
                host.Frame(Frame);
                Diarist.Diary.Add($"exists: {child.Exists()} {child.Owner.Exists()}");
            },
            "0 children, exists: True, a frame, a animate, a late, a disabled, a destroyed, exists: False False"
        },
        {
            "a hook that throws is logged and stops nobody else",
            host =>
            {
                Log.Written += (level, text) => Diarist.Diary.Add($"{level} {text.Split(':')[0]}");
                Make("a").ThrowIn = "frame";
                Make("b");
                Diarist.Diary.Clear();
                host.Frame(Frame);
            },
            "a started, b started, a frame, Error a (Diarist), b frame, a animate, b animate, a late, b late"
        },
        {
            "a scene unloaded while its load is awaited: the await still ends, after the objects are gone",
            host =>
            {
                SceneLoad load = Scenes.Load(Scene("""<Scene><Object name="a"><Diarist/></Object></Scene>"""), SceneMode.Additive);
                Note(load);
                Scenes.Load(Scene("<Scene/>"), SceneMode.Only);
                host.Frame(Frame);
                host.Frame(Frame);
            },
            "a created, a enabled, a started, a disabled, a destroyed, loaded"
        },
        {
            "an awaited task resumes on the main thread although its object is gone",
            host =>
            {
                Diarist diarist = Make("a");
                ResumeLater(diarist);
                diarist.Owner.Destroy();
                for (int i = 0; i < 4; i++) host.Frame(0.05f);
            },
            "a created, a enabled, a started, a frame, a animate, a late, a disabled, a destroyed, resumed, exists: False"
        },
    };

    [Theory, MemberData(nameof(Cases))]
    public void Hooks_come_in_their_order(string rule, Action<HeadlessHost> act, string expected)
    {
        act(host);
        Assert.True(expected == string.Join(", ", Diarist.Diary), $"{rule}\nexpected {expected}\nbut was  {string.Join(", ", Diarist.Diary)}");
    }

    [Fact]
    public void Only_persistent_objects_survive_another_scene()
    {
        SceneObject kept = new("kept"), lost = new("lost");
        kept.Persist();
        Scenes.Load(Scene("""<Scene><Object name="fresh"/></Scene>"""), SceneMode.Only);
        host.Frame(Frame);
        Assert.True(kept.Exists());
        Assert.False(lost.Exists());
        Assert.NotNull(Scenes.Find("fresh"));
    }

    [Fact]
    public void What_is_switched_off_hides_nobody_of_the_same_name()
    {
        SceneObject root = new("root");
        new SceneObject("lamp", root).SetActive(false);
        SceneObject lamp = new("lamp", new SceneObject("shelf", root));
        Assert.Same(lamp, Scenes.Find("lamp"));
        Assert.Same(lamp, Scenes.Find("root/shelf/lamp"));
        Assert.Null(Scenes.Find("root/lamp"));
    }

    [Fact]
    public void A_scene_that_goes_can_take_another_along()
    {
        SceneLoad first = Scenes.Load(Scene("""<Scene><Object name="a"><Usher/></Object></Scene>"""), SceneMode.Additive);
        SceneLoad second = Scenes.Load(Scene("""<Scene><Object name="b"/></Scene>"""), SceneMode.Additive);
        host.Frame(Frame);
        first.Scene!.Roots[0].Get<Usher>()!.Next = second.Scene;
        Scenes.Unload(first.Scene);
        host.Frame(Frame);
        Assert.False(first.Scene.IsLoaded || second.Scene!.IsLoaded);
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        for (int i = 0; i < 5000; i++) new SceneObject("mover").Add<Mover>();
        Frames();
        Assert.Equal(0, Garbage.Of(Frames));

        void Frames()
        {
            for (int i = 0; i < 100; i++) host.Frame(Frame);
        }
    }

    static Diarist Make(string name, SceneObject? parent = null) => new SceneObject(name, parent).Add<Diarist>();

    static SceneAsset Scene(string text) => TemplateReader.ReadScene(text, "test.scene", new NoTemplates());

    static async void Note(SceneLoad load)
    {
        await load;
        Diarist.Diary.Add("loaded");
    }

    static async void ResumeLater(Component component)
    {
        int thread = Environment.CurrentManagedThreadId;
        await MainThread.Delay(0.1);
        Diarist.Diary.Add(thread == Environment.CurrentManagedThreadId ? "resumed" : "resumed on another thread");
        Diarist.Diary.Add($"exists: {component.Exists()}");
    }

    /// <summary>Shows another scene out when its own goes.</summary>
    public sealed class Usher : Component
    {
        [NotInTemplate] public Scene? Next;

        protected override void OnDestroyed() => Scenes.Unload(Next!);
    }

    sealed class Mover : Component
    {
        protected override void OnFrame() => Owner.LocalPosition += new System.Numerics.Vector2(Time.Delta, 0);
    }
}
