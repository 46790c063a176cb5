using System.Numerics;
using Engine;
using Engine.Input;
using Engine.UI.Controls;
using Engine.UI.Events;
using FrameWork;

namespace Playthrough;

/// <summary>Steers with the keys and taps on the screen, as the game's device reports it.</summary>
sealed class Hands
{
    const int Finger = 1;

    /// <summary>Beyond this share of a direction its key is held.</summary>
    const float Lean = 0.35f;

    Vector2? touch;

    /// <summary>Pushes the stick in a direction; zero lets it go.</summary>
    public void Steer(Vector2 direction)
    {
        Hold(Key.Right, direction.X > Lean);
        Hold(Key.Left, direction.X < -Lean);
        Hold(Key.Up, direction.Y > Lean);
        Hold(Key.Down, direction.Y < -Lean);
    }

    /// <summary>Puts the finger down; the next <see cref="Lift"/> makes it a tap.</summary>
    public void Press(Vector2 place)
    {
        Lift();
        touch = place;
        Device.PointerDown(Finger, place);
    }

    /// <summary>Puts the finger down and draws it to another place.</summary>
    public void Drag(Vector2 from, Vector2 to)
    {
        Press(from);
        Move(to);
    }

    /// <summary>Draws the finger that is down on.</summary>
    public void Move(Vector2 to)
    {
        touch = to;
        Device.PointerMove(Finger, to);
    }

    public void Lift()
    {
        if (touch is not { } place) return;
        touch = null;
        Device.PointerUp(Finger, place);
        Device.PointerGone(Finger);
    }

    /// <summary>All buttons that show, also those that can't be used. Nobody keeps them: each would hold its whole screen in memory.</summary>
    public static List<Button> FindButtons()
    {
        List<Button> buttons = [];
        if (UIRoot.Instance.Exists()) UIRoot.Instance.Owner.GetAllBelow(buttons);
        return buttons;
    }

    /// <summary>The middle of a button on the screen.</summary>
    public static Vector2 PlaceOf(Button button) =>
        UIRoot.Instance.uiCamera.WorldToScreen(button.Owner.FromLocal((button.Rect.Min + button.Rect.Max) / 2));

    /// <summary>Nothing lies over the button's middle.</summary>
    public static bool IsInReach(Button button) => HitTest.Find(PlaceOf(button)) is { } hit && (hit.Owner == button.Owner || hit.Owner.IsBelow(button.Owner));

    public static void Strike(Key key)
    {
        Device.KeyDown(key);
        Device.KeyUp(key);
    }

    static void Hold(Key key, bool isDown)
    {
        if (isDown == Device.IsHeld(key)) return;
        if (isDown) Device.KeyDown(key);
        else Device.KeyUp(key);
    }
}
