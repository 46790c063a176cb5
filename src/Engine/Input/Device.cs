using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Input;

/// <summary>
/// What the player does with his hands. The host (a window, a test, a program that plays) reports it through the methods;
/// the game reads it, one frame later at most.
/// </summary>
public static class Device
{
    static readonly Dictionary<int, Vector2> Places = [];
    static readonly List<PointerChange> AllChanges = [];
    static readonly HashSet<Key> Held = [];
    static readonly List<Key> NewKeys = [];
    static readonly List<Key> Repeated = [];
    static readonly List<Key> Taken = [];
    static readonly System.Text.StringBuilder Entered = new();

    /// <summary>What the pointers did since the last frame, in order: in a slow frame a tap and the way to the next can both fit.</summary>
    public static ReadOnlySpan<PointerChange> PointerChanges => CollectionsMarshal.AsSpan(AllChanges);

    /// <summary>Turns of the wheel since the last frame; up is positive.</summary>
    public static float Wheel { get; private set; }

    /// <summary>Text typed since the last frame, as the system's input method gives it.</summary>
    public static string Text { get; private set; } = "";

    /// <summary>Keys that went down since the last frame, in order.</summary>
    public static IReadOnlyList<Key> PressedKeys => NewKeys;

    /// <summary>Keys that went down since the last frame, with the repeats of held ones, for writing.</summary>
    public static IReadOnlyList<Key> TypedKeys => Repeated;

    /// <summary>Keys that went down since the last frame while somebody wrote: for the owner of the field.</summary>
    public static IReadOnlyList<Key> TakenKeys => Taken;

    public static bool IsHeld(Key key) => Held.Contains(key);
    public static bool WentDown(Key key) => NewKeys.Contains(key);

    // A pointer is a finger on the screen, or the mouse: number 0 is the mouse or the first finger.
    public static void PointerDown(int id, Vector2 position) => Change(id, PointerAction.Down, position);

    public static void PointerMove(int id, Vector2 position)
    {
        if (!Places.TryGetValue(id, out Vector2 before) || before != position) Change(id, PointerAction.Move, position);
    }

    public static void PointerUp(int id, Vector2 position) => Change(id, PointerAction.Up, position);

    /// <summary>The finger has left the screen, or the mouse the window.</summary>
    public static void PointerGone(int id)
    {
        if (Places.Remove(id, out Vector2 position)) AllChanges.Add(new(id, PointerAction.Gone, position));
    }

    /// <summary>All pointers are gone: what they do from now on is meant for another window.</summary>
    internal static void LetGo()
    {
        foreach (int id in Places.Keys.ToArray()) PointerGone(id);
    }

    public static void Turn(float wheel) => Wheel += wheel;

    public static void KeyDown(Key key)
    {
        if (Held.Add(key)) NewKeys.Add(key);
        Repeated.Add(key);
    }

    /// <summary>Keeps the keys pressed so far for the field in which somebody writes: nobody else hears of them.</summary>
    internal static void TakeKeys()
    {
        Taken.AddRange(NewKeys);
        NewKeys.Clear();
        Repeated.Clear();
    }

    public static void KeyUp(Key key) => Held.Remove(key);

    public static void Type(string text) => Entered.Append(text);

    /// <summary>The text typed until now belongs to this frame.</summary>
    internal static void BeginFrame()
    {
        if (Entered.Length == 0 && Text.Length == 0) return;
        Text = Entered.ToString();
        Entered.Clear();
    }

    /// <summary>What was new in this frame is old in the next.</summary>
    internal static void EndFrame()
    {
        AllChanges.Clear();
        Wheel = 0;
        TakeKeys();
        Taken.Clear();
    }

    internal static void Reset()
    {
        Places.Clear();
        AllChanges.Clear();
        Held.Clear();
        TakeKeys();
        Taken.Clear();
        Entered.Clear();
        Text = "";
        Wheel = 0;
    }

    static void Change(int id, PointerAction action, Vector2 position)
    {
        Places[id] = position;
        PointerChange change = new(id, action, position);
        if (action == PointerAction.Move && AllChanges.Count > 0 && AllChanges[^1] is { Action: PointerAction.Move } last && last.Id == id)
            AllChanges[^1] = change;
        else AllChanges.Add(change);
    }
}
