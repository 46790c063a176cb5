using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Drawing;

/// <summary>
/// The one order in which things are drawn, and in which touches look for what lies on top. Objects come in tree order; order
/// numbers come first; blocks (see <see cref="DrawScope.Sort"/>) stay together.
/// </summary>
public static class DrawOrder
{
    const int Root = 0;

    static readonly List<Block> Blocks = [new()];
    static DrawnItem[] found = new DrawnItem[256];
    static DrawnItem[] sorted = new DrawnItem[256];
    static int blockCount, foundCount, sortedCount, lastCount;

    /// <summary>Walks all scenes and gives what is visible now, back to front. The span holds until the next walk.</summary>
    public static ReadOnlySpan<DrawnItem> Walk()
    {
        blockCount = 1;
        Blocks[Root].Clear();
        lastCount = foundCount;
        foundCount = sortedCount = 0;
        DrawScope scope = new();
        foreach (Scene scene in Scenes.Loaded)
            foreach (SceneObject root in scene.Roots) Visit(root, scope);
        if (sorted.Length < foundCount) sorted = new DrawnItem[found.Length];
        Flatten(Blocks[Root]);
        Forget();
        return sorted.AsSpan(0, sortedCount);
    }

    /// <summary>What is gone since the last walk isn't held any longer.</summary>
    static void Forget()
    {
        if (foundCount >= lastCount) return;
        Array.Clear(found, foundCount, lastCount - foundCount);
        Array.Clear(sorted, foundCount, lastCount - foundCount);
    }

    static void Visit(SceneObject thing, in DrawScope above)
    {
        if (!thing.IsActive) return;
        if (thing.Layer == 0 && thing.FirstDrawScope == null)
        {
            Add(thing, above);
            return;
        }
        DrawScope scope = above;
        if (thing.Layer != 0) scope.Layer = thing.Layer;
        for (Component? component = thing.FirstDrawScope; component != null; component = component.NextDrawn)
        {
            if (!component.IsAtWork) continue;
            ((IDrawScope)component).Enter(ref scope);
            if (scope.NewSorting != DrawScope.Sorting.Unchanged) OpenBlock(ref scope);
        }
        Add(thing, scope);
    }

    static void Add(SceneObject thing, in DrawScope scope)
    {
        for (Component? component = thing.FirstRenderer; component != null; component = component.NextDrawn)
        {
            if (!component.IsAtWork) continue;
            if (foundCount == found.Length) Array.Resize(ref found, foundCount * 2);
            Renderer renderer = Unsafe.As<Renderer>(component);
            Blocks[scope.Block].Add(renderer.Order, foundCount);
            found[foundCount++] = new(renderer, scope.Layer, scope.Alpha, scope.Clip);
        }
        foreach (SceneObject child in CollectionsMarshal.AsSpan((List<SceneObject>)thing.Children)) Visit(child, scope);
    }

    static void OpenBlock(ref DrawScope scope)
    {
        int above = scope.NewSorting == DrawScope.Sorting.AtRoot ? Root : scope.Block;
        if (blockCount == Blocks.Count) Blocks.Add(new());
        Blocks[blockCount].Clear();
        Blocks[above].Add(scope.NewOrder, ~blockCount);
        scope.Block = blockCount++;
        scope.NewSorting = DrawScope.Sorting.Unchanged;
    }

    static void Flatten(Block block)
    {
        foreach (Block.Entry entry in block.Sort())
        {
            if (entry.Item >= 0) sorted[sortedCount++] = found[entry.Item];
            else Flatten(Blocks[~entry.Item]);
        }
    }

    /// <summary>Renderers and blocks that are sorted among each other.</summary>
    sealed class Block
    {
        Entry[] entries = new Entry[8];
        int count;
        bool isSorted;

        public void Clear()
        {
            count = 0;
            isSorted = true;
        }

        public void Add(int order, int item)
        {
            if (count == entries.Length) Array.Resize(ref entries, count * 2);
            isSorted &= count == 0 || entries[count - 1].Order <= order;
            entries[count] = new(order, count, item);
            count++;
        }

        public ReadOnlySpan<Entry> Sort()
        {
            Span<Entry> all = entries.AsSpan(0, count);
            if (!isSorted) all.Sort();
            isSorted = true;
            return all;
        }

        /// <param name="Order">Lower numbers are drawn first,</param>
        /// <param name="Age">then what came first in the tree.</param>
        /// <param name="Item">A found item, or the complement of a block's number.</param>
        public readonly record struct Entry(int Order, int Age, int Item) : IComparable<Entry>
        {
            public int CompareTo(Entry other) => Order != other.Order ? Order.CompareTo(other.Order) : Age.CompareTo(other.Age);
        }
    }
}
