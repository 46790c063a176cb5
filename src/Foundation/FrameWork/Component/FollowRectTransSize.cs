using Engine.UI;

namespace FrameWork;

/// <summary>Takes the size of another rectangle whenever it is switched on.</summary>
public sealed class FollowRectTransSize : Component
{
    public UIRect? transFollow;
    public bool followWidth = true;
    public bool followHeight = true;

    protected override void OnEnabled()
    {
        if (transFollow == null || Owner.Rect is not { } rect) return;
        rect.SizeDelta = new(followWidth ? transFollow.Width : rect.Width, followHeight ? transFollow.Height : rect.Height);
    }
}
