using Engine.Drawing;
using Engine.Templates;

namespace Engine.UI;

/// <summary>Fades its object with everything below it.</summary>
public sealed class CanvasGroup : Component, IDrawScope, IFade
{
    [Field] public float Alpha { get; set; } = 1;

    /// <summary>The groups above don't fade this one.</summary>
    [Field] public bool IgnoreParentGroups { get; set; }

    public void Enter(ref DrawScope scope) => scope.Alpha = IgnoreParentGroups ? Alpha : scope.Alpha * Alpha;
}
