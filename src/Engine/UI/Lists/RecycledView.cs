using System.Numerics;
using Engine.Templates;
using Engine.UI.Controls;
using Engine.UI.Layouts;

namespace Engine.UI.Lists;

/// <summary>
/// A scroll view over any number of items that has cells only for those in sight. What the template puts into its viewport
/// are the patterns of the cells, known by their names; they never show themselves.
/// </summary>
public abstract class RecycledView : ScrollView
{
    readonly List<CellPattern> patterns = [];
    readonly Lines lines = new();
    ListCell?[] cells = [];
    int inLine = 1, shownFrom, shownTo;
    bool isPrepared, isStale;

    /// <summary>The room between cells.</summary>
    [Field] public Vector2 Spacing { get; set; }

    /// <summary>Free room at the edges: left, top, right, bottom.</summary>
    [Field] public Vector4 Padding { get; set; }

    /// <summary>When slower than this, in units a second, the view glides on to the nearest line; 0 lets it stop anywhere.</summary>
    [Field] public float SnapSpeed { get; set; }

    /// <summary>The number of items.</summary>
    public int Count { get; private set; }

    /// <summary>How many cells lie side by side; 0 for as many as fit.</summary>
    protected abstract int CellsInLine { get; }

    /// <summary>Gives the cell in which an item shows; null leaves a gap.</summary>
    protected abstract ListCell? MakeCell(int index, int line, int place);

    /// <summary>A cell for the item that is asked for, new or used before.</summary>
    /// <param name="pattern">The name of the pattern; the first one when there is none.</param>
    public ListCell NewCell(string pattern = "")
    {
        Prepare();
        CellPattern from = patterns.Find(one => one.Name == pattern)
            ?? (pattern == "" ? patterns[0] : throw new ArgumentException($"{this} has no cell pattern '{pattern}'."));
        return from.Take(Content!.Owner);
    }

    /// <summary>The cell that shows an item; null when it is out of sight.</summary>
    public ListCell? ShownCell(int index) => index >= shownFrom && index < shownTo ? cells[index] : null;

    /// <summary>Takes another number of items. Cells in sight keep what they show.</summary>
    public void SetCount(int count, bool resetPosition = true)
    {
        Resize(count);
        if (resetPosition) MoveTo(0);
        else Show();
    }

    /// <summary>Asks anew for every cell in sight.</summary>
    public void RefreshCells()
    {
        for (int index = shownFrom; index < shownTo; index++)
        {
            Free(index);
            Bring(index);
        }
        HideFreeCells();
    }

    /// <summary>Brings an item to the start of the view; one past the end means the last.</summary>
    /// <param name="index">The item.</param>
    /// <param name="offset">Moves it from there, to the right and up.</param>
    public void MoveTo(int index, Vector2 offset = default)
    {
        StopMoving();
        Measure();
        int line = Math.Clamp(index, 0, Math.Max(0, Count - 1)) / inLine;
        // Lines that come into sight for the first time may correct the end of the content.
        for (int turn = 0; turn < 2; turn++)
        {
            Distance = Within(lines[line] - lines[0] + (Vertical ? offset.Y : -offset.X));
            Show();
        }
    }

    protected override void OnLoaded()
    {
        foreach (SceneObject child in View.Owner.Children)
            if (child.Rect != Content) child.SetActive(false);
    }

    protected override void OnCreated()
    {
        Prepare();
        base.OnCreated();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        isStale = true;
    }

    protected override void OnResized()
    {
        base.OnResized();
        isStale = true;
    }

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        if (isStale) Show();
    }

    protected override void OnScrolled()
    {
        Show();
        base.OnScrolled();
    }

    protected override float WayToRest(int axis)
    {
        float way = base.WayToRest(axis);
        if (way != 0 || SnapSpeed <= 0 || axis != Along || Count == 0 || MathF.Abs(Velocity[axis]) >= SnapSpeed) return way;
        way = (Within(lines[lines.Nearest(Distance + lines[0])] - lines[0]) - Distance) * (Vertical ? 1 : -1);
        return MathF.Abs(way) < Nothing ? 0 : way;
    }

    /// <summary>Changes the number of items. New cells come only before the frame is drawn.</summary>
    protected void Resize(int count)
    {
        Trim(0, count);
        if (cells.Length < count) Array.Resize(ref cells, Math.Max(count, cells.Length * 2));
        Count = count;
        isStale = true;
    }

    /// <summary>Gives all cells back, so that every item is asked for anew.</summary>
    protected void Empty() => Trim(0, 0);

    /// <summary>Fills what is in sight and takes back what isn't.</summary>
    protected void Show()
    {
        Measure();
        isStale = false;
        int first = lines.At(Distance), line = first;
        Trim(first * inLine, (lines.At(Distance + View.Size[Along]) + 1) * inLine);
        // Nothing left of what was shown: where it ended says nothing about what comes now.
        if (shownFrom == shownTo) shownTo = first * inLine;
        shownFrom = first * inLine;
        for (; line < lines.Count && lines[line] < Distance + View.Size[Along]; line++)
        {
            shownTo = Math.Max(shownTo, Math.Min((line + 1) * inLine, Count));
            for (int index = line * inLine; index < Math.Min((line + 1) * inLine, Count); index++)
                if (cells[index] == null) Bring(index);
        }
        Trim(shownFrom, line * inLine);
        HideFreeCells();
    }

    /// <summary>How far the view stands from the start of the content.</summary>
    float Distance
    {
        get => Vertical ? Content!.AnchoredPosition.Y : -Content!.AnchoredPosition.X;
        set => Shift(Vertical ? new(0, value - Distance) : new(Distance - value, 0));
    }

    /// <summary>The direction in which lines follow each other: 0 to the right, 1 down.</summary>
    int Along => Vertical ? 1 : 0;

    void Prepare()
    {
        if (isPrepared) return;
        isPrepared = true;
        // The copy of a view in use has the old cells in it.
        Content?.Owner.Destroy();
        foreach (SceneObject child in View.Owner.Children)
        {
            child.SetActive(false);
            if (child.Rect != null) patterns.Add(new(child));
        }
        if (patterns.Count == 0) throw new InvalidOperationException($"{this} needs an object in it as the pattern of its cells.");
        Content = new SceneObject("content", View.Owner).Add<UIRect>();
        Content.Pivot = new(0, 1);
        Content.SetAnchors(Vertical ? new(0, 1) : Vector2.Zero, Vertical ? Vector2.One : new(0, 1));
        Content.SizeDelta = Content.AnchoredPosition = Vector2.Zero;
    }

    /// <summary>Finds the lines and the length of the content.</summary>
    void Measure()
    {
        Prepare();
        Layout.Now();
        Vector2 cell = patterns[0].Rect.Size;
        int across = 1 - Along, before = inLine;
        Vector2 margins = new(Padding.X + Padding.Z, Padding.Y + Padding.W);
        inLine = CellsInLine > 0
            ? CellsInLine
            : Math.Max(1, (int)((View.Size[across] - margins[across] + Spacing[across]) / (cell[across] + Spacing[across]) + 0.001f));
        if (inLine != before) Empty();
        lines.Resize((Count + inLine - 1) / inLine, Vertical ? Padding.Y : Padding.X, cell[Along], Spacing[Along]);
        FitContent();
    }

    void FitContent()
    {
        Vector2 size = Content!.Size;
        size[Along] = lines.End + (Vertical ? Padding.W : Padding.Z);
        Content.Size = size;
    }

    void Bring(int index)
    {
        int line = index / inLine;
        if (MakeCell(index, line, index % inLine) is not { } cell) return;
        cells[index] = cell;
        cell.Index = index;
        Layout.Now();
        Place(cell);
        if (inLine > 1 || lines.SetLength(line, cell.Owner.Rect!.Size[Along]) is not (var way and not 0)) return;

        // A cell of another length moves what follows. What is in sight already must not jump when the new cell lies before it.
        FitContent();
        for (int next = index + 1; next < shownTo; next++)
            if (cells[next] is { } following) Place(following);
        if (lines[line] < Distance) Shift(Vertical ? new(0, way) : new(-way, 0));
    }

    void Place(ListCell cell)
    {
        UIRect rect = cell.Owner.Rect!;
        Vector2 corner = new(Padding.X, Padding.Y);
        corner[1 - Along] += cell.Index % inLine * (rect.Size[1 - Along] + Spacing[1 - Along]);
        corner[Along] = lines[cell.Index / inLine];
        rect.SetAnchors(new(0, 1), new(0, 1));
        rect.AnchoredPosition = new(corner.X + rect.Pivot.X * rect.Width, -corner.Y - (1 - rect.Pivot.Y) * rect.Height);
    }

    /// <summary>Takes back the cells of all items outside this range.</summary>
    void Trim(int from, int to)
    {
        for (int index = shownFrom; index < shownTo; index++)
            if (index < from || index >= to) Free(index);
        shownFrom = Math.Clamp(from, shownFrom, shownTo);
        shownTo = Math.Clamp(to, shownFrom, shownTo);
    }

    void Free(int index)
    {
        if (cells[index] is not { } cell) return;
        cells[index] = null;
        cell.Pattern.Return(cell);
    }

    void HideFreeCells()
    {
        foreach (CellPattern pattern in patterns) pattern.HideFree();
    }

    /// <summary>The nearest distance at which the view doesn't look past the end.</summary>
    float Within(float distance) => Math.Clamp(distance, 0, MathF.Max(0, Content!.Size[Along] - View.Size[Along]));
}
