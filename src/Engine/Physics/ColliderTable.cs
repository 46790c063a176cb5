using System.Numerics;
using System.Runtime.Intrinsics;

namespace Engine.Physics;

/// <summary>
/// The colliders at work, each with its bounds packed into one vector. A search compares them all, one instruction each. For the some
/// hundred colliders of a scene no tree is faster, and nothing has to be kept in order when half of them move every frame.
/// </summary>
static class ColliderTable
{
    /// <summary>
    /// Left, bottom, -right, -top. Two rectangles meet when each begins before the other ends; with these signs that is a single comparison.
    /// </summary>
    static Vector128<float>[] bounds = new Vector128<float>[256];
    static Collider[] colliders = new Collider[256];
    static int count;
    static readonly List<Collider> Noted = [];

    public static ReadOnlySpan<Collider> All => new(colliders, 0, count);

    public static void Add(Collider collider)
    {
        if (count == colliders.Length)
        {
            Array.Resize(ref bounds, count * 2);
            Array.Resize(ref colliders, count * 2);
        }
        collider.Slot = count;
        colliders[count++] = collider;
        Note(collider);
    }

    /// <summary>The last one takes the free place.</summary>
    public static void Remove(Collider collider)
    {
        if (collider.Slot < 0) return;
        bounds[collider.Slot] = bounds[--count];
        colliders[collider.Slot] = colliders[count];
        colliders[count].Slot = collider.Slot;
        colliders[count] = null!;
        collider.Slot = -1;
    }

    /// <summary>The collider has another place or shape: its bounds are taken anew before the next search.</summary>
    public static void Note(Collider collider)
    {
        if (collider.IsNoted) return;
        collider.IsNoted = true;
        Noted.Add(collider);
    }

    public static Search Find(Bounds within)
    {
        foreach (Collider collider in Noted)
        {
            collider.IsNoted = false;
            if (collider.Slot >= 0) bounds[collider.Slot] = Pack(collider.Outline.Bounds.Min, collider.Outline.Bounds.Max);
        }
        Noted.Clear();
        return new(Pack(within.Max, within.Min));
    }

    public static void Reset()
    {
        Noted.Clear();
        Array.Clear(colliders, 0, count);
        count = 0;
    }

    static Vector128<float> Pack(Vector2 first, Vector2 second) => Vector128.Create(first.X, first.Y, -second.X, -second.Y);

    /// <summary>Walks the colliders whose bounds meet those asked for. None may come or go meanwhile.</summary>
    public ref struct Search(Vector128<float> limits)
    {
        int next;

        public readonly Collider Current => colliders[next - 1];

        public readonly Search GetEnumerator() => this;

        public bool MoveNext()
        {
            ReadOnlySpan<Vector128<float>> all = new(bounds, 0, count);
            for (int i = next; i < all.Length; i++)
            {
                if (!Vector128.LessThanOrEqualAll(all[i], limits)) continue;
                next = i + 1;
                return true;
            }
            return false;
        }
    }
}
