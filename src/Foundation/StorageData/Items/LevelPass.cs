using ConfigData;

namespace Structure;

/// <summary>A step that a group of passes shares, with each pass's reward for it.</summary>
public sealed class LevelPass
{
    public Pass.Data? pass;
    public Dictionary<int, PassPoint.Data>? passPoints;
}
