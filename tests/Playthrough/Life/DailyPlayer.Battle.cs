using ConfigData;
using Engine;
using FrameWork;
using GamePlay;
using GamePlay.Manager;
using Structure;

namespace Playthrough.Life;

// A battle takes seven minutes. He wins less often than who moves well and more often than who never dodges, and then brings home two
// thirds of what lies about and nearly everybody whom he could meet.
public sealed partial class DailyPlayer
{
    const float FirstWins = 0.95f, Wins = 0.75f, Luck = 2 / 3f, Finds = 0.95f, FindsAll = 0.12f;
    const int Seconds = 420, Kills = 230;

    void Fight()
    {
        battlesToday++;
        int chapter = ChooseChapter(), level = AccountManager.Instance.PlayerLv;
        chapters.AddChapterAttemptCount(chapter);
        TaskManager.Instance.DoneTaskType(ETaskType.KillEnemy, Kills, true);
        if (CommonUtils.CheckRatio(chapter == 1 ? FirstWins : Wins)) Win(chapter);
        else
        {
            chapters.AddChapterFailCount(chapter);
            chapters.SetChapterPassProgress(chapter, 50);
        }
        shelter.OnlineTime += Seconds;
        TaskManager.Instance.RefreshAllTaskRed();
        money.AddMoney(MoneyType.Exp, Constants.BATTLE_ADD_PLAYER_EXP_PREFAB, ItemTransactionPlacement.battle_result);
        while (level < AccountManager.Instance.PlayerLv)
        {
            Events.Add($"level {++level}");
            Events.AddRange(WeaponManager.GetUnlockWeaponConfigs(level).Select(static weapon => $"weapon {weapon.WeaponId}"));
        }
        ClaimChests();
    }

    /// <summary>The newest one. After the last he fetches those whom he has left behind.</summary>
    static int ChooseChapter() => chapters.HiddenNum == 0
        ? chapters.ChapterId
        : Enumerable.Range(1, chapters.ChapterId)
            .FirstOrDefault(static chapter => SurvivorManager.Instance.GetChapterUnlockCount(chapter) is var (home, all) && home < all, chapters.ChapterId);

    void Win(int chapter)
    {
        TaskManager.Instance.DoneTaskType(ETaskType.PlayChapter, 1, true);
        chapters.AddChapterExtractionArriveCount(chapter);
        chapters.ResetChapterFailCount(chapter);
        chapters.SetChapterPassProgress(chapter, CommonUtils.CheckRatio(FindsAll) ? 100 : 90);
        SurvivorManager survivors = SurvivorManager.Instance;
        List<int> rescued = [.. SurvivorManager.GetChapterSurvivorList(chapter).Select(static row => row.ID)
            .Where(id => !survivors.IsSurvivorUnlock(id)).Take(Constants.SURVIVOR_SHOW_MAX).Where(static _ => CommonUtils.CheckRatio(Finds))];
        survivors.SurvivorUnlock(rescued);
        rescued.ForEach(survivors.SurvivorClaim);
        money.AddMoney(MoneyType.Survivor, rescued.Count, ItemTransactionPlacement.battle_result);
        money.Give(Loot(chapter), ItemTransactionPlacement.battle_result);
        FindCandy(rescued.Count);
        FindMods(chapter);
        if (chapter != chapters.ChapterId || chapters.HiddenNum > 0) return;
        (int home, int all) = survivors.GetChapterUnlockCount(chapter);
        bool isLast = chapter == Constants.CHAPTER_MAX;
        if (home < (isLast ? all : ExcelUtils.GetUnlockSurvivorNum(PowerManager.GetChapterProperty(chapter + 1)!))) return;
        chapters.AddChapter();
        if (!isLast) Events.Add($"chapter {chapters.ChapterId}");
    }

    /// <summary>One that lies about, and the one of a mission.</summary>
    void FindMods(int chapter)
    {
        WeaponManager weapons = WeaponManager.Instance;
        WeaponMod.Data? found = WeaponMod.Keys.Select(static id => WeaponMod.Get(id)!).FirstOrDefault(mod =>
            !weapons.IsModUnlock(mod.ID) && weapons.IsWeaponUnlock(WeaponManager.GetWeaponIdByModId(mod.ID)) && Comes(mod.ChapterIds, mod.Drop, 1));
        ModTask.Data? mission = ModTaskManager.Instance.ModTaskRemainDic.Keys.Select(static id => ModTask.Get(id)!).FirstOrDefault(row =>
            !weapons.IsModUnlock(row.ModId) && Comes(row.Chapters, row.Triggers, Luck));
        foreach (int mod in (int[])[found?.ID ?? 0, mission?.ModId ?? 0])
        {
            if (mod == 0) continue;
            weapons.UnlockMod(mod);
            Events.Add($"mod {mod}");
        }

        bool Comes(int[] places, float[] chances, float luck) =>
            Array.IndexOf(places, chapter) is >= 0 and var place && CommonUtils.CheckRatio(chances[place] * luck);
    }

    /// <summary>A video doubles it, some times a day.</summary>
    static CommonRewardData Loot(int chapter)
    {
        MapConfig.Data map = MapConfig.Get(PowerManager.GetChapterProperty(chapter)!.MapConfigId)!;
        bool isDoubled = chapters.ResultDoubleCount > 0;
        if (isDoubled) chapters.ResultDoubleCount--;
        return MoneyManager.ExchangeRewards([.. Find(0, map.ItemPool11.Length, map.GoldExc1, map.GoldExc2, map.GoldExc3, map.GoldExc4),
            .. Find(1, map.ItemPool12.Length, map.WeaponExc1, map.WeaponExc2, [], [])], ratio: isDoubled ? 2 : 1);
    }

    /// <summary>The battle's plan says how many items of each size lie about; he finds most of them.</summary>
    static IEnumerable<MoneyData> Find(int type, int count, params int[][] sizes)
    {
        MapExcPlan.Data[] plans = [.. MapExcPlan.Keys.Select(static key => MapExcPlan.Get(key)!).Where(row => row.Type == type)];
        MapExcPlan.Data plan = plans[Dice.Play.Int(0, plans.Length)];
        int[] counts = [plan.Exc1, plan.Exc2, plan.Exc3, plan.Exc4];
        int[] items = [.. counts.SelectMany((num, size) => Enumerable.Repeat(size, num)).Select(size => sizes[size][0])];
        RandomUtils.FisherYatesShuffle(items);
        return items.Take(count).Where(static _ => CommonUtils.CheckRatio(Luck)).Select(static item => BattleMoney.Get(item)!)
            .Select(static item => new MoneyData(item.ExchangeID, item.ExchangeNum));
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
}
