using System.Numerics;
using Engine.Drawing;
using Engine.Templates;

namespace Engine.Skeletons;

/// <summary>
/// Shows a sprite instead of the picture in a slot of the skeleton that it stands on, whenever that slot shows one: a weapon between two
/// hands. Where there is no skeleton, it stands for itself.
/// </summary>
public sealed class SlotPicture : Renderer, IPicture
{
    SkeletonRenderer? skeleton;

    /// <summary>The picture, whose pivot lies on the slot's bone.</summary>
    [Field] public Sprite? Sprite { get; set; }

    [Field] public string Slot { get; set; } = "";

    protected override void OnEnabled()
    {
        skeleton = Owner.GetAbove<SkeletonFollower>()?.Followed ?? Owner.GetAbove<SkeletonRenderer>();
        skeleton?.Covers.Add(this);
    }

    protected override void OnDisabled()
    {
        skeleton?.Covers.Remove(this);
        skeleton = null;
    }

    protected internal override void Draw(DrawList list, float alpha)
    {
        if (skeleton == null) Draw(list, Owner.ToWorld, Tint(alpha));
    }

    internal void Draw(DrawList list, in Matrix3x2 toWorld, uint color)
    {
        if (Sprite == null) return;
        Vector2 size = Sprite.Size / Sprite.PixelsPerUnit, min = -Sprite.Pivot * size;
        list.Stretch(Sprite, toWorld, min, min + size, color);
    }
}
