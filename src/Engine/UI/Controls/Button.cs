using System.Numerics;
using Engine.Templates;
using Engine.UI.Events;

namespace Engine.UI.Controls;

/// <summary>Can be clicked. How it looks while it is pressed is left to classes that derive from it.</summary>
public class Button : Control, IPointerDown, IPointerUp, IPointerClick
{
    /// <summary>Where a key presses: so far away that no tap after it can pass for the second half of a double tap.</summary>
    static readonly Vector2 KeyPlace = new(float.PositiveInfinity);

    /// <summary>Calls that the template wires for good, as in <c>click="#door.Open"</c>.</summary>
    [Field("click")] public List<WiredCall> WiredClicks { get; set; } = [];

    /// <summary>What code does at a click. Set it to null to remove everything that code has added.</summary>
    public Action? Clicked { get; set; }

    /// <summary>Raised after each click, for others than the button's screen, which may set <see cref="Clicked"/> anew at any time.</summary>
    public event Action? Watched;

    protected override void OnCreated() => HitArea.Ensure(Owner);

    public virtual void OnPointerDown(PointerEvent e) { }
    public virtual void OnPointerUp(PointerEvent e) { }
    public virtual void OnPointerClick(PointerEvent e) => Tap();

    /// <summary>A key does what a finger would; false when the button can't be used now, or something lies over it.</summary>
    public bool PressByKey()
    {
        if (!Interactable || !IsAtWork || !PointerEvents.Reaches(Owner)) return false;
        PointerEvents.NoteClick(Owner, KeyPlace);
        Tap();
        return true;
    }

    /// <summary>Does what a click does, as long as the button can be used.</summary>
    public void Click()
    {
        if (!Interactable || !IsAtWork) return;
        for (int i = 0; i < WiredClicks.Count; i++) WiredClicks[i].Invoke();
        Clicked?.Invoke();
        Watched?.Invoke();
    }

    /// <summary>The player has pressed the button, in whatever way.</summary>
    protected virtual void Tap() => Click();
}
