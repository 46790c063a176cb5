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

/// <summary>Stays on another object.</summary>
public sealed class PositionFollower : Component
{
    public SceneObject? follow;

    protected override void OnFrame()
    {
        if (follow.Exists()) Owner.Position = follow.Position;
    }
}

/// <summary>Turns clockwise, in degrees a second.</summary>
public sealed class SelfRotate : Component
{
    public float speed;

    protected override void OnFrame() => Owner.LocalAngle -= speed * Time.Delta;
}
