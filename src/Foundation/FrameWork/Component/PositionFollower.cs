namespace FrameWork;

/// <summary>Stays on another object.</summary>
public sealed class PositionFollower : Component
{
    public SceneObject? follow;

    protected override void OnFrame()
    {
        if (follow.Exists()) Owner.Position = follow.Position;
    }
}
