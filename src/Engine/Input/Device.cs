using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Input;

/// <summary>
/// What the player does with his hands. The host (a window, a test, a program that plays) reports it through the methods;
/// the game reads it, one frame later at most.
/// </summary>
public static class Device
{
    static readonly List<Pointer> AllPointers = [];
    static readonly List<PointerChange> AllChanges = [];
    static readonly HashSet<Key> Held = [];
    static readonly List<Key> NewKeys = [];
    static readonly System.Text.StringBuilder Entered = new();

    public static IReadOnlyList<Pointer> Pointers => AllPointers;

    /// <summary>What the pointers did since the last frame, in order: in a slow frame a tap and the way to the next can both fit.</summary>
    public static ReadOnlySpan<PointerChange> PointerChanges => CollectionsMarshal.AsSpan(AllChanges);

    /// <summary>Turns of the wheel since the last frame; up is positive.</summary>
    public static float Wheel { get; private set; }

    /// <summary>Text typed since the last frame, as the system's input method gives it.</summary>
    public static string Text { get; private set; } = "";

    /// <summary>Keys that went down since the last frame, repeats of held keys included, in order.</summary>
    public static IReadOnlyList<Key> PressedKeys => NewKeys;

    public static bool IsHeld(Key key) => Held.Contains(key);
    public static bool WentDown(Key key) => NewKeys.Contains(key);

    public static void PointerDown(int id, Vector2 position)
    {
        Pointer pointer = Change(id, PointerAction.Down, position);
        pointer.IsDown = pointer.WentDown = true;
    }

    public static void PointerMove(int id, Vector2 position) => Change(id, PointerAction.Move, position);

    public static void PointerUp(int id, Vector2 position)
    {
        Pointer pointer = Change(id, PointerAction.Up, position);
        pointer.WentUp |= pointer.IsDown;
        pointer.IsDown = false;
    }

    /// <summary>The finger has left the screen, or the mouse the window.</summary>
    public static void PointerGone(int id)
    {
        if (Find(id) is not { } pointer) return;
        AllChanges.Add(new(id, PointerAction.Gone, pointer.Position));
        pointer.WentUp |= pointer.IsDown;
        pointer.IsDown = false;
        pointer.IsGone = true;
    }

    public static void Turn(float wheel) => Wheel += wheel;

    public static void KeyDown(Key key)
    {
        Held.Add(key);
        NewKeys.Add(key);
    }

    public static void KeyUp(Key key) => Held.Remove(key);

    public static void Type(string text) => Entered.Append(text);

    /// <summary>Text typed from now on belongs to this frame.</summary>
    internal static void BeginFrame()
    {
        if (Entered.Length == 0 && Text.Length == 0) return;
        Text = Entered.ToString();
        Entered.Clear();
    }

    /// <summary>What was new in this frame is old in the next.</summary>
    internal static void EndFrame()
    {
        foreach (Pointer pointer in AllPointers) pointer.WentDown = pointer.WentUp = false;
        if (AllChanges.Count > 0) AllPointers.RemoveAll(static pointer => pointer.IsGone);
        AllChanges.Clear();
        Wheel = 0;
        NewKeys.Clear();
    }

    internal static void Reset()
    {
        AllPointers.Clear();
        AllChanges.Clear();
        Held.Clear();
        NewKeys.Clear();
        Entered.Clear();
        Text = "";
        Wheel = 0;
    }

    static Pointer? Find(int id)
    {
        foreach (Pointer pointer in AllPointers)
            if (pointer.Id == id) return pointer;
        return null;
    }

    static Pointer Change(int id, PointerAction action, Vector2 position)
    {
        Pointer? pointer = Find(id);
        if (pointer == null) AllPointers.Add(pointer = new(id));
        else if (action == PointerAction.Move && pointer.Position == position) return pointer;
        pointer.Position = position;
        pointer.IsGone = false;
        PointerChange change = new(id, action, position);
        if (action == PointerAction.Move && AllChanges.Count > 0 && AllChanges[^1] is { Action: PointerAction.Move } last && last.Id == id) AllChanges[^1] = change;
        else AllChanges.Add(change);
        return pointer;
    }
}
