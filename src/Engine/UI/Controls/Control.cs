using Engine.Templates;

namespace Engine.UI.Controls;

/// <summary>Something that the player works with his finger.</summary>
public abstract class Control : Component
{
    /// <summary>False lets the player do nothing with it. It still takes touches, so that nothing below gets them.</summary>
    [Field] public virtual bool Interactable { get; set; } = true;

    public UIRect Rect => Owner.Rect ?? throw new InvalidOperationException($"{this} needs a rectangle.");
}
