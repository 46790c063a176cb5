namespace Engine;

/// <summary>Where a component stands in the four callback lists; 0 = not in it.</summary>
struct CallbackSlots
{
    public int PhysicsStep, Frame, Animate, LateFrame;
}

/// <summary>
/// The components that want one callback, in the order in which they began to work. Removing leaves a hole that is closed
/// between frames, so that a list can change while it is walked.
/// </summary>
sealed class CallbackList(CallbackList.SlotOf slotOf, Hook hook)
{
    public delegate ref int SlotOf(Component component);

    Component?[] items = new Component?[64];
    int count;
    int holes;

    public void Add(Component component)
    {
        if (count == items.Length) Array.Resize(ref items, count * 2);
        items[count++] = component;
        slotOf(component) = count;
    }

    public void Remove(Component component)
    {
        ref int slot = ref slotOf(component);
        if (slot == 0) return;
        items[slot - 1] = null;
        slot = 0;
        holes++;
    }

    /// <summary>Calls every component that has had its start hook. What joins meanwhile waits for the next run.</summary>
    public void Run()
    {
        int end = count;
        for (int i = 0; i < end; i++)
        {
            if (items[i] is { IsStarted: true } component) component.Call(hook);
        }
    }

    public void Clear()
    {
        Array.Clear(items, 0, count);
        count = holes = 0;
    }

    public void CloseHoles()
    {
        if (holes == 0) return;
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            if (items[i] is not { } component) continue;
            items[kept++] = component;
            slotOf(component) = kept;
        }
        Array.Clear(items, kept, count - kept);
        count = kept;
        holes = 0;
    }
}
