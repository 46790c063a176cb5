using System.Numerics;
using Engine;
using Engine.Input;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Events;
using FrameWork;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>Steers with the keys and taps on the screen, as the game's device reports it, or does both with one of them.</summary>
sealed class Hands(Tools tools = Tools.Both)
{
    const int Finger = 1;

    /// <summary>Beyond this share of a direction its key is held.</summary>
    const float Lean = 0.35f;

    /// <summary>So many pixels the mouse pulls the stick.</summary>
    const float Pull = 100;

    Vector2? touch;

    /// <summary>Where the mouse holds the stick.</summary>
    Vector2? stick;

    /// <summary>Pushes the stick in a direction; zero lets it go.</summary>
    public void Steer(Vector2 direction)
    {
        if (tools == Tools.Mouse)
        {
            PullStick(direction);
            return;
        }
        Hold(Key.Right, direction.X > Lean);
        Hold(Key.Left, direction.X < -Lean);
        Hold(Key.Up, direction.Y > Lean);
        Hold(Key.Down, direction.Y < -Lean);
    }

    /// <summary>Presses a button, by its key if there is no mouse.</summary>
    public void Press(Button button)
    {
        if (tools != Tools.Keys) Press(PlaceOf(button));
        else if (KeyOf(button) is { } key) Strike(key);
    }

    /// <summary>Puts the finger down; the next <see cref="Lift"/> makes it a tap. Without a mouse, Enter does what a tutorial asks.</summary>
    public void Press(Vector2 place)
    {
        if (tools == Tools.Keys)
        {
            Strike(Key.Enter);
            return;
        }
        stick = null;
        Lift();
        touch = place;
        Device.PointerDown(Finger, place);
    }

    /// <summary>Puts the finger down and draws it to another place.</summary>
    public void Drag(Vector2 from, Vector2 to)
    {
        if (tools == Tools.Keys)
        {
            Steer(Vector2.Normalize(to - from));
            return;
        }
        Press(from);
        Move(to);
    }

    /// <summary>Draws the finger that is down on.</summary>
    public void Move(Vector2 to)
    {
        touch = to;
        Device.PointerMove(Finger, to);
    }

    /// <summary>Makes a tap of it. The stick is held until somebody steers no more.</summary>
    public void Lift()
    {
        if (stick != null || touch is not { } place) return;
        touch = null;
        Device.PointerUp(Finger, place);
        Device.PointerGone(Finger);
    }

    /// <summary>He can press it with what he has.</summary>
    public bool CanPress(Button button) => tools != Tools.Keys || KeyOf(button) != null;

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

    void PullStick(Vector2 direction)
    {
        if (direction == Vector2.Zero || UIManager.Instance.GetOpenPanel<UIBattlePanel>()?.GetGuideTarget(1) is not { } rest)
        {
            if (stick == null) return;
            stick = null;
            Lift();
            return;
        }
        if (stick == null)
        {
            Press(UIRoot.Instance.uiCamera.WorldToScreen(rest.Owner.Position));
            stick = touch;
        }
        Move(stick!.Value + direction * Pull);
    }

    /// <summary>What stands on the button; else Enter or Escape, where they press it.</summary>
    static Key? KeyOf(Button button)
    {
        List<Text> texts = [];
        button.Owner.GetAllBelow(texts);
        if (texts.Find(text => text.Name == "txtKey" && text.Owner.GetAbove<Button>() == button) is { } sign)
            return sign.Content switch
            {
                "Esc" => Key.Escape,
                [>= '1' and <= '6' and var digit] => Key.Digit1 + digit - '1',
                var name => Enum.Parse<Key>(name),
            };
        return button.Get<EnterKey>() is { hasPrice: false } ? Key.Enter : button.Get<EscapeKey>() != null ? Key.Escape : null;
    }

    static void Hold(Key key, bool isDown)
    {
        if (isDown == Device.IsHeld(key)) return;
        if (isDown) Device.KeyDown(key);
        else Device.KeyUp(key);
    }
}
