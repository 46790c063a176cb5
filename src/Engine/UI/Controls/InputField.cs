using System.Numerics;
using Engine.Input;
using Engine.Templates;
using Engine.UI.Events;

namespace Engine.UI.Controls;

/// <summary>Lets the player write a line of text.</summary>
public sealed class InputField : Control, IPointerDown, IDrag
{
    string before = "";
    TextCursor? cursor;
    TextWindow? window;

    /// <summary>The field in which the player is writing.</summary>
    public static InputField? Focused { get; private set; }

    /// <summary>What the player has written.</summary>
    [Field]
    public string Text
    {
        get => Edit.Text;
        set
        {
            Edit.Set(value);
            Show();
        }
    }

    /// <summary>Shows the text.</summary>
    [Field] public UI.Text? Label { get; set; }

    /// <summary>Shows as long as there is no text.</summary>
    [Field] public SceneObject? Placeholder { get; set; }

    /// <summary>The most characters; 0 for any number.</summary>
    [Field] public int Limit { get; set; }

    /// <summary>Called with the text when the player is done: with Enter, with a touch elsewhere, or because the field has gone.</summary>
    public Action<string>? Ended { get; set; }

    internal TextEdit Edit { get; } = new();

    public void Focus()
    {
        if (Focused == this || !Interactable || !IsAtWork) return;
        Focused?.End();
        Focused = this;
        before = Text;
        Edit.SelectAll();
        Show();
    }

    /// <summary>Ends the player's writing.</summary>
    public void End()
    {
        if (Focused != this) return;
        Focused = null;
        Edit.MoveTo(0, false);
        Show();
        try { Ended?.Invoke(Text); }
        catch (Exception exception) { Log.Exception(exception, this); }
    }

    public void OnPointerDown(PointerEvent e)
    {
        Focus();
        MoveCaret(e, false);
    }

    public void OnDrag(PointerEvent e) => MoveCaret(e, true);

    public bool TakesDrag(Vector2 direction) => Focused == this && MathF.Abs(direction.X) > MathF.Abs(direction.Y);

    /// <summary>A touch anywhere else ends the writing.</summary>
    internal static void LeaveUnlessTouched(SceneObject? touched)
    {
        if (Focused is { } field && touched != field.Owner && touched?.IsBelow(field.Owner) != true) field.End();
    }

    protected override void OnLoaded() => Show();

    protected override void OnCreated()
    {
        HitArea.Ensure(Owner);
        if (Label == null) return;
        Label.Markup = Label.Wrap = false;
        window = Label.Owner.Add<TextWindow>();
        cursor = Label.Owner.Add<TextCursor>();
        cursor.Field = this;
    }

    protected override void OnDisabled() => End();

    /// <summary>Takes what was typed since the last frame; a touch that ends the writing comes after it.</summary>
    internal void Read()
    {
        if (Device.Text.Length == 0 && Device.TypedKeys.Count == 0) return;
        Edit.Insert(Device.Text, Limit);
        for (int i = 0; i < Device.TypedKeys.Count && Focused == this; i++) Press(Device.TypedKeys[i]);
        Device.TakeKeys();
        Show();
    }

    void Press(Key key)
    {
        bool selects = Device.IsHeld(Key.Shift), commands = Device.IsHeld(Key.Control);
        switch (key)
        {
            case Key.Left: Edit.MoveTo(Edit.Previous, selects); break;
            case Key.Right: Edit.MoveTo(Edit.Next, selects); break;
            case Key.Home: Edit.MoveTo(0, selects); break;
            case Key.End: Edit.MoveTo(Text.Length, selects); break;
            case Key.Backspace: Edit.Delete(Edit.Previous); break;
            case Key.Delete: Edit.Delete(Edit.Next); break;
            case Key.Enter: End(); break;
            case Key.Escape:
                Edit.Set(before);
                End();
                break;
            case Key.A when commands: Edit.SelectAll(); break;
            case Key.C when commands: CopySelected(); break;
            case Key.X when commands:
                CopySelected();
                Edit.Delete(Edit.Caret);
                break;
            case Key.V when commands: Edit.Insert(App.Clipboard, Limit); break;
        }
    }

    void CopySelected()
    {
        if (Edit.Selected != "") App.Clipboard = Edit.Selected;
    }

    void MoveCaret(PointerEvent e, bool select)
    {
        if (Focused != this || Label?.Owner.Rect is not { } rect) return;
        Edit.MoveTo(Label.IndexAt(rect.FromScreen(e.Position)), select);
        Show();
    }

    void Show()
    {
        Placeholder?.SetActive(Text == "");
        if (Label == null) return;
        Label.Content = Text;
        cursor?.Restart();
        window?.Reveal(Label, Edit.Caret);
    }
}
