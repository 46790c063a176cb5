using Engine.Input;
using Engine.UI;
using Engine.UI.Controls;

namespace FrameWork;

/// <summary>Lies on a button and shows the key that presses it.</summary>
public sealed class KeyCap : Component
{
    public Key press;

    /// <summary>False when a finger couldn't press the button either.</summary>
    public bool Press() => Owner.GetAbove<Button>()?.PressByKey() == true;

    protected override void OnCreated() => Owner.GetBelow<Text>()!.Content = press == Key.Escape ? "Esc" : press.ToString();
}
