namespace GamePlay.Battle;

public enum SearchPointType { SearchPoint, Box }

/// <summary>Something on the map that can be searched for loot.</summary>
public abstract class SearchPointBase : BattleBehaviour
{
    /// <summary>Marks it as long as there is something in it and nobody searches.</summary>
    public SceneObject goAnim = null!;

    public abstract int Index { get; }

    /// <summary>There is nothing left in it.</summary>
    public abstract bool IsFinish { get; }

    /// <summary>How often it has given something.</summary>
    public int DropCount { get; protected set; }

    /// <summary>Counts for the player's progress through the chapter.</summary>
    public bool IsProgressPoint { get; protected set; }

    /// <summary>The hero has begun to search it.</summary>
    public bool IsProgressSearched { get; internal set; }

    public abstract SearchPointType Type { get; }
}
