namespace GamePlay.Manager;

/// <summary>What can be done with the player's things now.</summary>
public static partial class DataExtensions
{
    /// <summary>Whether a stone would make its part better: no stone of its kind is in and there is room, or a weaker one is in.</summary>
    public static bool CanUp(this StoneData data)
    {
        if (data.id < 1 || StoneManager.GetStoneConfig(data.id) is not { } row) return false;
        StoneManager stones = StoneManager.Instance;
        return stones.GetStoneTypeIndexByPart(row.Part, row.Type).Count == 0
            ? stones.CheckStoneSlot(row.Part)
            : stones.GetStoneMaxQualityByType(data.id) < row.Quality;
    }
}
