/*
 * Moves components through their hooks and keeps the queues and callback lists that the frame loop
 * works through. Activation creates and enables a subtree, and enabling puts a component into the
 * lists of the callbacks it overrides and, until it has started, into the start queue. The loop
 * then calls RunStarts before the frame callbacks, and Sweep near the end of the frame carries out
 * what Doom has queued. Hooks may call back in here at any point, so flags are set before most
 * hooks run and lists are walked in ways that bear changes.
 */
namespace Engine;

/// <summary>The life cycle: created, enabled, started, disabled, destroyed, always in this order and each hook guarded.</summary>
static class Life
{
    static List<Component> ToStart = [];
    static List<Component> Starting = [];
    static readonly List<EngineObject> Doomed = [];
    /// <summary>
    /// Empty lists for reuse. A hook can activate or deactivate another subtree while an outer call
    /// still walks its list, so each call takes its own and returns it cleared.
    /// </summary>
    static readonly Stack<List<Component>> SpareLists = new();

    /// <summary>
    /// The lambda picks the field where this list notes a component's index plus one: index 3 is
    /// stored as 4, and Remove finds it without a search.
    /// </summary>
    static readonly CallbackList PhysicsSteps = new(static c => ref c.Slots.PhysicsStep, Hook.PhysicsStep);
    static readonly CallbackList Frames = new(static c => ref c.Slots.Frame, Hook.Frame);
    static readonly CallbackList Animates = new(static c => ref c.Slots.Animate, Hook.Animate);
    static readonly CallbackList LateFrames = new(static c => ref c.Slots.LateFrame, Hook.LateFrame);

    public static void RunPhysicsSteps() => PhysicsSteps.Run();
    public static void RunFrames() => Frames.Run();
    public static void RunAnimates() => Animates.Run();
    public static void RunLateFrames() => LateFrames.Run();

    /// <summary>A new or newly active subtree: first every created hook in tree order, then every enabled hook.</summary>
    public static void Activate(SceneObject root)
    {
        List<Component> components = SpareLists.Count > 0 ? SpareLists.Pop() : [];
        CollectActive(root, components);
        Activate(components);
    }

    /// <summary>All objects of a new scene together: first every created hook, then every enabled hook.</summary>
    public static void Activate(List<SceneObject> roots)
    {
        List<Component> components = SpareLists.Count > 0 ? SpareLists.Pop() : [];
        foreach (SceneObject root in roots) CollectActive(root, components);
        Activate(components);
    }

    static void Activate(List<Component> components)
    {
        foreach (Component component in components) Create(component);
        // Asks again whether the owner is active, because a created hook may have switched it off
        // since the components were collected.
        foreach (Component component in components)
            if (component.Owner.IsActive) Enable(component);
        components.Clear();
        SpareLists.Push(components);
    }

    public static void Deactivate(SceneObject root)
    {
        List<Component> components = SpareLists.Count > 0 ? SpareLists.Pop() : [];
        CollectAtWork(root, components);
        foreach (Component component in components) Disable(component);
        components.Clear();
        SpareLists.Push(components);
    }

    public static void Create(Component component)
    {
        if (component.IsCreated || component.IsDestroyed) return;
        component.IsCreated = true;
        component.Call(Hook.Created);
    }

    /// <summary>
    /// The lists are filled before the enabled hook runs, so a hook that sets Enabled to false is
    /// taken out of them again by Disable.
    /// </summary>
    public static void Enable(Component component)
    {
        if (component.IsAtWork || !component.Enabled || component.IsDestroyed || !component.IsCreated) return;
        component.IsAtWork = true;
        ComponentKind kind = component.Kind;
        if (kind.HasPhysicsStep) PhysicsSteps.Add(component);
        if (kind.HasFrame) Frames.Add(component);
        if (kind.HasAnimate) Animates.Add(component);
        if (kind.HasLateFrame) LateFrames.Add(component);
        if (!component.IsStarted) ToStart.Add(component);
        component.Call(Hook.Enabled);
    }

    /// <summary>
    /// The start queue is left alone: Start passes over a component that isn't at work, and a later
    /// Enable queues it again.
    /// </summary>
    public static void Disable(Component component)
    {
        if (!component.IsAtWork) return;
        component.IsAtWork = false;
        PhysicsSteps.Remove(component);
        Frames.Remove(component);
        Animates.Remove(component);
        LateFrames.Remove(component);
        Routines.StopAll(component);
        component.Call(Hook.Disabled);
    }

    /// <summary>Runs the start hooks that are due, by start order and then by age, and those of whatever they make.</summary>
    public static void RunStarts()
    {
        // Swapping the lists lets start hooks enable more components without changing the list
        // being walked. Those run in the next pass, so a component of order -1 enabled by a start
        // hook still comes after the whole current batch.
        while (ToStart.Count > 0)
        {
            (ToStart, Starting) = (Starting, ToStart);
            SortByStartOrder(Starting);
            foreach (Component component in Starting) Start(component);
            Starting.Clear();
        }
    }

    /// <summary>Lets a thing go at the end of this frame.</summary>
    public static void Doom(EngineObject thing)
    {
        // A scene object may be queued twice, as DestroyNow ignores the second time. A doomed
        // component keeps working until Sweep, but Get no longer finds it.
        if (thing.IsDestroyed) return;
        if (thing is Component component)
        {
            if (component.IsDoomed) return;
            component.IsDoomed = true;
        }
        Doomed.Add(thing);
    }

    /// <summary>The end of the frame: what was destroyed in it goes now.</summary>
    public static void Sweep()
    {
        // Count is read anew each time round, so what a disabled or destroyed hook dooms goes in
        // this same sweep.
        for (int i = 0; i < Doomed.Count; i++)
        {
            if (Doomed[i] is SceneObject thing) DestroyNow(thing);
            else DestroyNow((Component)Doomed[i]);
        }
        Doomed.Clear();
        // Closing holes shifts items and rewrites slots, so it must not happen while a list is
        // being run.
        PhysicsSteps.CloseHoles();
        Frames.CloseHoles();
        Animates.CloseHoles();
        LateFrames.CloseHoles();
    }

    public static void DestroyNow(SceneObject thing)
    {
        if (thing.IsDestroyed) return;
        // The whole tree is disabled before Bury begins, so no destroyed hook runs while a
        // collected component still awaits its disabled hook.
        thing.Detach();
        Deactivate(thing);
        Bury(thing);
    }

    public static void Reset()
    {
        ToStart.Clear();
        Starting.Clear();
        Doomed.Clear();
        PhysicsSteps.Clear();
        Frames.Clear();
        Animates.Clear();
        LateFrames.Clear();
    }

    /// <summary>Insertion sort: stable, and nearly everything has the same order.</summary>
    static void SortByStartOrder(List<Component> components)
    {
        for (int i = 1; i < components.Count; i++)
        {
            Component component = components[i];
            int to = i;
            // Only a strictly greater order moves up, so equals keep their sequence: 0, 5, 0, -1
            // becomes -1, 0, 0, 5.
            for (; to > 0 && components[to - 1].Kind.StartOrder > component.Kind.StartOrder; to--) components[to] = components[to - 1];
            components[to] = component;
        }
    }

    static void Start(Component component)
    {
        // A component disabled and enabled again before its start is queued twice; the flag makes
        // the second entry do nothing.
        if (component.IsStarted || !component.IsAtWork) return;
        component.IsStarted = true;
        component.Call(Hook.Started);
    }

    static void DestroyNow(Component component)
    {
        if (component.IsDestroyed) return;
        Disable(component);
        component.Owner.Forget(component);
        Bury(component);
    }

    static void Bury(SceneObject thing)
    {
        for (int i = 0; i < thing.Components.Count; i++) Bury(thing.Components[i]);
        for (int i = 0; i < thing.Children.Count; i++) Bury(thing.Children[i]);
        thing.IsDestroyed = true;
        thing.IsActive = false;
    }

    static void Bury(Component component)
    {
        if (component.IsDestroyed) return;
        // A component whose object was never active had no created hook, so it gets no destroyed
        // hook either. The hook still sees IsDestroyed as false.
        if (component.IsCreated) component.Call(Hook.Destroyed);
        component.IsDestroyed = true;
    }

    static void CollectActive(SceneObject thing, List<Component> into)
    {
        // An inactive object hides its whole branch, whatever its children say.
        if (!thing.IsActive) return;
        for (int i = 0; i < thing.Components.Count; i++) into.Add(thing.Components[i]);
        for (int i = 0; i < thing.Children.Count; i++) CollectActive(thing.Children[i], into);
    }

    static void CollectAtWork(SceneObject thing, List<Component> into)
    {
        // Goes by IsAtWork and not by the object's active flag, so it finds what must be disabled
        // even if that flag has already been cleared.
        for (int i = 0; i < thing.Components.Count; i++)
            if (thing.Components[i].IsAtWork) into.Add(thing.Components[i]);
        for (int i = 0; i < thing.Children.Count; i++) CollectAtWork(thing.Children[i], into);
    }
}
