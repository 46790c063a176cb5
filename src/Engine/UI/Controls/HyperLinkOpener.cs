using Engine.UI.Events;

namespace Engine.UI.Controls;

/// <summary>Opens the links of the text beside it in the player's browser.</summary>
public sealed class HyperLinkOpener : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (Get<Text>()?.LinkAt(Owner.Rect!.FromScreen(e.Position)) is { } address) App.OpenUrl(address);
    }

    protected override void OnCreated() => HitArea.Ensure(Owner);
}
