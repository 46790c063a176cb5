/*
 * Checks how templates written as XML become objects, how one template builds on another, and how
 * mistakes are reported. Sample and Stop offer the kinds of fields that a template can fill. Read
 * turns text into a template; problems gather in the shared source, which also hands out the
 * templates that a Use element names. Tests that use another template have to put it there first.
 */
using System.Numerics;
using Engine.Physics;
using Engine.Templates;

namespace Engine.Tests;

public enum Mood { Calm, Angry }

[TemplateRecord]
public sealed class Stop
{
    public Mood Mood;
    public SceneObject? At;
}

public sealed class Sample : Component
{
    public int Count;
    public float[] Waits = [];
    public Vector2 Speed;
    public Color Tint = Color.White;
    public SceneObject? Target;
    public Sample? Other;
    public List<SceneObject> Friends = [];
    public List<Stop> Stops = [];
    public WiredCall? Click;
    /// <summary>
    /// Counts calls of Press, by which a test can tell whose method a wired call reached.
    /// </summary>
    [NotInTemplate] public int Presses;

    public void Press() => Presses++;
}

public sealed class TemplateTests : IDisposable
{
    readonly HeadlessHost host = new();
    /// <summary>
    /// Templates are stored under their full path but used by a short name: "Prefabs/Body" finds
    /// "Assets/Bundles/Prefabs/Body.prefab".
    /// </summary>
    readonly NoTemplates source = new();

    /// <summary>
    /// Makes Sample known as an element name before anything is read. It runs for each test, so Add
    /// has to bear the same assembly again.
    /// </summary>
    public TemplateTests() => TemplateClasses.Add(typeof(Sample).Assembly);

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_template_can_be_another_one_with_changes()
    {
        source.Templates["Assets/Bundles/Prefabs/Body.prefab"] = Read("""
            <Object><CircleCollider offset="1 1" radius="2"/><BoxCollider offset="1 1" size="2 2"/><Object key="head" position="0 3"/></Object>
            """);
        SceneObject root = Read("""
            <Use template="Prefabs/Body"><Set size="4 5" offset="0 2"/><Set key="head" position="0 6"/><Object key="hat"/></Use>
            """).Root;
        Assert.Empty(source.Problems);
        Assert.Equal((new Vector2(4, 5), new Vector2(0, 2)), (root.Get<BoxCollider>()!.Size, root.Get<BoxCollider>()!.Offset));
        // Both colliders have an offset, but the change names a size too, which the circle lacks.
        // It goes to the box as a whole, and the circle keeps its own offset.
        Assert.Equal(Vector2.One, root.Get<CircleCollider>()!.Offset);
        Assert.Equal(["head", "hat"], root.Get<References>()!.Entries.Select(entry => entry.Key));
        Assert.Equal(new Vector2(0, 6), root.Find("head")!.LocalPosition);
    }

    [Fact]
    public void A_nested_template_fills_a_parent_of_fixed_size()
    {
        source.Templates["Assets/Bundles/Prefabs/Box.prefab"] = Read("""<Object rect="stretch"><Object key="back" rect="stretch 10 0 0 0"/></Object>""");
        SceneObject root = Read("""<Object rect="center 0 0 300 80"><Use template="Prefabs/Box" key="box"/></Object>""").Root;
        // The inner root fills the 300 by 80 of its parent, and "back" leaves out 10 of the width.
        Assert.Equal(new Vector2(290, 80), root.Find("box/back")!.Rect!.Size);
    }

    [Fact]
    public void A_template_fills_every_kind_of_field_and_copies_refer_to_themselves()
    {
        source.Templates["Assets/Bundles/Prefabs/Door.prefab"] =
            Read("""<Object rect="center 0 0 40 90"><Object key="knob"><Sample count="1"/></Object></Object>""");
        Template template = Read("""
            <Object rect="stretch">
              <Sample count="3" waits="0.5, 1" speed="1 -2" tint="#FF000080" target="#lamp" other="#lamp" friends="#lamp #root" click="#lamp.Press">
                <Stops><Stop mood="Angry" at="#lamp"/><Stop/></Stops>
              </Sample>
              <Object key="lamp" position="3 4" scale="-1 1" angle="90" active="false"><Sample/></Object>
              <Use template="Prefabs/Door" key="door" rect="top-left 50 -60 40 90"><Set key="knob" count="7"><Stops><Stop at="#lamp"/></Stops></Set></Use>
            </Object>
            """);
        Assert.Empty(source.Problems);

        SceneObject screen = new("screen");
        screen.Add<Engine.UI.UIRect>().Size = new(1000, 500);
        SceneObject first = template.Instantiate(screen);
        // Copied before the loop invokes Click, so each lamp starts without a press. If the copy
        // still called the first lamp, its own would stay at 0.
        SceneObject copy = Copier.Copy(first, screen);
        foreach (SceneObject thing in (SceneObject[])[first, copy])
        {
            Sample sample = thing.Get<Sample>()!;
            SceneObject lamp = thing.Find("lamp")!;
            Assert.Equal((3, 1f, new Vector2(1, -2), 0x80 / 255f), (sample.Count, sample.Waits[1], sample.Speed, sample.Tint.A));
            Assert.Same(lamp, sample.Target);
            Assert.Same(lamp.Get<Sample>(), sample.Other);
            Assert.Equal([lamp, thing], sample.Friends);
            // The second Stop gives no mood and keeps the enum's first value.
            Assert.Equal((Mood.Angry, lamp, Mood.Calm), (sample.Stops[0].Mood, sample.Stops[0].At, sample.Stops[1].Mood));
            sample.Click!.Invoke();
            Assert.Equal(1, lamp.Get<Sample>()!.Presses);
            Assert.False(lamp.IsActive);
            Sample knob = thing.Find("door/knob")!.Get<Sample>()!;
            // The Set inside the Use reaches into the nested door, yet its #lamp means the lamp of
            // the template around it.
            Assert.Equal((7, lamp), (knob.Count, knob.Stops[0].At));
            Assert.True(thing.Get<References>()!.TryFind("door", out EngineObject? door) && door == thing.Find("door"));
            Assert.Equal(new Vector2(1000, 500), thing.Rect!.Size);
            // The screen's top left corner is at (-500, 250) from its middle; 50 to the right and
            // 60 down give (-450, 190). The placement in the door's own template no longer counts.
            Assert.Equal(new Vector2(-450, 190), thing.Find("door")!.Position);
        }
        // A shared array would let a change in one object show up in the other.
        Assert.NotSame(first.Get<Sample>()!.Waits, copy.Get<Sample>()!.Waits);
    }

    [Theory]
    [InlineData("""<Object><Sampel/></Object>""", "there is no component 'Sampel'")]
    [InlineData("""<Object><Sample cuont="1"/></Object>""", "Sample has no field 'cuont'")]
    [InlineData("""<Object><Sample count="many"/></Object>""", """Count="many": expected a whole number""")]
    [InlineData("""<Object><Sample target="#lamp"/></Object>""", "there is no part with the key 'lamp'")]
    [InlineData("""<Object><Sample target="lamp"/></Object>""", "expected a reference like #key")]
    [InlineData("""<Object><Sample click="#root.Jump"/></Object>""", "has a method Jump()")]
    [InlineData("""<Object><Use template="Prefabs/Door"/></Object>""", "there is no template Prefabs/Door")]
    [InlineData("""<Object rect="middle 1 2"/>""", "expected a placement like")]
    [InlineData("""<Object width="3"/>""", "an object has no attribute 'width'")]
    [InlineData("""<Object><Object key="a"/><Object key="a"/></Object>""", "the key 'a' stands here twice")]
    [InlineData("""<Object><Sample></Object>""", "does not match the end tag")]
    public void A_mistake_is_reported_with_its_line(string text, string expected)
    {
        TemplateReader.ReadTemplate("\n" + text, "Door.prefab", source);
        // One mistake gives one problem. This holds for broken XML too, which is reported and not
        // thrown.
        string problem = Assert.Single(source.Problems);
        Assert.StartsWith("Door.prefab(2): ", problem);
        Assert.Contains(expected, problem);
    }

    /// <summary>
    /// Doesn't throw on a mistake; a test that needs a clean template has to look at the source's
    /// problems.
    /// </summary>
    Template Read(string text) => TemplateReader.ReadTemplate(text, "test.prefab", source);
}
