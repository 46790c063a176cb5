using System.Globalization;
using System.Numerics;
using ConfigData;
using Engine;
using Engine.Paths;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>What there is to do on the map: pick up loot, search, open ways, bring people home, and in the end call the ship and wait for it.</summary>
/// <param name="lovesVehicles">He drives wherever he can.</param>
sealed class Errands(bool lovesVehicles)
{
    /// <summary>An errand that takes longer is given up for a while.</summary>
    const float Patience = 30;
    const float Sulk = 40;

    /// <summary>When people begin to think of the way home, and when they think of nothing else.</summary>
    const float Evening = 200, Night = 320;

    /// <summary>With more hit points than this nobody looks for medicine.</summary>
    const float Well = 0.8f;

    /// <summary>Whoever stands before a boss leaves all else for later.</summary>
    const float AboveAll = 1000;

    /// <summary>With less than <see cref="Fit"/> he looks for medicine first.</summary>
    const float AfterMedicine = 12;
    const float Fit = 0.5f;

    /// <summary>With fewer cards than these nobody looks for a boss.</summary>
    const int Armed = 13;
    const int BossRoom = 8, FirstPrisoner = 5;

    /// <summary>So far he goes from the landing place while the ship is on its way.</summary>
    const float Leash = 8;

    const float WalkingSpeed = 3.9f, Beside = 0.4f;

    /// <summary>A tutorial's arrow stands over what it means, within such a distance.</summary>
    static readonly Vector2 UnderArrow = new(2, 7);

    /// <summary>How much more he wants to do what a tutorial shows him.</summary>
    const float Eagerness = 5;

    /// <summary>Now and then he drives so far past somebody whom he wants to free, and has the foes behind his back.</summary>
    const float TooFar = 2.4f;

    readonly Dictionary<Component, float> givenUp = [];
    readonly Wonders wonders = new(lovesVehicles);
    readonly List<Component> open = [];
    readonly List<MapSearchDrop> loot = [];
    readonly List<Vector2> path = [];
    Component? errand;
    float since, nextChoice, past;

    /// <summary>Goes on with the best errand; false when there is none.</summary>
    /// <param name="hero">Who has to go.</param>
    /// <param name="legs">His legs.</param>
    /// <param name="rivals">Where they are he does nothing.</param>
    public bool Follow(PlayerCharState hero, Legs legs, Rivals rivals)
    {
        float now = BattleManager.Instance.data.totalTime;
        wonders.Look(hero);
        if (errand != null && now - since > Patience && errand is not (MapExtractionArea or CharObj { charState: EnemyCharState }))
            givenUp[errand] = now + Sulk;
        if (errand == null || now >= nextChoice || rivals.Guard(errand.Owner.Position) || WorthOf(errand, hero, now) <= 0) Choose(hero, now, rivals);
        // Who is being freed steps aside: nobody runs after him.
        if (errand == null || errand == hero.AtHand) legs.Stop();
        else legs.Go(hero, PlaceOf(errand) + new Vector2(DrivePast(hero), 0));
        return errand != null;
    }

    /// <summary>Once he has stopped there he comes back, if he must.</summary>
    float DrivePast(PlayerCharState hero)
    {
        if (!hero.isInVehicle || MathF.Abs(PlaceOf(errand!).X + past - hero.GetPosition().X) < Beside) past = 0;
        return past;
    }

    /// <summary>He doesn't stop for enemies who are far away: it's late, or a boss who won't come keeps him from home.</summary>
    public bool IsInAHurry(PlayerCharState hero) =>
        errand is CharObj { charState: EnemyCharState boss } && !CanCome(boss, hero) ||
        errand is MapExtractionArea && BattleManager.Instance.data is { isWaitExtraction: false, totalTime: > Night };

    /// <summary>Nothing is left to do where a gate has led him. It takes him back when he has stepped off it.</summary>
    public bool IsDoneHere => errand == null && open.Exists(static area => area is MapPortalEnterArea { portal.NoTrigger: true });

    void Choose(PlayerCharState hero, float now, Rivals rivals)
    {
        open.Clear();
        BattleRoot.GetLayer(EBattleLayer.SearchDrop).GetAllBelow(loot);
        open.AddRange(loot);
        loot.Clear();
        Collect<MapExtractionArea>();
        Collect<MapSearchPointCheckArea>();
        Collect<MapSurvivorCheckArea>();
        Collect<MapBlockUnlockArea>();
        Collect<MapModTaskSearchPoint>();
        Collect<MapPortalEnterArea>();
        Collect<VehicleCheckArea>(BattleRoot.GetLayer(VehicleObj.FreeOrder));
        if (BattleManager.Instance.battleType == EBattleType.PVP) CollectOpponents(hero);
        else CollectBosses();
        Component? best = null;
        float bestScore = 0;
        foreach (Component area in open)
        {
            float worth = WorthOf(area, hero, now) * (IsShown(area) ? Eagerness : 1);
            if (worth <= 0 || givenUp.GetValueOrDefault(area) > now || rivals.Guard(area.Owner.Position)) continue;
            RoadMap.Current!.FindPath(hero.GetPosition(), PlaceOf(area), path);
            if (path.Count == 0 || IsBarred(path, area) || IsUnderLid(path)) continue;
            // Nobody changes his mind all the time.
            float score = worth / (3 + PathSeeker.Length(path) / WalkingSpeed) * (area == errand ? 1.5f : 1);
            if (score <= bestScore) continue;
            bestScore = score;
            best = area;
        }
        nextChoice = now + 2;
        if (best != errand)
        {
            since = now;
            bool drivesPast = lovesVehicles && best is MapSurvivorCheckArea && Player.Whims.Int(0, 2) == 0;
            past = drivesPast ? MathF.CopySign(TooFar, best!.Owner.Position.X - hero.GetPosition().X) : 0;
        }
        errand = best;
    }

    /// <summary>In a match there are others to look for, and what they leave behind.</summary>
    void CollectOpponents(PlayerCharState hero)
    {
        Collect<MapBoxCheckArea>();
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
            if (unit is PlayerCharState { dead: false } other && other.camp != hero.camp) open.Add(other.charObj!);
    }

    /// <summary>While one lives, nobody gets home.</summary>
    void CollectBosses()
    {
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
            if (unit is EnemyCharState { isBoss: true, isInited: true, dead: false } boss) open.Add(boss.charObj!);
    }

    static bool IsShown(Component area)
    {
        foreach (GuidePoint point in MapObj.Instance.GuidePoints)
        {
            if (point.goGuide is not { IsActive: true } arrow) continue;
            Vector2 way = arrow.Position - area.Owner.Position;
            if (MathF.Abs(way.X) < UnderArrow.X && way.Y > 0 && way.Y < UnderArrow.Y) return true;
        }
        return false;
    }

    /// <summary>On the floor below it: bars hang over the ladders that they close.</summary>
    static Vector2 PlaceOf(Component area) => MapObj.FindGround(area.Owner.Position, out Vector2 ground) ? ground : area.Owner.Position;

    void Collect<T>() where T : Component
    {
        foreach (SceneObject root in MapObj.Instance.Owner.Scene!.Roots) Collect<T>(root);
    }

    void Collect<T>(SceneObject below) where T : Component
    {
        List<T> found = [];
        below.GetAllBelow(found);
        open.AddRange(found);
    }

    /// <summary>How much he wants it; 0 when there is nothing to do there.</summary>
    float WorthOf(Component area, PlayerCharState hero, float now)
    {
        if (!area.IsAtWork) return 0;
        bool isWaiting = BattleManager.Instance.data.isWaitExtraction;
        float late = Math.Clamp((now - Evening) / (Night - Evening), 0, 1);
        return area switch
        {
            MapSearchDrop when isWaiting && Vector2.Distance(area.Owner.Position, MapObj.Instance.transExtraction.Position) > Leash => 0,
            MapSearchDrop drop => drop.mCollider.Enabled ? WorthOf(BattleMoney.Get(drop.ItemId)!, hero) : 0,
            MapExtractionArea landing => isWaiting ? 3 : landing.mCollider.Enabled ? 0.1f + 60 * late * late : 0,
            _ when isWaiting => 0,
            MapModTaskSearchPoint device => device.mCollider.Enabled ? 40 : 0,
            MapPortalEnterArea gate => wonders.WorthOf(gate, IsCutOff(hero) ? 8 + 30 * late : 0),
            VehicleCheckArea place => wonders.WorthOf(place, hero),
            MapSearchPointCheckArea { searchPoint.IsFinish: true } => 0,
            MapSearchPointCheckArea { searchPoint.roomId: BossRoom } => Treasure(hero, late),
            MapSearchPointCheckArea => 6 + Treasure(hero, late) * Wonders.VaultShare,
            MapBoxCheckArea box => box.IsFinish ? 0 : 12,
            // As long as he lives the way home is shut.
            CharObj { charState: EnemyCharState { dead: false } } => HealthOf(hero) > Fit * (1 - late) ? AboveAll : AfterMedicine,
            // The last ones may be hurt as well, and wait like him.
            CharObj opponent => opponent.charState is not { dead: false } ? 0 : HealthOf(hero) > Well ? 0.5f + 5 * late : 0.1f,
            MapSurvivorCheckArea survivor => hero.data.SurvivorRescuedList.Contains(survivor.survivor.SurvivorId) ? 0 : 40,
            MapBlockUnlockArea way => way.mapBlock.IsUnlock ? 0 : WorthOf(way, hero, late),
            _ => 0,
        };
    }

    /// <summary>One can't climb; and who has gone through a gate may have locked doors behind him.</summary>
    bool CanCome(EnemyCharState boss, PlayerCharState hero)
    {
        if (boss is Boss5CharState) return false;
        RoadMap.Current!.FindPath(boss.GetPosition(), hero.GetPosition(), path);
        return !IsBarred(path, null);
    }

    /// <summary>A gate has led him to where no way leads on to the boss: he takes it once more.</summary>
    bool IsCutOff(PlayerCharState hero)
    {
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
            if (unit is EnemyCharState { isBoss: true, isInited: true, dead: false } boss and not Boss5CharState && !CanCome(boss, hero)) return true;
        return false;
    }

    static float WorthOf(BattleMoney.Data item, PlayerCharState hero)
    {
        if (item.Type == EBattleMoneyType.Recovery) return HealthOf(hero) < Well ? 30 * (1 - HealthOf(hero)) : 0;
        return item.FlyTo != EBattleMoneyFlyTo.Bag ? 15 : hero.bagState.CheckCanPlace(item.Width, item.Height) ? 6 : 0;
    }

    float WorthOf(MapBlockUnlockArea way, PlayerCharState hero, float late)
    {
        Block.Data? row = MapBlock.GetBlockConfig(BattleManager.Instance.data.MapId, way.mapBlock.id);
        if (row is not { UnlockType: EParamType.CostMoney, UnlockArg: [int money, int price] }) return 12;
        int held = hero.bagState.GetMoneyCount(money);
        if (BattleBagManager.IsKeyMoney(money)) return held < price ? 0 : Treasure(hero, late);
        // The price sinks as the coins arrive. Whoever has begun to pay goes on to the last one.
        int left = int.Parse(way.mapBlock.txtCost.Content, CultureInfo.InvariantCulture);
        return held < (way == errand ? 1 : left) ? 0 : 12;
    }

    /// <summary>
    /// What lies with the boss is worth a long way, and dangerous: nobody goes there when he isn't
    /// well and armed, or late, unless somebody waits there to be freed.
    /// </summary>
    static float Treasure(PlayerCharState hero, float late) =>
        HealthOf(hero) <= Well || hero.unitLearn.learnedIdList.Count < Armed ? 0 : IsAwaited(hero) ? 60 : 60 * (1 - late);

    static bool IsAwaited(PlayerCharState hero)
    {
        foreach (int id in BattleManager.Instance.data.SurvivorShowList)
            if (Survivor.Get(id) is { PointId: >= FirstPrisoner } && !hero.data.SurvivorRescuedList.Contains(id)) return true;
        return false;
    }

    static float HealthOf(PlayerCharState hero) => hero.resource.hp / (float)hero.chaProp.hp;

    /// <summary>A locked block stands in the way, and it isn't the one that he is going to open.</summary>
    public static bool IsBarred(List<Vector2> path, Component? area)
    {
        foreach (MapBlock block in MapObj.Instance.blockList)
        {
            if (block.IsUnlock || (area is MapBlockUnlockArea own && own.mapBlock == block)) continue;
            Vector2 bar = block.goBlockPlayer.Position;
            foreach (Vector2 point in path)
                if (MathF.Abs(point.X - bar.X) < 0.7f && MathF.Abs(point.Y - bar.Y) < 2.5f) return true;
        }
        return false;
    }

    /// <summary>The way leads up a ladder whose lid is shut.</summary>
    static bool IsUnderLid(List<Vector2> path)
    {
        if (MapObj.Instance.goTopLadderLock is not { IsActive: true } lids) return false;
        foreach (SceneObject lid in lids.Children)
            foreach (Vector2 point in path)
                if (MathF.Abs(point.X - lid.Position.X) < 0.7f && lid.Position.Y - point.Y is > 0 and < 2.5f) return true;
        return false;
    }
}
