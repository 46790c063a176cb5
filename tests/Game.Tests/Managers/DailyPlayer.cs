using ConfigData;
using Structure;

namespace Game.Tests.Managers;

/// <summary>
/// A person with a habit: he comes at the same hours each day, plays as long as his power lasts, wins two battles of three,
/// finds two thirds of the loot, and spends what he gets on the cheapest step.
/// </summary>
sealed class DailyPlayer
{
    const float Luck = 2 / 3f;

    public int Battles { get; private set; }
    public int Purchases { get; private set; }

    /// <summary>What he will remember of the day.</summary>
    public List<string> Events { get; } = [];

    static MoneyManager money => MoneyManager.Instance;
    static ChapterManager chapters => ChapterManager.Instance;

    public void Visit()
    {
        PowerManager.Instance.PowerCalc();
        if (PowerManager.Instance.HasPowerRed()) PowerManager.Instance.SupplyClaimAll();
        while (money.CheckMoney(MoneyType.Power, Constants.POWER_BATTLE_COST))
        {
            money.CostMoney(MoneyType.Power, Constants.POWER_BATTLE_COST, ItemTransactionPlacement.power_battle_cost);
            Fight();
            ClaimChests();
            while (BuyCheapest()) Purchases++;
        }
    }

    void Fight()
    {
        Battles++;
        int chapter = chapters.ChapterId, level = AccountManager.Instance.PlayerLv;
        chapters.AddChapterAttemptCount(chapter);
        if (CommonUtils.CheckRatio(Luck)) Win(chapter);
        else
        {
            chapters.AddChapterFailCount(chapter);
            chapters.SetChapterPassProgress(chapter, 50);
        }
        money.AddMoney(MoneyType.Exp, Constants.BATTLE_ADD_PLAYER_EXP_PREFAB, ItemTransactionPlacement.battle_result);
        while (level < AccountManager.Instance.PlayerLv)
        {
            Events.Add($"level {++level}");
            Events.AddRange(WeaponManager.GetUnlockWeaponConfigs(level).Select(weapon => $"weapon {weapon.WeaponId}"));
        }
    }

    void Win(int chapter)
    {
        chapters.AddChapterExtractionArriveCount(chapter);
        chapters.ResetChapterFailCount(chapter);
        chapters.SetChapterPassProgress(chapter, 100);
        SurvivorManager survivors = SurvivorManager.Instance;
        List<int> rescued = [.. SurvivorManager.GetChapterSurvivorList(chapter).Select(row => row.ID)
            .Where(id => !survivors.IsSurvivorUnlock(id) && CommonUtils.CheckRatio(Luck))];
        survivors.SurvivorUnlock(rescued);
        rescued.ForEach(survivors.SurvivorClaim);
        MapConfig.Data map = MapConfig.Get(PowerManager.GetChapterProperty(chapter)!.MapConfigId)!;
        money.AddMoney(MoneyManager.ExchangeRewards([.. Loot(0, map.ItemPool11.Length, map.GoldExc1, map.GoldExc2, map.GoldExc3, map.GoldExc4),
            .. Loot(1, map.ItemPool12.Length, map.WeaponExc1, map.WeaponExc2, [], [])]).moneyList, ItemTransactionPlacement.battle_result);
        if (PowerManager.GetChapterProperty(chapter + 1) is not { } next) return;
        if (survivors.GetChapterSavedCount(chapter) < ExcelUtils.GetUnlockSurvivorNum(next)) return;
        chapters.AddChapter();
        Events.Add($"chapter {chapters.ChapterId}");
    }

    /// <summary>The battle's plan says how many items of each size lie about; he finds most of them.</summary>
    static IEnumerable<MoneyData> Loot(int type, int count, params int[][] sizes)
    {
        MapExcPlan.Data[] plans = [.. MapExcPlan.Keys.Select(key => MapExcPlan.Get(key)!).Where(row => row.Type == type)];
        MapExcPlan.Data plan = plans[Dice.Play.Int(0, plans.Length)];
        int[] counts = [plan.Exc1, plan.Exc2, plan.Exc3, plan.Exc4];
        int[] items = [.. counts.SelectMany((num, size) => Enumerable.Repeat(size, num)).Select(size => sizes[size][0])];
        RandomUtils.FisherYatesShuffle(items);
        return items.Take(count).Where(_ => CommonUtils.CheckRatio(Luck)).Select(item => BattleMoney.Get(item)!)
            .Select(item => new MoneyData(item.ExchangeID, item.ExchangeNum));
    }

    void ClaimChests()
    {
        for (int chapter = 1; chapter <= chapters.ChapterId; chapter++)
        {
            for (int i = 0; i < Constants.CHAPTER_CHEST_PROGRESS.Length; i++)
            {
                if (chapters.GetChapterChestState(chapter)[i] || chapters.GetChapterPassProgress(chapter) < Constants.CHAPTER_CHEST_PROGRESS[i]) continue;
                chapters.SetChapterChestState(chapter, i);
                Events.Add($"chest {chapter}.{i + 1}");
            }
        }
    }

    bool BuyCheapest()
    {
        EquipManager parts = EquipManager.Instance;
        WeaponManager weapons = WeaponManager.Instance;
        (int Gold, Action Buy)[] steps =
        [
            .. EquipManager.PartList.Where(parts.CheckPartLvUp)
                .Select(part => (parts.GetEquipPartLvUpCost(part)[0].num, (Action)(() => parts.PartLvUp(part, true)))),
            .. Weapon.Keys.Where(id => weapons.IsWeaponUnlock(id) && !weapons.IsWeaponMaxLevel(id))
                .Where(id => weapons.GetWeaponLevelProgress(id) is var (pieces, gold) && pieces.x >= pieces.y && gold.x >= gold.y)
                .Select(id => (weapons.GetWeaponLevelProgress(id).Cost2.y, (Action)(() => weapons.WeaponLevelUp(id)))),
        ];
        if (steps.Length == 0) return false;
        steps.MinBy(step => step.Gold).Buy();
        return true;
    }
}
