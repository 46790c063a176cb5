/*
 * Holds the tunable settings as one object per feature, in public static fields that are read
 * directly. The initialisers give built-in values, Init puts in the publisher's items and logs
 * values, and Reset goes back to the built-in ones. Init and Reset assign other objects instead of
 * changing the old ones, so read through the field each time: a kept reference can go stale.
 */
using System.Reflection;

namespace GamePlay;

/// <summary>The settings that the publisher tunes for each player; built-in values until they have arrived.</summary>
public static class ABConfig
{
    public static AvoidAdMonthABConfig avoidAdMonth = new();
    public static AvoidAd3DABConfig avoidAd3D = new();
    /// <summary>
    /// Both table names are "dif1" at first, so GetDiffName gives the same table before and after a
    /// purchase until the publisher sets them apart.
    /// </summary>
    public static ChapterDifficultyABConfig chapterDiff = new();
    /// <summary>
    /// While Open is false, GetChapterName gives "Chapter1" whatever the name says. The object
    /// remembers whether its table has chapters, so change the table by a new object, not by a new
    /// name in this one.
    /// </summary>
    public static ChapterABConfig chapter = new();
    /// <summary>
    /// Closed, it gives the multiplier 1. Opened with the other built-in values, from chapter 18
    /// on, 2 fails give 0.8, 3 give 0.7, and 4 or more stay at 0.6.
    /// </summary>
    public static ChapterDynamicDifficultyABConfig chapterDynamicDifficulty = new();
    public static DiffIapABConfig diffIap = new();
    public static ShelterUpTimeABConfig shelterUpTime = new();
    public static ChapterUnlockSurvivorNumABConfig chapterUnlockSurvivorNum = new();
    public static BattleSurvivorShowMaxABConfig battleSurvivorShowMax = new();
    public static InterstitialABConfig interstitial = new();
    /// <summary>
    /// The built-in cooldown of 99999 seconds is nearly 28 hours of battle, and CheckOpen gives
    /// false for each moment.
    /// </summary>
    public static BattleInterstitialABConfig battleInterstitial = new();
    public static DiceGameOpenABConfig diceGameOpen = new();
    public static BattleVideoReviveCountABConfig battleVideoReviveCount = new();
    public static RvLimitABConfig rvLimit = new();
    public static RvDoorLimitABConfig rvDoorLimit = new();
    public static GemUnlockDoorABConfig gemUnlockDoor = new();
    /// <summary>
    /// Closed explicitly here, and again in Reset, which makes its objects by the constructor alone
    /// and so doesn't repeat this initialiser.
    /// </summary>
    public static CustomActivityABConfig customActivity = new() { Open = false };
    public static PvpOpenABConfig pvpOpen = new();
    public static DavuvazuriGiftABConfig davuvazuriGiftABConfig = new();
    public static CombatSupplyBoxABConfig combatSupplyBoxABConfig = new();
    public static PetABConfig petABConfig = new();
    public static PetLotteryABConfig petLotteryABConfig = new();
    public static FestivalActivityABConfig festivalActivityABConfig = new();
    public static ChapterPackABConfig chapterPackABConfig = new();

    /// <summary>Back to the built-in values.</summary>
    internal static void Reset()
    {
        // GetFields without flags finds public fields, static ones included, so a new setting is
        // reset without a line here. Its class needs a public constructor without parameters, or
        // CreateInstance throws.
        foreach (FieldInfo item in typeof(ABConfig).GetFields()) item.SetValue(null, Activator.CreateInstance(item.FieldType));
        // Must follow the loop, which has just put a new object into this field.
        customActivity.Open = false;
    }

    /// <summary>Takes over what the publisher has set. Call it when the publisher's SDK is ready.</summary>
    public static void Init()
    {
        // GetItemOrDefault makes a new object when the publisher has set none, so no field becomes
        // null. Unlike in Reset, each setting needs its own line here; one left out would keep its
        // built-in values without a word.
        avoidAdMonth = QueltoPlimsa.GetItemOrDefault<AvoidAdMonthABConfig>();
        avoidAd3D = QueltoPlimsa.GetItemOrDefault<AvoidAd3DABConfig>();
        chapterDiff = QueltoPlimsa.GetItemOrDefault<ChapterDifficultyABConfig>();
        chapter = QueltoPlimsa.GetItemOrDefault<ChapterABConfig>();
        chapterDynamicDifficulty = QueltoPlimsa.GetItemOrDefault<ChapterDynamicDifficultyABConfig>();
        diffIap = QueltoPlimsa.GetItemOrDefault<DiffIapABConfig>();
        shelterUpTime = QueltoPlimsa.GetItemOrDefault<ShelterUpTimeABConfig>();
        chapterUnlockSurvivorNum = QueltoPlimsa.GetItemOrDefault<ChapterUnlockSurvivorNumABConfig>();
        battleSurvivorShowMax = QueltoPlimsa.GetItemOrDefault<BattleSurvivorShowMaxABConfig>();
        interstitial = QueltoPlimsa.GetItemOrDefault<InterstitialABConfig>();
        battleInterstitial = QueltoPlimsa.GetItemOrDefault<BattleInterstitialABConfig>();
        diceGameOpen = QueltoPlimsa.GetItemOrDefault<DiceGameOpenABConfig>();
        battleVideoReviveCount = QueltoPlimsa.GetItemOrDefault<BattleVideoReviveCountABConfig>();
        rvLimit = QueltoPlimsa.GetItemOrDefault<RvLimitABConfig>();
        rvDoorLimit = QueltoPlimsa.GetItemOrDefault<RvDoorLimitABConfig>();
        gemUnlockDoor = QueltoPlimsa.GetItemOrDefault<GemUnlockDoorABConfig>();
        // Open isn't forced to false here: without a publisher's item it is as the constructor
        // leaves it.
        customActivity = QueltoPlimsa.GetItemOrDefault<CustomActivityABConfig>();
        pvpOpen = QueltoPlimsa.GetItemOrDefault<PvpOpenABConfig>();
        davuvazuriGiftABConfig = QueltoPlimsa.GetItemOrDefault<DavuvazuriGiftABConfig>();
        combatSupplyBoxABConfig = QueltoPlimsa.GetItemOrDefault<CombatSupplyBoxABConfig>();
        petABConfig = QueltoPlimsa.GetItemOrDefault<PetABConfig>();
        petLotteryABConfig = QueltoPlimsa.GetItemOrDefault<PetLotteryABConfig>();
        festivalActivityABConfig = QueltoPlimsa.GetItemOrDefault<FestivalActivityABConfig>();
        chapterPackABConfig = QueltoPlimsa.GetItemOrDefault<ChapterPackABConfig>();
        // Comes last, so that the log shows the values just taken over.
        LogValues();
    }

    static void LogValues()
    {
        Log.Info($"AvoidAdMonth Open = {avoidAdMonth.Open}");
        Log.Info($"AvoidAd3D Open = {avoidAd3D.Open}");
        // The name as set, not the result of GetDiffName, which may be ChangeDiffName after a
        // purchase.
        Log.Info($"ChapterDifficulty = {chapterDiff.DiffName}");
        // Also the name as set: the chapters played are still those of "Chapter1" when Open is
        // false or the named table is empty.
        Log.Info($"Chapter = {chapter.ChapterName}");
        Log.Info($"ChapterDynamicDifficulty Open = {chapterDynamicDifficulty.Open},StartChapter = {chapterDynamicDifficulty.StartChapter}," +
            $"FailCountToStart = {chapterDynamicDifficulty.FailCountToStart},StartMultiplier = {chapterDynamicDifficulty.StartMultiplier}," +
            $"ReducePerFail = {chapterDynamicDifficulty.ReducePerFail},MinMultiplier = {chapterDynamicDifficulty.MinMultiplier}");
        Log.Info($"DiffIap = {diffIap.Open}, LimitChapter = {diffIap.LimitChapter}");
        Log.Info($"ShelterUpTime = {shelterUpTime.Open}");
        Log.Info($"ChapterUnlockSurvivorNum = {chapterUnlockSurvivorNum.Open}");
        Log.Info($"BattleSurvivorShowMax = {battleSurvivorShowMax.Open}");
        Log.Info($"BattleVideoReviveCount = {battleVideoReviveCount.Count}");
        Log.Info($"RvLimit = {rvLimit.Open}");
        Log.Info($"RvDoorLimit = {rvDoorLimit.Open}");
        Log.Info($"GemUnlockDoor = {gemUnlockDoor.Open}");
        Log.Info($"InterstitialABConfig Opened = {interstitial.Chapter} {interstitial.DaySinceInstall} " +
            $"{interstitial.GameFinish} {interstitial.CardSelect} {interstitial.AdRoom}");
        // These are the moments within a battle, though the label is like the one above; this line
        // lacks "Opened" and starts with the cooldown in seconds.
        Log.Info($"InterstitialABConfig = {battleInterstitial.InBattleCooldown} {battleInterstitial.FirstBattleLearn} {battleInterstitial.FirstPickUpToBag} " +
            $"{battleInterstitial.FirstPickUpLearn} {battleInterstitial.FirstOpenCoinDoor} {battleInterstitial.FirstSearchAllFinish} " +
            $"{battleInterstitial.FirstSurvivor}");
        Log.Info($"DiceGameOpen = {diceGameOpen.Open}");
        Log.Info($"CustomActivity = {customActivity.Open}");
        Log.Info($"PvpOpen = {pvpOpen.Open}");
        DLog.Log($"DavuvazuriGiftABConfig Opened = {davuvazuriGiftABConfig.Open} {davuvazuriGiftABConfig.Hours} {davuvazuriGiftABConfig.PlayerLv} ");
        Log.Info($"CombatSupplyBoxABConfig = {combatSupplyBoxABConfig.Open}");
        Log.Info($"PetABConfig = {petABConfig.Open}, PetLotteryABConfig = {petLotteryABConfig.Open}");
    }
}
