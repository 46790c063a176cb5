using Engine.UI;

namespace FrameWork;

/// <summary>Lets a picture run sideways without end.</summary>
public sealed class UVLoop : Component
{
    public RawImage? image;
    public float ox;
    public float tx = 1;
    public float speed;

    protected override void OnFrame()
    {
        if (image == null) return;
        ox = (ox + Time.Delta * speed) % tx;
        image.UVRect = new(ox, 0, tx, 1);
    }
}
