using Engine.Drawing;
using Engine.Tweens;
using Engine.UI;

namespace FrameWork;

/// <summary>
/// What is still to be seen of a panel that closes: its window shrinks, and all of it fades. The panel itself is gone at once, so that nobody
/// touches it any more or waits for this.
/// </summary>
static class ClosingPicture
{
    const float Seconds = 0.12f;

    /// <summary>The size to which a window shrinks: what it grew from when it opened.</summary>
    const float Shrunk = 0.9f;

    /// <summary>The part of a template that shrinks.</summary>
    const string Window = "window";

    /// <summary>To be called while the panel still shows all it has.</summary>
    public static void Leave(SceneObject panel)
    {
        SceneObject whole = new("closing", panel.Parent);
        Canvas canvas = whole.Add<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingOrder = panel.Get<Canvas>()!.SortingOrder;
        whole.Add<Bleed>();
        SceneObject? window = panel.Find(Window);
        whole.Add<Snapshot>().Take(panel, window);
        if (window != null)
        {
            SceneObject shrinking = new(Window, whole) { Position = window.Position };
            shrinking.Add<Snapshot>().Take(window);
            Tween.Scale(shrinking, Shrunk, Seconds);
        }
        Tween.Fade(whole.Add<CanvasGroup>(), 0, Seconds).OnComplete(whole.Destroy);
    }
}
