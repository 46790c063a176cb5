/*
 * Lays children out in a row or a column with the same code, where along and across pick the X or
 * Y of each vector. LayoutGroup calls Lay either to measure, which moves nothing, or to place. Lay
 * first adds up the lengths from SizeOf, turns spare or lacking room into an equal share, and then
 * goes through the children again to size and place them.
 */
using System.Numerics;
using Engine.Templates;

namespace Engine.UI.Layouts;

/// <summary>Places the children in a line.</summary>
public abstract class LineLayout : LayoutGroup
{
    readonly int along, across;
    float spacing;
    ChildSize childWidth, childHeight;

    /// <param name="along">The line's direction: 0 to the right, 1 down.</param>
    private protected LineLayout(int along)
    {
        this.along = along;
        across = 1 - along;
    }

    /// <summary>The room between two children.</summary>
    [Field] public float Spacing { get => spacing; set => Change(ref spacing, value); }

    [Field] public ChildSize ChildWidth { get => childWidth; set => Change(ref childWidth, value); }
    [Field] public ChildSize ChildHeight { get => childHeight; set => Change(ref childHeight, value); }

    protected override Vector2 Lay(List<UIRect> children, Vector2 room, bool place)
    {
        if (children.Count == 0) return Vector2.Zero;
        float length = spacing * (children.Count - 1);
        foreach (UIRect child in children) length += SizeOf(child, room.X)[along];

        float share = 0;
        // Two children of 100 and 60 with spacing 10 need 170: a room of 200 gives each 15 more,
        // one of 150 takes 10 from each. Endless room, as when measuring without a limit, leaves
        // nothing to share.
        if ((along == 0 ? childWidth : childHeight) == ChildSize.Fill && float.IsFinite(room[along])) share = (room[along] - length) / children.Count;
        // Measured, the children give way where room lacks, but ask for none to spare.
        if (!place) share = MathF.Min(0, share);
        length += share * children.Count;

        Vector2 corner = Vector2.Zero, used = Vector2.Zero;
        // Without Fill the spare room can be negative; with a Lean of 0.5 the line then sticks out
        // equally at both ends.
        if (place) corner[along] = (room[along] - length) * Lean[along];
        foreach (UIRect child in children)
        {
            Vector2 size = SizeOf(child, room.X);
            size[along] = MathF.Max(0, size[along] + share);
            // A text of another width has another number of lines.
            if (along == 0 && share != 0 && childHeight != ChildSize.Own) size.Y = LayoutElement.WantedSize(child, size.X).Y;
            if (place)
            {
                if ((along == 0 ? childHeight : childWidth) == ChildSize.Fill) size[across] = room[across];
                corner[across] = (room[across] - size[across]) * Lean[across];
                Place(child, corner, size);
                corner[along] += size[along] + spacing;
            }
            used[across] = MathF.Max(used[across], size[across]);
        }
        used[along] = length;
        return used;
    }

    Vector2 SizeOf(UIRect child, float maxWidth)
    {
        Vector2 own = child.Size;
        if (childWidth == ChildSize.Own && childHeight == ChildSize.Own) return own;
        // A child that keeps its width is measured at that width, so the height suits its line
        // breaks. Others are measured against the whole room, not against what their neighbours
        // leave.
        Vector2 wanted = LayoutElement.WantedSize(child, childWidth == ChildSize.Own ? own.X : maxWidth);
        return new(childWidth == ChildSize.Own ? own.X : wanted.X, childHeight == ChildSize.Own ? own.Y : wanted.Y);
    }
}
