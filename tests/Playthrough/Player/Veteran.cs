using ConfigData;
using GamePlay.Manager;

namespace Playthrough;

/// <summary>Gives the player the level that was asked for, with the gold, the stones and the weapons that people have earned by then.</summary>
static class Veteran
{
    const int Gold = 2, Coupon = 35;

    /// <summary>Gold that a battle brings, lost ones included.</summary>
    const int GoldOfBattle = 600;

    /// <summary>A random green stone; a battle brings one.</summary>
    const int GreenStone = 2002;

    const int ProgressOfLevel = 20;

    /// <summary>The levels with which people usually reach each chapter.</summary>
    static readonly int[] LevelOfChapter = [1, 5, 6, 8, 9, 10, 11];

    /// <summary>The chapter in which people of that level usually are.</summary>
    public static int ChapterOf(int level) => Math.Min(LevelOfChapter.Count(first => first <= level), Constants.CHAPTER_MAX);

    public static void Prepare(int level)
    {
        // Each level takes one more than the last.
        int battles = level * (level - 1) / 2;
        AccountManager.Instance.PlayerLv = level;
        MoneyManager.Instance.AddMoney(Gold, GoldOfBattle * battles, default);
        StoneManager.Instance.AddStone(StoneManager.ExchangeStone(new OrderedDictionary<int, int> { [GreenStone] = battles }));
        // One a day since the shop opened, and a level takes about a day.
        MoneyManager.Instance.AddMoney(Coupon, Math.Max(level - FunctionUnlock.Get(EFunction.Store)!.ParamArgs1[0], 0), default);
        for (int chapter = 1; chapter <= ChapterManager.Instance.ChapterId; chapter++)
            ChapterManager.Instance.SetChapterPassProgress(chapter, ProgressOfLevel * level);
        // What their pieces allow: one step for every third level.
        foreach (int weapon in Weapon.Keys)
            if (WeaponManager.Instance.IsWeaponUnlock(weapon))
                WeaponManager.Instance.LevelDic[weapon] = Math.Min(1 + level / 3, WeaponManager.GetWeaponAllLevelConfig(weapon)[^1].Level);
        for (int seat = 0; PetManager.SeatIsUnlock(seat); seat++) BringPet(Pet.Get(seat + 1)!, level);
        NumericalManager.Instance.ReCalcSilently();
    }

    /// <summary>Who has no time to go shopping finds everything bought.</summary>
    public static void Spend()
    {
        EquipManager.Instance.QuickLvUp();
        StoneManager stones = StoneManager.Instance;
        while (stones.GetUndressedStoneDatas().Find(DataExtensions.CanUp) is { } stone && stones.UpStone(stone.id)) { }
    }

    /// <summary>People have each pet by the time when there is a seat for it, and raise it once a level or so. The last step is still to come.</summary>
    static void BringPet(Pet.Data pet, int level)
    {
        PetManager.Instance.PetDataDict[pet.Id] = new() { id = pet.Id, lv = Math.Clamp(level - 3, 1, PetLevel.Count - 1), quality = pet.InitQuality };
        PetManager.Instance.UpPet(pet.Id);
    }
}
