/*
 * Builds a canvas in code and fills it each late frame with one row per logged call. OnLateFrame
 * has TryBuild lay out title, header and scrolling list whenever canvas or camera is gone, then
 * adds rows until there are as many as logs and hands each its record. Rows are reused from frame
 * to frame, and those beyond the logs get null and hide. ProfilerRow builds its own parts with
 * Place and Paint, so both classes share the same placing rules.
 */
using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Layouts;

namespace Quelto.Norvek.Profiling;

/// <summary>Lists the last calls at the lower left of the screen, over everything else, newest first.</summary>
sealed class ProfilerOverlay : Component
{
    const int Margin = 10, TitleHeight = 24, SortingOrder = 30000;

    static readonly Color Background = new(0.05f, 0.05f, 0.05f, 0.95f), HeaderBackground = new(0.3f, 0.3f, 0.3f, 0.95f);

    readonly List<ProfilerRow> rows = [];
    Canvas? canvas;
    UIRect list = null!;

    public List<CallRecord> Logs { get; set; } = [];

    /// <summary>False before the list is built, and when its camera has gone with a scene: then it is built anew.</summary>
    bool HasCamera => canvas.Exists() && canvas.Camera.Exists();

    protected override void OnLateFrame()
    {
        // Without a main camera nothing is shown, and the next frame tries again.
        if (!HasCamera && !TryBuild()) return;
        while (rows.Count < Logs.Count) rows.Add(new(list.Owner));
        // Row 0 takes the last record. The stripe counts from the oldest, so a record keeps its
        // shade while the list grows: the third of 3 is in row 0 with 3 - 0 = 3, and after a
        // fourth in row 1 with 4 - 1 = 3.
        for (int i = 0; i < rows.Count; i++) rows[i].Show(i < Logs.Count ? Logs[^(i + 1)] : null, (Logs.Count - i) % 2 == 0);
    }

    protected override void OnEnabled() => canvas?.Owner.SetActive(true);
    protected override void OnDisabled() => canvas?.Owner.SetActive(false);

    /// <summary>Draws with the camera that lies over all others; false while there is none.</summary>
    bool TryBuild()
    {
        Camera? camera = Camera.Main?.Stack.LastOrDefault() ?? Camera.Main;
        if (camera == null) return false;
        if (canvas.Exists()) canvas.Owner.Destroy();
        // The old rows belong to the canvas just given up; new ones are made under the new list.
        rows.Clear();
        SceneObject root = new("NorvekProfiler", Owner) { Layer = camera.Layers.Length > 0 ? Math.Max(0, Layers.Number(camera.Layers[0])) : 0 };
        // Inactive until camera and sorting order are set, so the canvas doesn't become active
        // half configured.
        root.SetActive(false);
        root.Add<UIRect>();
        canvas = root.Add<Canvas>();
        (canvas.Camera, canvas.SortingOrder) = (camera, SortingOrder);
        root.SetActive(true);

        // On a screen of 1920 x 1080 the window is 960 x 270, and 270 - 24 - 24 = 222 remain for
        // the list.
        UIRect window = Place(new("window", root), Vector2.Zero, new(Margin), new((int)Screen.Size.X / 2, (int)Screen.Size.Y / 4));
        Paint(window, Background);
        UIRect title = Place(new("title", window.Owner), Vector2.UnitY, new(ProfilerRow.Padding, 0), new(window.Width, TitleHeight));
        ProfilerRow.Write(title, "Norvek Profiler", Color.White);
        UIRect header = Place(new("header", window.Owner), Vector2.UnitY, new(0, -TitleHeight), new(window.Width, ProfilerRow.Height));
        Paint(header, HeaderBackground);
        ProfilerRow.AddColumns(header, ["ID", "Method", "State", "Time", "In/Out"], Color.Black);

        float room = window.Height - TitleHeight - ProfilerRow.Height;
        UIRect view = Place(new("view", window.Owner), Vector2.Zero, Vector2.Zero, new(window.Width, room));
        view.Owner.Add<Mask>();
        view.Owner.Add<HitArea>();
        list = Place(new("list", view.Owner), Vector2.UnitY, Vector2.Zero, new(window.Width, room));
        VerticalLayout layout = list.Owner.Add<VerticalLayout>();
        (layout.Alignment, layout.Spacing) = (Alignment.TopLeft, 1);
        list.Owner.Add<ContentFitter>().Height = true;
        view.Owner.Add<ScrollView>();
        return true;
    }

    /// <summary>Puts an object into a corner of its parent, given as 0 or 1 for each direction.</summary>
    internal static UIRect Place(SceneObject thing, Vector2 corner, Vector2 position, Vector2 size)
    {
        UIRect rect = thing.Get<UIRect>() ?? thing.Add<UIRect>();
        thing.Layer = thing.Parent!.Layer;
        // Anchors and pivot share one corner, so the position is the offset from it: with UnitY,
        // the upper left, a negative y leads downwards. The object must already have a parent,
        // whose layer it takes over.
        rect.SetAnchors(corner, corner);
        rect.Pivot = corner;
        (rect.Size, rect.AnchoredPosition) = (size, position);
        return rect;
    }

    internal static Image Paint(UIRect rect, Color color)
    {
        Image image = rect.Owner.Add<Image>();
        image.Color = color;
        return image;
    }
}
