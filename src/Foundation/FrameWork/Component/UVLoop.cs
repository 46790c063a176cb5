using Engine.UI;

namespace FrameWork;

/// <summary>Lets a picture run sideways without end.</summary>
public sealed class UVLoop : Component
{
    public RawImage? image;

    /// <summary>Where the part of the picture that shows begins, in widths of the picture.</summary>
    public float ox;

    /// <summary>The width of that part; after so much way the run begins anew.</summary>
    public float tx = 1;

    /// <summary>Widths a second.</summary>
    public float speed;

    protected override void OnFrame()
    {
        if (image == null) return;
        ox = (ox + Time.Delta * speed) % tx;
        image.UVRect = new(ox, 0, tx, 1);
    }
}
