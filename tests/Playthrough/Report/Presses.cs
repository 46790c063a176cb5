using System.Numerics;
using Engine;
using Engine.Input;
using Engine.UI.Controls;
using Engine.UI.Events;
using FrameWork;
using GamePlay.Panel;

namespace Playthrough;

/// <summary>
/// Sees what the player's hands do before the game does, and knows which buttons he can have meant: those that were in sight and free,
/// and didn't slip under the second half of a double tap.
/// </summary>
sealed class Presses
{
    /// <summary>Two taps so close to each other, in pixels, are one double tap.</summary>
    const float SamePlace = 20;

    readonly Dictionary<int, Button> touched = [];
    bool isMeant, wasMeant;
    (int Button, Vector2 Place, double At) last = (0, default, double.NegativeInfinity);
    string told = "";

    /// <summary>He has just pressed something that he saw, or holds it. An advert that is over at once takes a frame.</summary>
    public bool AreMeant => isMeant || wasMeant || touched.Values.Any(static button => button is MButton { allowLongPress: true });

    /// <summary>Before each frame.</summary>
    public void Look()
    {
        wasMeant = isMeant;
        isMeant = false;
        foreach (PointerChange change in Device.PointerChanges)
        {
            if (change.Action == PointerAction.Move) continue;
            Button? button = FindButton(change.Position);
            if (change.Action == PointerAction.Down && button != null) touched[change.Id] = button;
            else if (touched.Remove(change.Id, out Button? pressed) && change.Action == PointerAction.Up && button == pressed) Tap(pressed, change.Position);
        }
        foreach (Key key in Device.PressedKeys) Strike(key);
    }

    public override string ToString() => $"At {Time.Elapsed:0.00}, after{told}";

    void Tap(Button button, Vector2 place)
    {
        bool isNew = Time.Elapsed < last.At + PointerEvents.DoubleTapTime
            && button.GetHashCode() != last.Button && Vector2.Distance(place, last.Place) < SamePlace;
        Note(isNew ? $"({button.Name})" : button.Name);
        if (isNew) return;
        last = (button.GetHashCode(), place, Time.Elapsed);
        isMeant = true;
    }

    /// <summary>Escape is no key to pay with, and Enter pays for a start alone, or for what a lesson points at.</summary>
    void Strike(Key key)
    {
        Note(key.ToString());
        isMeant |= key == Key.Enter && (UIManager.Instance.GetOpenPanel<UIGuidePanel>() is { HoldsTouches: true }
            || Hands.FindButtons().Exists(static button => button.Get<EnterKey>() is { hasPrice: false } && button.Interactable && Hands.IsInReach(button)));
    }

    void Note(string press) => told = $"{(told.Length > 200 ? told[^150..] : told)} {Time.Elapsed:0.00} {press}";

    static Button? FindButton(Vector2 place)
    {
        for (SceneObject? thing = HitTest.Find(place)?.Owner; thing != null; thing = thing.Parent)
            if (thing.Get<Button>() is { } button) return button.Interactable ? button : null;
        return null;
    }
}
