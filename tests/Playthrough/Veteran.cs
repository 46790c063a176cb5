using ConfigData;
using GamePlay.Manager;

namespace Playthrough;

/// <summary>Gives the player the level that was asked for, and the parts and weapons that people usually have by then.</summary>
static class Veteran
{
    const int Gold = 2;

    /// <summary>Gold that a battle brings, lost ones included.</summary>
    const int GoldOfBattle = 600;

    const int ProgressOfLevel = 20;

    /// <summary>Battles that it takes to come to each level.</summary>
    static readonly int[] BattlesBefore = [0, 1, 3, 6, 10, 15, 21, 28, 36, 45];

    /// <summary>The levels with which people usually reach each chapter.</summary>
    static readonly int[] LevelOfChapter = [1, 5, 6, 8, 9, 10, 11];

    /// <summary>The chapter in which people of that level usually are.</summary>
    public static int ChapterOf(int level) => Math.Min(LevelOfChapter.Count(first => first <= level), Constants.CHAPTER_MAX);

    public static void Prepare(int level)
    {
        AccountManager.Instance.PlayerLv = level;
        MoneyManager.Instance.AddMoney(Gold, GoldOfBattle * BattlesBefore[Math.Min(level, BattlesBefore.Length) - 1], default);
        for (int chapter = 1; chapter <= ChapterManager.Instance.ChapterId; chapter++) ChapterManager.Instance.SetChapterPassProgress(chapter, ProgressOfLevel * level);
        // Parts take the gold first; weapons get what their pieces allow, one step for every second level.
        EquipManager.Instance.QuickLvUp();
        foreach (int weapon in Weapon.Keys)
            if (WeaponManager.Instance.IsWeaponUnlock(weapon)) WeaponManager.Instance.LevelDic[weapon] = 1 + level / 3;
        NumericalManager.Instance.ReCalc([]);
    }
}
