using ConfigData;
using Newtonsoft.Json;

namespace GamePlay.Battle;

/// <summary>The deck of cards that a player character draws from and learns in one battle.</summary>
public sealed partial class UnitLearn
{
    PlayerCharState player = null!;

    /// <summary>Cards of the chapter that come before any others.</summary>
    readonly List<BattleLearn.Data> forceLearnList = [];

    /// <summary>Cards that may still be offered: copies of the rows, which count down how often each can be learnt.</summary>
    readonly List<BattleLearn.Data> learnPool = [];

    /// <summary>Numbers of cards learnt, by quality.</summary>
    readonly Dictionary<EQuality, int> learnCardQualityCountDic = [];

    /// <summary>Numbers of cards offered, by quality.</summary>
    readonly Dictionary<EQuality, int> showCardQualityCountDic = [];

    public readonly List<int> learnedIdList = [];

    /// <summary>Upgrades chosen for each weapon.</summary>
    public readonly Dictionary<int, int> groupLevelDic = [];

    /// <summary>The card of the weapon that the character begins with.</summary>
    public int WeaponLearnId => SkinSuit.Get(player.skillSuit)!.InitBattleLearnId;

    static BattleData Data => BattleManager.Instance.data;

    /// <summary>The chapter hasn't been won yet: only then it brings cards of its own.</summary>
    static bool IsCurrentChapter => Data.ChapterId >= ChapterManager.Instance.ChapterId;

    public void Init(PlayerCharState player)
    {
        this.player = player;
        if (IsCurrentChapter)
            foreach (int id in Data.chapterConfig.ForceLearnIds) forceLearnList.Add(BattleLearn.Copy(id)!);
        foreach (int id in BattleLearn.Keys)
        {
            BattleLearn.Data card = BattleLearn.Get(id)!;
            if (CanMeet(card) && !forceLearnList.Exists(forced => forced.ID == id)) learnPool.Add(BattleLearn.Copy(card)!);
        }
    }

    /// <summary>Learns what skin, gems, shelter and weapons bring along. Opponents have a weapon and a skin without stars; the rest is the player's.</summary>
    public void OnPlayerInited()
    {
        AccountManager account = AccountManager.Instance;
        Learn(WeaponLearnId, true);
        LearnAll((player.isMainPlayer ? account.GetSkinLearnIds(player.skillSuit) : AccountManager.GetSkinLearnIds(player.skillSuit, 0)) ?? []);
        if (!player.isMainPlayer) return;
        LearnAll(StoneManager.Instance.GetStoneChooseIds());
        LearnAll(ShelterManager.Instance.GetUnlockShelterChooseIds());
        foreach (int mod in WeaponManager.Instance.ModDic.Keys.Where(WeaponMod.Exist))
            if (WeaponMod.Get(mod) is { LearnId: > 0 } row) Learn(row.LearnId, true);
        LearnAll(account.GetAllDressWeaponSkinChooseIds());
    }

    /// <param name="learnId">The card.</param>
    /// <param name="isBornLearn">It comes with the character; nobody chose it.</param>
    public void Learn(int learnId, bool isBornLearn)
    {
        // Only stones in the player's gear wait for this message.
        if (!isBornLearn && player.isMainPlayer) MessageCenter.Broadcast(MessageConst.BattleCardSelected, MessageCenter.NoArgs);
        List<BattleLearn.Data> from = forceLearnList;
        BattleLearn.Data? card = from.Find(forced => forced.ID == learnId);
        if (card == null)
        {
            from = learnPool;
            card = from.Find(one => one.ID == learnId);
        }
        if (card == null)
        {
            if (!isBornLearn || !BattleLearn.Exist(learnId)) return;
            card = BattleLearn.Copy(learnId)!;
            learnPool.Add(card);
        }
        card.StudyNum--;
        if (card.StudyNum <= 0) from.Remove(card);
        if (!learnedIdList.Contains(learnId)) learnedIdList.Add(learnId);
        if (!isBornLearn && card.LearnType == EBattleLearnType.Upgrade) groupLevelDic[card.GroupType] = groupLevelDic.GetValueOrDefault(card.GroupType) + 1;
        AddLearnCardQualityCount(card.Quality);
        player.Learn(learnId, true);
    }

    /// <summary>Cards left of a type; of upgrades only those that could be offered now.</summary>
    public int GetRemainPoolCount(EBattleLearnType learnType) =>
        learnPool.Count(card => card.LearnType == learnType && (learnType != EBattleLearnType.Upgrade || CanLearnChoose(card)));

    public void AddLearnCardQualityCount(EQuality quality) => learnCardQualityCountDic[quality] = GetLearnCardQualityCount(quality) + 1;
    public int GetLearnCardQualityCount(EQuality quality) => learnCardQualityCountDic.GetValueOrDefault(quality);
    public void AddShowCardQualityCount(EQuality quality) => showCardQualityCountDic[quality] = GetShowCardQualityCount(quality) + 1;
    public int GetShowCardQualityCount(EQuality quality) => showCardQualityCountDic.GetValueOrDefault(quality);
    public int GetLearnUpgradeCount() => groupLevelDic.Values.Sum();

    /// <summary>For the reports: the upgrades of each weapon, by its English name, as JSON.</summary>
    public string GetAllWeaponUpgradeCount()
    {
        Dictionary<string, int> counts = [];
        foreach (SkillObj skill in player.skills)
        {
            int weapon = skill.Data.SkillId;
            if (!Weapon.Exist(weapon) || !groupLevelDic.TryGetValue(weapon, out int count)) continue;
            counts[ExcelUtils.GetLangByType(Weapon.Get(weapon)!.Name!, LanguageType.English)] = count;
        }
        return JsonConvert.SerializeObject(counts);
    }

    public void ExitBattle()
    {
        player = null!;
        learnPool.Clear();
        learnedIdList.Clear();
        groupLevelDic.Clear();
    }

    void LearnAll(IEnumerable<int> ids)
    {
        foreach (int id in ids)
            if (id > 0) Learn(id, true);
    }

    /// <summary>Whether a card has a place in the deck of this battle.</summary>
    bool CanMeet(BattleLearn.Data card) =>
        (card.GroupType <= 0 || card.GroupType == WeaponLearnId || player.data.IsWeaponUnlock(card.GroupType))
        && card.StudyNum >= 1
        && !(card.OnlyChapters && Data.BattleType == EBattleType.PVP)
        && (card.WeaponLv <= 0 || player.data.GetWeaponLevel(card.GroupType) >= card.WeaponLv);
}
