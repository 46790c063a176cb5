/*
 * Gathers the prefab and effect paths that are loaded ahead of a battle. GetPreloadList chooses
 * between two builders: the full one walks whole tables, while the filtered one collects character
 * and card ids and lets PreloadReach follow them to skills, bullets, bombs and traps. Both end
 * with AddCommonPreload and put single paths through Add. They read args, SurvivorShowList and
 * chapterConfig, which Start sets, and mapConfig, which SetChapterData sets, so both calls must
 * come first.
 */
using ConfigData;

namespace GamePlay.Battle;

// The templates to load before the battle begins, so that nothing has to be loaded while it runs.
public sealed partial class BattleData
{
    /// <summary>The templates that this battle needs. Paths may come twice or be empty: the pools skip those.</summary>
    public List<string> GetPreloadList()
    {
        // CollectPveCharIds and CollectPveLearnIds ask only for this player's hero, pets and
        // cards, so a PVP battle takes the full list.
        if (BattleType == EBattleType.PVP) return GetFullPreloadList();
        // The filtered builder fills a list of its own, so an exception halfway drops the partial
        // result and the full list starts from nothing.
        try { return GetFilteredPreloadList(); }
        catch (Exception exception)
        {
            DLog.LogError($"GetPreloadList 按本局过滤失败，回退全量预载: {exception}");
            return GetFullPreloadList();
        }
    }

    /// <summary>Whatever any battle on this map could use.</summary>
    public List<string> GetFullPreloadList()
    {
        List<string> list = [];
        foreach (int key in Skill.Keys) AddSkill(list, Skill.Get(key)!);
        foreach (int key in Bullet.Keys) AddBullet(list, Bullet.Get(key)!);
        foreach (int key in Bomb.Keys) Add(list, Bomb.Get(key)!.Prefab);
        foreach (int key in Trap.Keys) Add(list, Trap.Get(key)!.Prefab);
        // Characters of other races get in by the next loop only, when a wave names them or they
        // are the device.
        foreach (int key in Character.Keys)
            if (Character.Get(key)!.Race == ERace.Player) AddCharacter(list, key);
        foreach (int id in WaveCharacters().Append(Constants.SCIENTIFIC_DEVICE_CHAR_ID).Distinct()) AddCharacter(list, id);
        AddCommonPreload(list);
        return list;
    }

    /// <summary>Only what this battle can use: <see cref="PreloadReach"/>.</summary>
    public List<string> GetFilteredPreloadList()
    {
        // The constructor does all the following, and it adds the summoned characters to the very
        // set passed here; reach.Characters below is therefore larger than what CollectPveCharIds
        // returned.
        PreloadReach reach = new(CollectPveCharIds(), CollectPveLearnIds());
        List<string> list = [];
        foreach (Skill.Data row in reach.SkillRows) AddSkill(list, row);
        foreach (Bullet.Data row in reach.BulletRows) AddBullet(list, row);
        foreach (Bomb.Data row in reach.BombRows) Add(list, row.Prefab);
        foreach (Trap.Data row in reach.TrapRows) Add(list, row.Prefab);
        foreach (int id in reach.Characters) AddCharacter(list, id);
        AddCommonPreload(list);
        return list;
    }

    /// <summary>The hero, his pets, whom he can rescue, and the enemies of the waves.</summary>
    public HashSet<int> CollectPveCharIds()
    {
        // Survivors come from SurvivorShowList, so only those chosen for this battle count, not
        // the chapter's whole list.
        List<int> ids = [args.charId, Constants.SCIENTIFIC_DEVICE_CHAR_ID, .. SurvivorShowList.Select(id => Survivor.Get(id)!.CharId), .. WaveCharacters()];
        if (ABConfig.petABConfig.Open)
            foreach (PetData pet in PetManager.Instance.GetSeatedPetData())
                if (Pet.Exist(pet.id)) ids.Add(Pet.Get(pet.id)!.CharId);
        // PreloadReach reads the row of each id without a check, so ids without a row must go
        // here. The set also drops repeats, such as one enemy in several waves.
        return [.. ids.Where(Character.Exist)];
    }

    /// <summary>The cards that the player can meet in this battle, or has from the start.</summary>
    public HashSet<int> CollectPveLearnIds()
    {
        AccountManager account = AccountManager.Instance;
        // Stays 0 when no suit is worn. CanMeet lets cards with GroupType 0 through anyway, so a 0
        // here opens no further group.
        int suitCard = SkinSuit.Exist(account.SkillDressed) ? SkinSuit.Get(account.SkillDressed)!.InitBattleLearnId : 0;
        List<int> ids = [suitCard];
        // Forced cards count only from the chapter that ChapterManager holds onwards: if it holds
        // 5, a battle in chapter 4 leaves them out and one in chapter 5 takes them.
        if (ChapterId >= ChapterManager.Instance.ChapterId) ids.AddRange(chapterConfig.ForceLearnIds);
        foreach (int key in BattleLearn.Keys)
            if (CanMeet(BattleLearn.Get(key)!, suitCard)) ids.Add(key);
        // The sources from here on bypass CanMeet: their cards count even if their group is locked
        // or their StudyNum is 0.
        ids.AddRange(account.GetSkinLearnIds(account.SkillDressed) ?? []);
        ids.AddRange(account.GetAllDressWeaponSkinChooseIds());
        ids.AddRange(StoneManager.Instance.GetStoneChooseIds());
        ids.AddRange(ShelterManager.Instance.GetUnlockShelterChooseIds());
        foreach (int mod in WeaponManager.Instance.ModDic.Keys)
            if (WeaponMod.Exist(mod)) ids.Add(WeaponMod.Get(mod)!.LearnId);
        if (ABConfig.petABConfig.Open)
        {
            foreach (PetData pet in PetManager.Instance.GetSeatedPetData())
            {
                ids.AddRange(pet.GetUnlockChooseIds());
                if (Pet.Exist(pet.id)) ids.Add(Pet.Get(pet.id)!.TalentChooseId);
            }
        }
        // Drops ids without a row, which PreloadReach would otherwise look up unchecked, and
        // merges cards named by several sources.
        return [.. ids.Where(BattleLearn.Exist)];
    }

    /// <summary>What every battle needs.</summary>
    void AddCommonPreload(List<string> list)
    {
        list.AddRange([
            Constants.HIT_NUM_PREFAB, Constants.SIGNAL_FLARE_PREFAB, Constants.SEARCH_DROP_PREFAB, Constants.MAP_FLY_PREFAB, Constants.RECOVERY_HP_EFFECT,
            Constants.ATK_UP_EFFECT, Constants.DOOR_HIT_EFFECT, Constants.DROP_ADVANCED_MOD_PREFAB, Constants.EXTRACTION_BOMB_PREFAB, Constants.ENEMY_DIE_BLOOD_PREFAB,
            Constants.REVIVE_EFFECT_PATH, EnemyCharState_Born.ParachutePath, EnemyCharState_Die.BossFallPath, VehicleObj.WreckPath, PlayerCharState.GonePath,
            PlayerCharState.ReturnPath, CharState.BubbleBurstPath, FreezeBuff.ThawPath, MachineGunBullet.SplintersPath,
        ]);
        foreach (int id in SurvivorShowList)
        {
            Survivor.Data row = Survivor.Get(id)!;
            // The path goes through the festival manager first, so the list holds what that
            // returns and not necessarily the table's prefab.
            Add(list, FestivalActivityManager.Instance.ProcessSurvivorPrefabPath(row.Prefab!));
            Add(list, row.RescueEffect);
        }
        foreach (int key in BattleLearnWeight.Keys) Add(list, BattleLearnWeight.Get(key)!.Prefab);
        foreach (int key in BuffType.Keys) Add(list, BuffType.Get(key)!.Prefab);
        // The first touch of a table reads its document.
        _ = BuffTemplate.Count + EnemyDrop.Count + KillDrop.Count + Language.Count;
    }

    /// <summary>
    /// A map without a wave template gives no characters. Otherwise there is one id for each row,
    /// repeats included, which the callers remove.
    /// </summary>
    IEnumerable<int> WaveCharacters() =>
        string.IsNullOrEmpty(mapConfig.WaveTemplate)
            ? []
            : WaveTemplate.GetKeys(mapConfig.WaveTemplate)!.Select(key => WaveTemplate.Get(mapConfig.WaveTemplate, key)!.Character);

    /// <summary>
    /// All three conditions must hold. A card with GroupType 7, StudyNum 1 and WeaponLv 3 needs
    /// weapon 7 unlocked, or 7 as the suit's card, and weapon 7 at level 3 or more. A GroupType or
    /// WeaponLv of 0 or less asks for nothing.
    /// </summary>
    static bool CanMeet(BattleLearn.Data card, int suitCard) =>
        (card.GroupType <= 0 || card.GroupType == suitCard || WeaponManager.Instance.IsWeaponUnlock(card.GroupType))
        && card.StudyNum >= 1
        && (card.WeaponLv <= 0 || WeaponManager.Instance.GetWeaponLevel(card.GroupType) >= card.WeaponLv);

    static void AddSkill(List<string> list, Skill.Data row)
    {
        Add(list, row.AtkEffect);
        Add(list, row.ShellEffect);
    }

    static void AddBullet(List<string> list, Bullet.Data row)
    {
        Add(list, row.Prefab);
        Add(list, row.HitEffect);
    }

    static void AddCharacter(List<string> list, int id)
    {
        // The full list passes wave ids and the device's id unchecked, so an id without a row ends
        // here.
        if (!Character.Exist(id)) return;
        Character.Data row = Character.Get(id)!;
        Add(list, row.Prefab);
        if (CharacterDie.Exist(row.DieId)) Add(list, CharacterDie.Get(row.DieId)!.Prefab);
    }

    /// <summary>
    /// A missing path becomes an empty string to keep the list free of nulls; the pools skip it.
    /// </summary>
    static void Add(List<string> list, string? path) => list.Add(path ?? "");
}
