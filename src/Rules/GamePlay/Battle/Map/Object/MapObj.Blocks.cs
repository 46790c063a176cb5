using Engine.Paths;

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

    /// <summary>Whether a door, open or shut, is on a way along a floor.</summary>
    public bool HasDoor(Vector2 from, float way) => blockList.Exists(block => block is MapBlockDoor door && door.IsOn(from, way));

    /// <summary>The gate that a foe goes into, and the one at which he comes out to the hero; null when no gates lead to him.</summary>
    public (MapBlockPortal In, MapBlockPortal Out)? FindGates(EnemyCharState foe, PlayerCharState hero)
    {
        MapBlockPortal? near = NearestGate(foe.GetPosition(), foe.areaIndex, mustBeOpen: true);
        MapBlockPortal? far = NearestGate(hero.GetPosition(), battleManager.units.ActiveAreaIndex, mustBeOpen: false);
        return near != null && far != null && near != far ? (near, far) : null;
    }

    MapBlockPortal? NearestGate(Vector2 place, int area, bool mustBeOpen)
    {
        MapBlockPortal? nearest = null;
        float least = float.PositiveInfinity;
        foreach (MapBlock block in blockList)
        {
            if (block is not MapBlockPortal gate || gate.areaIndex != area || mustBeOpen && !gate.IsUnlock) continue;
            if (!roadDirTileMap.FindPath(place, gate.Owner.Position, wayToHero, endsAtBars: true) || PathSeeker.Length(wayToHero) >= least) continue;
            (nearest, least) = (gate, PathSeeker.Length(wayToHero));
        }
        return nearest;
    }
}
