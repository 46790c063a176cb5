using System.Numerics;
using ConfigData;
using Engine;
using Engine.Paths;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>What there is to do on the map: pick up loot, search, open ways, bring people home, and in the end go to the landing place.</summary>
sealed class Errands
{
    /// <summary>An errand that takes longer is given up for a while.</summary>
    const float Patience = 25;
    const float Sulk = 40;

    const float Arrived = 0.35f;
    const float Foothold = 0.06f;

    readonly Dictionary<Component, float> givenUp = [];
    readonly List<Component> open = [];
    readonly List<MapSearchDrop> loot = [];
    readonly List<Vector2> path = [];
    readonly List<Vector2> best = [];
    Component? errand;
    float since;

    /// <summary>He has enough and wants to get away.</summary>
    public static bool IsLate => BattleManager.Instance.data.totalTime > 210;

    /// <summary>The next step towards the current errand; zero when he stands where he has to wait.</summary>
    public Vector2 Follow(PlayerCharState hero, Vector2 place)
    {
        float now = BattleManager.Instance.data.totalTime;
        if (errand == null || !IsOpen(errand, hero) || now - since > Patience) Choose(hero, place, now);
        if (errand == null) return Vector2.Zero;
        RoadMap.Current!.FindPath(place, PlaceOf(errand), path);
        Directions ways = hero.GetTileDir() ?? default;
        foreach (Vector2 point in path)
        {
            Vector2 way = point - place;
            // A ladder has to be left at its very end.
            if (way.Y > Foothold && ways.HasFlag(Directions.Up)) return new(0, 1);
            if (way.Y < -Foothold && ways.HasFlag(Directions.Down)) return new(0, -1);
            if (MathF.Abs(way.X) > Arrived) return new(MathF.Sign(way.X), 0);
        }
        return Vector2.Zero;
    }

    void Choose(PlayerCharState hero, Vector2 place, float now)
    {
        if (errand != null && IsOpen(errand, hero)) givenUp[errand] = now + Sulk;
        errand = null;
        since = now;
        open.Clear();
        BattleRoot.GetLayer(EBattleLayer.SearchDrop).GetAllBelow(loot);
        open.AddRange(loot);
        loot.Clear();
        Collect<MapExtractionArea>();
        if (!IsLate)
        {
            Collect<MapSearchPointCheckArea>();
            Collect<MapSurvivorCheckArea>();
        }
        Collect<MapBlockUnlockArea>();
        float shortest = float.MaxValue;
        foreach (Component area in open)
        {
            if (!IsOpen(area, hero) || givenUp.GetValueOrDefault(area) > now) continue;
            RoadMap.Current!.FindPath(place, PlaceOf(area), path);
            if (path.Count == 0 || IsBarred(path, area)) continue;
            float length = PathSeeker.Length(path) + (area is MapExtractionArea && !IsLate ? 1000 : 0);
            if (length >= shortest) continue;
            shortest = length;
            errand = area;
        }
    }

    void Collect<T>() where T : Component
    {
        List<T> found = [];
        foreach (SceneObject root in MapObj.Instance.Owner.Scene!.Roots) root.GetAllBelow(found);
        open.AddRange(found);
    }

    static bool IsOpen(Component area, PlayerCharState hero) => area.IsAtWork && area switch
    {
        MapSearchDrop drop => drop.mCollider.Enabled && HasRoom(BattleMoney.Get(drop.ItemId)!, hero.bagState),
        MapSearchPointCheckArea search => !search.searchPoint.IsFinish,
        MapBlockUnlockArea way => !way.mapBlock.IsUnlock && CanPay(way.mapBlock, hero.bagState),
        MapSurvivorCheckArea survivor => !hero.data.SurvivorRescuedList.Contains(survivor.survivor.SurvivorId),
        MapExtractionArea landing => landing.mCollider.Enabled || BattleManager.Instance.data.isWaitExtraction,
        _ => false,
    };

    static bool HasRoom(BattleMoney.Data item, IBagState bag) => item.FlyTo != EBattleMoneyFlyTo.Bag || bag.CheckCanPlace(item.Width, item.Height);

    static bool CanPay(MapBlock block, IBagState bag) =>
        MapBlock.GetBlockConfig(BattleManager.Instance.data.MapId, block.id) is not { UnlockType: EParamType.CostMoney, UnlockArg: [int money, int price] }
        || bag.GetMoneyCount(money) >= price;

    /// <summary>A locked block stands in the way, and it isn't the one that he is going to open.</summary>
    static bool IsBarred(List<Vector2> path, Component area)
    {
        foreach (MapBlock block in MapObj.Instance.blockList)
        {
            if (block.IsUnlock || (area is MapBlockUnlockArea own && own.mapBlock == block)) continue;
            Vector2 bar = block.goBlockPlayer.Position;
            foreach (Vector2 point in path)
                if (MathF.Abs(point.X - bar.X) < 0.7f && MathF.Abs(point.Y - bar.Y) < 3) return true;
        }
        return false;
    }

    static Vector2 PlaceOf(Component area) => area.Owner.Position;
}
