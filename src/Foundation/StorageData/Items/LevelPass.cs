using ConfigData;

namespace Structure;

/// <summary>A step that a group of passes shares, as a free and a paid one. Each pass, by its id, has a reward of its own for it.</summary>
public sealed class LevelPass
{
    public Pass.Data? pass;
    public Dictionary<int, PassPoint.Data>? passPoints;
}
