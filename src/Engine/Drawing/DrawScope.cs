using System.Numerics;

namespace Engine.Drawing;

/// <summary>What holds for everything drawn in a part of the tree.</summary>
public struct DrawScope()
{
    /// <summary>What the groups above leave of an object's own alpha.</summary>
    public float Alpha = 1;

    /// <summary>Left, bottom, right, top in the world: nothing shows outside.</summary>
    public Vector4 Clip = Area.Everything;

    /// <summary>The layer by which cameras choose. Objects on layer 0 take the one above.</summary>
    internal int Layer;

    /// <summary>The block that new renderers join; see <see cref="DrawOrder"/>.</summary>
    internal int Block;

    internal int NewOrder;
    internal Sorting NewSorting;

    internal enum Sorting : byte { Unchanged, InBlock, AtRoot }

    /// <summary>
    /// Draws all that follows as one block with an order number of its own: among its neighbours, or, at root, among the
    /// outermost blocks, whatever groups stand above.
    /// </summary>
    public void Sort(int order, bool atRoot)
    {
        NewOrder = order;
        NewSorting = atRoot ? Sorting.AtRoot : Sorting.InBlock;
    }

    /// <summary>Keeps only what lies in this rectangle too.</summary>
    public void ClipTo(Vector4 rectangle) => Clip = Area.Both(Clip, rectangle);
}
