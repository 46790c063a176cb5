/*
 * Checks in which order renderers are drawn and what fading, clipping and layer they inherit. Each
 * test writes a scene as template text, and Load reads it, makes it the only scene and runs one
 * frame before DrawOrder.Walk lists what is to be drawn, back to front. Dot and Veil, at the end,
 * are components that exist for these scenes: one is a thing to be listed, the other passes alpha
 * and a clip rectangle to what lies below it.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Templates;

namespace Engine.Tests.Drawing;

public sealed class DrawOrderTests : IDisposable
{
    readonly HeadlessHost host = new();

    public DrawOrderTests()
    {
        Layers.Define("Default", "World", "UI");
        // Makes the classes here known to the template reader, so it has to happen before Load
        // meets a Dot or Veil tag.
        TemplateClasses.Add(typeof(Dot).Assembly);
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// In the third case the group stands at 1 between d at 0 and c at 2; its 9 and -9 only put b
    /// before a inside it. With atRoot, a leaves the surrounding group and its 100 counts against
    /// c, so it comes last. In the last case a disabled Dot hides only itself, while an inactive
    /// object takes its contents along.
    /// </summary>
    [Theory]
    [InlineData("tree order where nothing else is said",
        """<Object name="a"><Dot/><Object name="b"><Dot/></Object></Object><Object name="c"><Dot/></Object>""", "a b c")]
    [InlineData("order numbers come first, equal ones keep the tree's order",
        """
        <Object name="a"><Dot order="1"/></Object><Object name="b"><Dot/></Object>
        <Object name="c"><Dot order="1"/></Object><Object name="d"><Dot order="-1"/></Object>
        """, "d b a c")]
    [InlineData("a group is one block: numbers inside only count inside",
        """
        <Object><SortingGroup order="1"/><Object name="a"><Dot order="9"/></Object><Object name="b"><Dot order="-9"/></Object></Object>
        <Object name="c"><Dot order="2"/></Object><Object name="d"><Dot/></Object>
        """, "d b a c")]
    [InlineData("a group inside a group sorts there",
        """
        <Object><SortingGroup order="1"/><Object name="a"><SortingGroup order="100"/><Dot/></Object><Object name="b"><Dot order="5"/></Object></Object>
        <Object name="c"><Dot order="2"/></Object>
        """, "b a c")]
    [InlineData("unless it sorts at the root",
        """
        <Object>
          <SortingGroup order="1"/><Object name="a"><SortingGroup order="100" atRoot="true"/><Dot/></Object>
          <Object name="b"><Dot order="5"/></Object>
        </Object>
        <Object name="c"><Dot order="2"/></Object>
        """, "b c a")]
    [InlineData("what is switched off is not drawn",
        """<Object name="a" active="false"><Dot/></Object><Object name="b"><Dot enabled="false"/><Object name="c"><Dot/></Object></Object>""", "c")]
    public void Things_are_drawn_back_to_front(string rule, string scene, string expected)
    {
        Load(scene);
        string order = string.Join(' ', DrawOrder.Walk().ToArray().Select(item => item.Renderer.Name));
        Assert.True(expected == order, $"{rule}: expected {expected}, but was {order}");
    }

    [Fact]
    public void Fading_clipping_and_layers_hold_for_all_below()
    {
        Load("""
            <Object layer="UI">
              <Veil alpha="0.5" clip="0 0 10 10"/>
              <Object><Veil alpha="0.5" clip="5 -5 20 5"/><Object name="a"><Dot/></Object></Object>
              <Object name="b" layer="World"><Dot/></Object>
            </Object>
            """);
        ReadOnlySpan<DrawnItem> items = DrawOrder.Walk();
        // Alpha is 0.5 * 0.5 = 0.25, and the clip is what both rectangles share: 0 0 10 10 and 5
        // -5 20 5 leave 5 0 10 5. The layer comes from the outermost object.
        Assert.Equal((0.25f, new Vector4(5, 0, 10, 5), Layers.Number("UI")), (items[0].Alpha, items[0].Clip, items[0].Layer));
        // This one names its own layer, which replaces the inherited one, but alpha and clip still
        // come from above. It stays second, so the layer does not change the order.
        Assert.Equal((0.5f, new Vector4(0, 0, 10, 10), Layers.Number("World")), (items[1].Alpha, items[1].Clip, items[1].Layer));
    }

    void Load(string objects)
    {
        NoTemplates source = new();
        Scenes.Load(TemplateReader.ReadScene($"<Scene>{objects}</Scene>", "test.scene", source), SceneMode.Only);
        host.Frame();
        // A mistake in the scene text shows up here and not as a puzzling order later.
        Assert.Empty(source.Problems);
    }
}

/// <summary>A renderer that shows nothing.</summary>
public sealed class Dot : Renderer
{
    protected internal override void Draw(DrawList list, float alpha) { }
}

public sealed class Veil : Component, IDrawScope
{
    public float Alpha = 1;
    public Vector4 Clip;

    public void Enter(ref DrawScope scope)
    {
        // Multiplied rather than set, so that nested veils add up.
        scope.Alpha *= Alpha;
        scope.ClipTo(Clip);
    }
}
