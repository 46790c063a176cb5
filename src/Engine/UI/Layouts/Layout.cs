namespace Engine.UI.Layouts;

/// <summary>
/// A component that places or sizes rectangles. It works only when something has changed: once, before the frame is drawn, or
/// at once by <see cref="Now"/>.
/// </summary>
public abstract class Layout : Component
{
    const int TooOften = 100_000;

    /// <summary>The outermost first: they give the inner ones their sizes.</summary>
    static readonly PriorityQueue<Layout, int> Waiting = new();
    static bool isRunning;

    bool isWaiting;

    public UIRect Rect => Owner.Rect ?? throw new InvalidOperationException($"{this} needs a rectangle.");

    /// <summary>True while this layout itself moves things.</summary>
    protected bool IsWorking { get; private set; }

    /// <summary>Lays out whatever has changed, in all canvases. Sizes and positions are right after it.</summary>
    public static void Now()
    {
        if (isRunning || Waiting.Count == 0) return;
        isRunning = true;
        for (int turns = 0; Waiting.TryDequeue(out Layout? layout, out _); turns++)
        {
            if (turns == TooOften)
            {
                Log.Error($"{layout} finds no rest: what it changes makes it work again.");
                Reset();
                break;
            }
            layout.Run();
        }
        isRunning = false;
    }

    /// <summary>Something has changed that this layout depends on.</summary>
    public void Invalidate()
    {
        if (isWaiting || IsWorking || !IsAtWork) return;
        isWaiting = true;
        int depth = 0;
        for (SceneObject? above = Owner.Parent; above != null; above = above.Parent) depth++;
        Waiting.Enqueue(this, depth);
    }

    protected abstract void Arrange();

    protected override void OnEnabled()
    {
        Rect.Resized += Invalidate;
        Invalidate();
    }

    protected override void OnDisabled() => Rect.Resized -= Invalidate;

    internal static void Reset()
    {
        while (Waiting.TryDequeue(out Layout? layout, out _)) layout.isWaiting = false;
    }

    void Run()
    {
        isWaiting = false;
        if (!IsAtWork) return;
        IsWorking = true;
        try { Arrange(); }
        catch (Exception exception) { Log.Exception(exception, this); }
        IsWorking = false;
    }
}
