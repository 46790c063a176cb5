namespace GamePlay.Battle;

// What bars the way on the map.
public sealed partial class MapObj
{
    public readonly List<MapBlock> blockList = [];

    public void AddMapBlock(MapBlock block) => blockList.Add(block);

    public MapBlock? GetMapBlock(int id) => blockList.Find(block => block.id == id);

    /// <summary>Opens all blocks of a list that are still closed.</summary>
    public void UnlockBlockLinks(int[] links)
    {
        foreach (MapBlock block in blockList)
            if (!block.IsUnlock && links.Contains(block.id)) block.UnlockFinish();
    }
}
