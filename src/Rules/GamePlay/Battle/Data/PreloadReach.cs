/*
 * Works out which table rows a battle can reach, starting from a set of characters and a set of
 * cards. The constructor does everything: it repeats FollowCharacters until no new character turns
 * up, then goes from the skills to bullets and from those to bombs and traps. The sets hold group
 * ids, while tables refer to each other by row keys, so AddGroup translates each key. The row
 * properties turn the ids back into rows through the lookups.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>Follows the tables from characters and cards to all skills, summons, bullets, bombs and traps that they can bring about.</summary>
sealed class PreloadReach
{
    /// <summary>
    /// One group id can cover several rows, and reaching one row brings in all of them: if keys 101
    /// and 102 both have SkillId 10, a reference to 101 stores 10 and SkillRows yields both.
    /// </summary>
    readonly ILookup<int, Skill.Data> skillGroups = Group(Skill.Keys, Skill.Get, row => row.SkillId);
    readonly ILookup<int, Bullet.Data> bulletGroups = Group(Bullet.Keys, Bullet.Get, row => row.BulletId);
    readonly ILookup<int, Bomb.Data> bombGroups = Group(Bomb.Keys, Bomb.Get, row => row.BombId);
    readonly ILookup<int, Trap.Data> trapGroups = Group(Trap.Keys, Trap.Get, row => row.TrapId);
    readonly ILookup<int, Summoner.Data> summonerGroups = Group(Summoner.Keys, Summoner.Get, row => row.SummonerId);
    readonly HashSet<int> skills = [], summoners = [], bullets = [], bombs = [], traps = [];
    readonly List<BattleLearn.Data> cards;

    /// <summary>
    /// Both sets may hold only ids that have rows. The characters set is kept, not copied, and
    /// grows.
    /// </summary>
    public PreloadReach(HashSet<int> characters, HashSet<int> learnIds)
    {
        Characters = characters;
        cards = [.. learnIds.Select(id => BattleLearn.Get(id)!)];
        FollowCharacters();
        // Needs the skills of the first pass, since it compares them with the tables; it must come
        // before the loop, which follows the characters that it adds.
        AddCompanions();
        // Summons have skills too, and those may summon once more.
        for (int known = 0; known < Characters.Count;)
        {
            known = Characters.Count;
            FollowCharacters();
        }
        // Only now are the skills complete, so bullets wait until the loop is over.
        foreach (Skill.Data row in SkillRows) AddGroup(bullets, row.BulletKeyId, Bullet.Exist, Bullet.GetBulletId);
        foreach (Bullet.Data row in BulletRows)
        {
            AddGroups(bombs, row.BombIds, Bomb.Exist, Bomb.GetBombId);
            AddGroups(traps, row.TrapIds, Trap.Exist, Trap.GetTrapId);
        }
        foreach (BattleLearn.Data card in cards)
        {
            AddGroups(bullets, card.BulletKeyIds, Bullet.Exist, Bullet.GetBulletId);
            AddGroups(bombs, card.BombKeyIds, Bomb.Exist, Bomb.GetBombId);
            AddGroups(traps, card.TrapKeyIds, Trap.Exist, Trap.GetTrapId);
        }
    }

    public HashSet<int> Characters { get; }
    /// <summary>
    /// Evaluated anew at each reading, so during the constructor it shows only what has been found
    /// so far. A set must not change while its rows are being enumerated.
    /// </summary>
    public IEnumerable<Skill.Data> SkillRows => skills.SelectMany(id => skillGroups[id]);
    public IEnumerable<Bullet.Data> BulletRows => bullets.SelectMany(id => bulletGroups[id]);
    public IEnumerable<Bomb.Data> BombRows => bombs.SelectMany(id => bombGroups[id]);
    public IEnumerable<Trap.Data> TrapRows => traps.SelectMany(id => trapGroups[id]);

    void FollowCharacters()
    {
        // Characters is only read here and grows in the last loop of the method, as changing a set
        // during its own enumeration throws. The skills of newly added characters therefore wait
        // for the next pass.
        foreach (int id in Characters)
            foreach (int property in Character.Get(id)!.BaseProperty)
                if (CharacterProperty.Exist(property)) AddGroups(skills, CharacterProperty.Get(property)!.Skills, Skill.Exist, Skill.GetSkillId);
        foreach (BattleLearn.Data card in cards)
        {
            AddGroups(skills, card.SkillKeyIds, Skill.Exist, Skill.GetSkillId);
            AddGroups(summoners, card.SummonerKeyIds, Summoner.Exist, Summoner.GetSummonerId);
        }
        foreach (Skill.Data row in SkillRows) AddGroup(summoners, row.SummonerKeyId, Summoner.Exist, Summoner.GetSummonerId);
        // RemoveIds applies within its own row: CharIds 7, 8, 9 with RemoveIds 8 adds 7 and 9, but
        // another row may still add 8.
        foreach (Summoner.Data row in summoners.SelectMany(id => summonerGroups[id]))
            Characters.UnionWith(row.CharIds.Except(row.RemoveIds).Where(Character.Exist));
    }

    /// <summary>Adds the skills that talents of a weapon set off: they belong to that weapon, and so do characters with such a skill.</summary>
    void AddCompanions()
    {
        // A row with TypeSkillId 3 and SkillId 30 adds 30 once 3 has been reached.
        foreach (int key in Skill.Keys)
            if (Skill.Get(key) is { TypeSkillId: > 0 } row && skills.Contains(row.TypeSkillId)) skills.Add(row.SkillId);
        // Looks for the SkillIds that the loop above has just added, so it has to run second.
        foreach (int key in Character.Keys)
            if (Character.Get(key)!.Skills.Exists(row => row is { TypeSkillId: > 0 } && skills.Contains(row.SkillId))) Characters.Add(key);
    }

    static ILookup<int, TRow> Group<TRow>(IEnumerable<int> keys, Func<int, TRow?> get, Func<TRow, int> groupOf) where TRow : Row =>
        keys.Select(key => get(key)!).ToLookup(groupOf);

    static void AddGroups(HashSet<int> groups, int[] keys, Func<int, bool> exists, Func<int, int> groupOf)
    {
        foreach (int key in keys) AddGroup(groups, key, exists, groupOf);
    }

    static void AddGroup(HashSet<int> groups, int key, Func<int, bool> exists, Func<int, int> groupOf)
    {
        // A key without a row is skipped, so groupOf is asked only about keys that exist.
        if (exists(key)) groups.Add(groupOf(key));
    }
}
