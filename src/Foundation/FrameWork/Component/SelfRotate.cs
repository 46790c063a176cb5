namespace FrameWork;

/// <summary>Turns clockwise, in degrees a second.</summary>
public sealed class SelfRotate : Component
{
    public float speed;

    protected override void OnFrame() => Owner.LocalAngle -= speed * Time.Delta;
}
