using Engine.Templates;

namespace GamePlay.Battle;

/// <summary>A character's body.</summary>
public sealed class CharObj : Component
{
    [NotInTemplate] public CharState? charState;
}
