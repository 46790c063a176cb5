/*
 * Reports the start and the end of battles to the publisher. OnGameStarted and OnGameFinished
 * complete the caller's dictionary and send it. Track gathers the end report itself, from the
 * running battle, its map and the hero's cards, and sends it through OnGameFinished. Names go
 * through English, so that the reports don't vary with the player's language.
 */
using System.Globalization;
using System.Text.Json;
using ConfigData;
using GamePlay.Battle;

namespace GamePlay.Manager;

// What the publisher would like to know about battles.
public static partial class SDKManager
{
    /// <summary>
    /// Writes into the dictionary it is given, so that must not be null, and its own "map_id" and
    /// "user_lv" are overwritten.
    /// </summary>
    public static void OnGameStarted(int chapterId, int mapId, int userLv, Dictionary<string, object?> args)
    {
        (args["map_id"], args["user_lv"]) = (mapId, userLv);
        QueltoPlimsa.OnGameStarted(chapterId.ToString(CultureInfo.InvariantCulture), args);
    }

    public static void OnGameFinished(bool win, float score, int chapterId, int mapId, int userLv, Dictionary<string, object?> args)
    {
        (args["map_id"], args["user_lv"]) = (mapId, userLv);
        QueltoPlimsa.OnGameFinished(win, score, chapterId.ToString(CultureInfo.InvariantCulture), args);
    }

    /// <summary>Reports how a battle ended: "win", "fail", "battery" or "exit". Call it before the battle is left.</summary>
    public static void Track(string resultType)
    {
        BattleManager battle = BattleManager.Instance;
        // Without a map or a hero nothing is reported, which is why a call after the battle is
        // left would be lost.
        if (!battle.mapObj.Exists() || battle.GetModule<UnitManager>()?.GetPlayerChar() is not { } player) return;
        BattleData data = battle.data;
        UnitLearn cards = player.unitLearn;
        int suit = AccountManager.Instance.SkinDressed;
        // Every type but PVE is reported as "PVP", with wave 0.
        bool isPve = battle.battleType == EBattleType.PVE;
        (int searchedVideo, int allVideo) = battle.mapObj.GetChapterSearchPointCount(true);
        (int searchedFree, int allFree) = battle.mapObj.GetChapterSearchPointCount(false);
        // Only "win" counts as won; "fail", "battery" and "exit" differ just in resultType. In
        // gold_card the shown and the learnt count are joined, so 3 shown and 1 learnt give "3_1".
        OnGameFinished(resultType == "win", 0, data.ChapterId, data.MapId, AccountManager.Instance.PlayerLv, new()
        {
            ["macro_level"] = data.ChapterId,
            ["attempt_count"] = ChapterManager.Instance.GetChapterAttemptCount(data.ChapterId),
            ["max_level"] = ChapterManager.Instance.ChapterId,
            ["mode"] = data.args.mode,
            ["game_mode"] = isPve ? "PvE" : "PVP",
            ["nb_upgrades"] = cards.GetLearnUpgradeCount(),
            ["resultType"] = resultType,
            ["wave"] = isPve ? battle.GetModule<WaveManager>()?.CurWave ?? 0 : 0,
            ["is_click_extraction_point"] = data.isWaitExtraction,
            ["total_loot_rv"] = allVideo,
            ["total_loot_free"] = allFree,
            ["user_loot_rv"] = searchedVideo,
            ["user_loot_free"] = searchedFree,
            ["total_loot_times"] = data.mapConfig.TotalSearchCount,
            ["user_loot_times"] = battle.mapObj.GetSearchPointDropCount(),
            ["unlock_upgrade_weapon"] = cards.GetAllWeaponUpgradeCount(),
            ["gold_card"] = $"{cards.GetShowCardQualityCount(EQuality.Quality5)}_{cards.GetLearnCardQualityCount(EQuality.Quality5)}",
            ["is_last_wave"] = true,
            ["unit_skin_name"] = SkinSuit.Exist(suit) ? English(SkinSuit.Get(suit)!.Name) : "Unknown",
            ["weapon_skin_name"] = GetWeaponSkin(player),
            ["dif_mult"] = data.DynamicMultiplier,
        });
    }

    /// <summary>The look of each weapon that a hero has learnt, as JSON.</summary>
    static string GetWeaponSkin(UnitState player)
    {
        Dictionary<string, string> looks = [];
        foreach (SkillObj skill in player.skills)
        {
            int id = skill.WeaponSkillId;
            // Only a weapon's own skill counts: with WeaponSkillId 10, SkillId 10 passes and
            // SkillId 12 is skipped, as is an id without a Weapon row.
            if (skill.Data.SkillId != id || !Weapon.Exist(id)) continue;
            int look = AccountManager.Instance.GetWeaponSkinId((EWeaponType)id);
            // Assigning by key lets a repeated weapon overwrite its entry, where Add would throw.
            looks[((EWeaponType)id).ToString()] = look != Weapon.Get(id)!.DefaultSkin ? English(WeaponSkin.Get(look)!.Name) : "Default Skin";
        }
        // A hero without weapons gives "{}".
        return JsonSerializer.Serialize(looks);
    }

    static string English(string? key) => ExcelUtils.GetLangByType(key ?? "", LanguageType.English);
}
