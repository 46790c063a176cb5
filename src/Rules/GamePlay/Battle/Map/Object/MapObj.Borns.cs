namespace GamePlay.Battle;

// The map's spawn points.
public sealed partial class MapObj
{
    /// <summary>The chance that a wave without a place of its own comes to the point next to the hero.</summary>
    const float LOCK_BORN_TO_NEAR_RATIO = 0.6f;

    readonly List<MapBorn> bornList = [];

    /// <summary>Ids of points that were opened before they were there.</summary>
    readonly List<int> waitUnlockBornList = [];

    // What a choice is made from.
    readonly List<int> configured = [];
    readonly List<MapBorn> anywhere = [];
    readonly List<Vector2> wayToHero = [];

    public void AddBorn(MapBorn born)
    {
        bornList.Add(born);
        if (waitUnlockBornList.Remove(born.id)) born.Unlock();
    }

    public MapBorn? GetBorn(int id)
    {
        foreach (MapBorn born in bornList)
            if (born.id == id) return born;
        return null;
    }

    public void UnlockBorn(int bornId)
    {
        bool isAny = false;
        foreach (MapBorn born in bornList)
        {
            if (born.id != bornId || born.IsUnlock) continue;
            born.Unlock();
            isAny = true;
        }
        if (!isAny) waitUnlockBornList.Add(bornId);
    }

    /// <summary>Chooses a point for one unit of a wave: one of its own when it is open, else any of the area; 0 when there is none.</summary>
    public int CheckBornId(int[] configBornIds, int areaIndex)
    {
        configured.Clear();
        anywhere.Clear();
        if (configBornIds.Length == 0) return 0;
        foreach (MapBorn born in bornList)
        {
            if (!born.IsUnlock) continue;
            foreach (int id in configBornIds)
                if (id == born.id) configured.Add(id);
            if (born.area == areaIndex && born.CanRandom) anywhere.Add(born);
        }
        if (configured.Count > 0) return configured[Dice.Play.Int(0, configured.Count)];
        DropShutOff(anywhere);
        if (anywhere.Count == 0) return 0;
        if (anywhere.Count == 1) return anywhere[0].id;
        if (CommonUtils.CheckRatio(LOCK_BORN_TO_NEAR_RATIO) && battleManager.units.GetPlayerChar() is { } hero) return NearestTo(hero.GetPosition()).id;
        return anywhere[Dice.Play.Int(0, anywhere.Count)].id;
    }

    /// <summary>Leaves only open points from which one gets to the hero, if there are any: at the others a crowd would wait behind a door.</summary>
    public void DropShutOff(List<MapBorn> borns)
    {
        int kept = 0;
        for (int i = 0; i < borns.Count; i++)
            if (borns[i].IsUnlock && LeadsToHero(borns[i])) borns[kept++] = borns[i];
        if (kept > 0) borns.RemoveRange(kept, borns.Count - kept);
    }

    /// <summary>Whether one gets from a point to the hero: a gate may have led him to where locked doors are in between.</summary>
    bool LeadsToHero(MapBorn born) =>
        battleManager.units.GetPlayerChar() is not { } hero || roadDirTileMap.FindPath(born.GetPosition(), hero.GetPosition(), wayToHero, endsAtBars: true);

    MapBorn NearestTo(Vector2 place)
    {
        MapBorn nearest = anywhere[0];
        foreach (MapBorn born in anywhere)
            if (Vector2.DistanceSquared(born.GetPosition(), place) < Vector2.DistanceSquared(nearest.GetPosition(), place)) nearest = born;
        return nearest;
    }
}
