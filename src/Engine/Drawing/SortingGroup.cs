using Engine.Templates;

namespace Engine.Drawing;

/// <summary>Draws its object and all below it as one block: order numbers inside only count inside.</summary>
public sealed class SortingGroup : Component, IDrawScope
{
    /// <summary>Higher blocks are drawn later.</summary>
    [Field] public int Order { get; set; }

    /// <summary>The order counts among the outermost blocks, not inside the group above.</summary>
    [Field] public bool AtRoot { get; set; }

    public void Enter(ref DrawScope scope) => scope.Sort(Order, AtRoot);
}
