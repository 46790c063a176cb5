using Engine.Drawing;

namespace Quelto.Plimsa.Debugger;

/// <summary>Something on a developers' page. The game draws it.</summary>
public abstract class Widget(string label)
{
    public string Label { get; } = label;

    /// <summary>The section with which it folds.</summary>
    public Foldout? Section { get; internal set; }
}

public sealed class Heading(string label) : Widget(label);

/// <param name="getValue">Asked whenever the value is shown or copied.</param>
public sealed class ValueRow(string label, Func<string> getValue, bool canCopy) : Widget(label)
{
    public string Value => getValue();
    public bool CanCopy { get; } = canCopy;

    /// <summary>Asked like the value: a picture of whatever it is about.</summary>
    public Func<Sprite?>? GetPicture { get; init; }
}

public sealed class PressButton(string label, Action onClick) : Widget(label)
{
    public Action OnClick { get; } = onClick;

    /// <summary>What became of it. It stands beside the button.</summary>
    public string Answer { get; set; } = "";
}

public sealed class TextInput(string label, string text, Action<string> callback) : Widget(label)
{
    public string Text { get; } = text;
    public Action<string> Callback { get; } = callback;
}

public sealed class Switch(string label, bool value, Action<bool> onChanged) : Widget(label)
{
    public bool Value { get; private set; } = value;

    public void Turn() => onChanged(Value = !Value);
}

public sealed class Foldout(string title, bool isOpen) : Widget(title)
{
    public bool IsOpen { get; set; } = isOpen;
}
