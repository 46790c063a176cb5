using ConfigData;

namespace GamePlay.Battle;

// What a battle hands out.
public sealed partial class BattleData
{
    /// <summary>The places in <see cref="excPlanGoldData"/> and its like that are ever drawn.</summary>
    const int ExcTiers = 4;

    /// <summary>What stands for some silver in the lists of what enemies drop.</summary>
    const int SomeSilver = 0;

    static readonly List<WeightedItem<int>> tiers = [];

    /// <summary>What is left of each pool of the map.</summary>
    public readonly Dictionary<int, List<int>> itemPoolDic = [];

    /// <summary>How many gold items the battle still has, by their worth.</summary>
    public MapExcPlan.Data excPlanGoldData = new();

    /// <summary>How many weapon pieces the battle still has, by their worth.</summary>
    public MapExcPlan.Data excPlanPieceData = new();

    /// <summary>Weapon mods that may drop, one in a battle.</summary>
    public readonly List<int> modPool = [];

    /// <summary>The chances of the mods in <see cref="modPool"/>.</summary>
    public readonly List<float> modDrop = [];

    /// <summary>Weapon mods that have dropped, and the one that a mission pays with: a second one would be worth nothing.</summary>
    public readonly HashSet<int> takenMods = [];

    /// <summary>Kills of enemies without drops of their own.</summary>
    public int killDropCount;

    /// <summary>Draws what a search point gives; 0 when the pool has nothing left.</summary>
    public int GetItemFromPool(int index, int modMoneyId)
    {
        if (index == Constants.BATTLE_MOD_DROP_POOL_INDEX) return GetModFromPool(modMoneyId);
        if (!itemPoolDic.TryGetValue(index, out List<int>? pool))
            itemPoolDic[index] = pool = [.. FrameUtils.GetFieldValue<int[]>(mapConfig, $"ItemPool{index}")!];
        return pool.Count == 0 ? 0 : CheckItemPoolId(TakeAny(pool));
    }

    /// <summary>The mod, when it drops now; 0 else.</summary>
    public int GetModFromPool(int modMoneyId)
    {
        int place = modMoneyId <= 0 ? -1 : modPool.IndexOf(modMoneyId);
        if (place < 0 || !CommonUtils.CheckRatio(modDrop[place]) || !takenMods.Add(modMoneyId)) return 0;
        modPool.Clear();
        modDrop.Clear();
        return modMoneyId;
    }

    /// <summary>Turns the stand-ins for gold and weapon pieces into an item of the battle's plan; 0 when it is used up.</summary>
    public int CheckItemPoolId(int itemId) => itemId switch
    {
        Constants.BATTLE_EXC_PLAN_PIECE_ITEM_ID => DrawFromPlan(excPlanPieceData, "WeaponExc"),
        Constants.BATTLE_EXC_PLAN_GOLD_ITEM_ID => DrawFromPlan(excPlanGoldData, "GoldExc"),
        _ => itemId,
    };

    /// <summary>Drops what a dead enemy leaves, to fly to a unit.</summary>
    public void KillEnemyDrop(EnemyCharState enemy, UnitState unit)
    {
        List<int> drops = [];
        Int2 silver = Constants.NORMAL_ENEMY_DROP_SLIVER;
        int[] mods = [];
        if (enemy.enemyType == EEnemyType.Normal) drops.Add(SomeSilver);
        if (EnemyDrop.Exist(enemy.characterData.Id))
        {
            EnemyDrop.Data row = EnemyDrop.Get(enemy.characterData.Id)!;
            if (enemy.enemyType != EEnemyType.Normal) silver = row.SliverRange;
            mods = row.ModPool;
            drops.AddRange(row.MustPool);
            List<int> pool = [.. row.RandomPool];
            for (int left = row.RandomRange.y > 0 ? Between(row.RandomRange) : row.RandomRange.x; left > 0 && pool.Count > 0; left--) drops.Add(TakeAny(pool));
        }
        else if (DrawForKill() is { } item)
        {
            drops.Add(item);
        }
        if (drops.Count == 0) return;

        Vector2 place = enemy.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY);
        // What elites and bosses leave lies side by side.
        bool isGrouped = enemy.enemyType != EEnemyType.Normal;
        int index = 0;
        foreach (int id in drops)
        {
            switch (id)
            {
                case Constants.BATTLE_MOD_DROP_POOL_INDEX:
                    DropMod(mods, place, unit, (isGrouped, index++));
                    break;
                case SomeSilver:
                    int count = Between(silver);
                    if (count > 0 && !DebugMap) Drop((int)EBattleMoneyId.Silver, count, place, unit);
                    break;
                default:
                    Drop(id, 1, place, unit, (isGrouped, index++));
                    break;
            }
        }
    }

    /// <summary>What one more of these kills brings; null for nothing.</summary>
    int? DrawForKill()
    {
        killDropCount++;
        if (!KillDrop.Exist(killDropCount)) return null;
        KillDrop.Data row = KillDrop.Get(killDropCount)!;
        return CommonUtils.CheckRatio(row.Ratio) && !DebugMap && ChapterId != 0 ? row.BattleMoneyID[Dice.Play.Int(0, row.BattleMoneyID.Length)] : null;
    }

    void BuildModPool()
    {
        foreach (int mod in WeaponMod.Keys)
        {
            if (WeaponManager.Instance.IsModUnlock(mod)) continue;
            int weapon = WeaponManager.GetWeaponIdByModId(mod);
            if (weapon == 0 || !WeaponManager.Instance.IsWeaponUnlock(weapon)) continue;
            WeaponMod.Data row = WeaponMod.Get(mod)!;
            for (int i = 0; i < row.ChapterIds.Length; i++)
            {
                if (row.ChapterIds[i] != ChapterId) continue;
                modPool.Add(row.MoneyId);
                modDrop.Add(row.Drop[i]);
            }
        }
    }

    void ChooseExcPlans()
    {
        excPlanGoldData = AnyPlan(0);
        excPlanPieceData = AnyPlan(1);
    }

    void DropMod(int[] mods, Vector2 place, UnitState unit, (bool isGrouped, int index) groupInfo)
    {
        foreach (int mod in mods)
        {
            if (GetModFromPool(mod) == 0) continue;
            Drop(mod, 1, place, unit, groupInfo);
            return;
        }
    }

    int DrawFromPlan(MapExcPlan.Data plan, string column)
    {
        tiers.Clear();
        for (int tier = 1; tier <= ExcTiers; tier++)
            if (FrameUtils.GetFieldValue<int>(plan, $"Exc{tier}") is > 0 and int left) tiers.Add(new(tier, left));
        if (tiers.Count == 0) return 0;
        int drawn = RandomUtils.WeightedRandom(tiers);
        int[] items = FrameUtils.GetFieldValue<int[]>(mapConfig, $"{column}{drawn}")!;
        if (items.Length == 0) return 0;
        FrameUtils.SetFieldValue(plan, $"Exc{drawn}", FrameUtils.GetFieldValue<int>(plan, $"Exc{drawn}") - 1);
        return items[Dice.Play.Int(0, items.Length)];
    }

    static MapExcPlan.Data AnyPlan(int type)
    {
        List<MapExcPlan.Data> plans = [.. MapExcPlan.Keys.Select(key => MapExcPlan.Get(key)!).Where(plan => plan.Type == type)];
        return MapExcPlan.Copy(plans[Dice.Play.Int(0, plans.Count)])!;
    }

    static void Drop(int itemId, int count, Vector2 place, UnitState unit, (bool isGrouped, int index) groupInfo = default) =>
        MapObj.CreateDrop(itemId, count, place, unit, MapSearchDrop.EAnimType.Fly, groupInfo);

    static int Between(Int2 range) => Dice.Play.Int(range.x, range.y + 1);

    static int TakeAny(List<int> pool)
    {
        int place = Dice.Play.Int(0, pool.Count);
        int taken = pool[place];
        pool.RemoveAt(place);
        return taken;
    }
}
