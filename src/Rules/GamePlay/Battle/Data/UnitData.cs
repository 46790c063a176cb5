using ConfigData;

namespace GamePlay.Battle;

/// <summary>What a battle remembers of one unit besides its live state.</summary>
public partial class UnitData
{
    public Character.Data characterData = null!;

    /// <summary>Added to the cooldown factor of every skill.</summary>
    public virtual float AtkSpeedDelta => 0;

    /// <summary>How often the offered cards may be changed for others.</summary>
    public int LearnRerollMax;

    /// <summary>How often the offered cards were changed for others.</summary>
    public int CurLearnReroll;

    /// <summary>The number of cards in a free choice with which the battle begins; 0 when there is none.</summary>
    public int InitRerollCount;

    /// <summary>Attack that stones add in this battle.</summary>
    public int ExtAtk;

    /// <summary>Added to the cooldown factor of every skill by stones; below 0 they are ready sooner.</summary>
    public float AllSkillCdDelta;

    /// <summary>Revives to come, each with the share of hit points that it gives.</summary>
    public readonly Stack<float> ReviveList = [];

    /// <summary>Survivors rescued in this battle.</summary>
    public int SurvivorNum;

    /// <summary>Revives that were granted for a video.</summary>
    public int VideoRevive;

    /// <summary>Further videos for which a revive may be granted in this battle.</summary>
    public int MoreRevive;
    public readonly List<int> SurvivorRescuedList = [];

    /// <summary>Damage done, by weapon.</summary>
    public readonly Dictionary<int, int> damageRecordDic = [];

    /// <summary>Battle time at which a weapon was first learnt.</summary>
    public readonly Dictionary<int, float> learnTimeDic = [];

    public int id;

    /// <summary>The weapon levels of those who are offered no cards.</summary>
    static readonly Dictionary<int, int> noLevels = [];

    /// <summary>Levels of the weapons.</summary>
    public Dictionary<int, int> LevelDic = noLevels;

    /// <summary>Weapons that the unit may learn.</summary>
    public readonly List<int> UnlockWeapon = [];

    public bool IsWeaponUnlock(int weaponId) => UnlockWeapon.Contains(weaponId);

    public int GetWeaponLevel(int weaponId) => LevelDic.GetValueOrDefault(weaponId, 1);

    public void AddSurvivor(int survivorId)
    {
        SurvivorNum++;
        SurvivorRescuedList.Add(survivorId);
    }

    /// <summary>Grants a revive with full hit points for a video.</summary>
    public void Revive()
    {
        VideoRevive++;
        ReviveList.Push(1);
    }

    public void RecordDamageValue(DamageInfo info)
    {
        if (info.isHeal()) return;
        int weapon = info.skill.WeaponSkillId;
        damageRecordDic[weapon] = GetDamageRecorded(weapon) + info.RealDamage;
    }

    public int GetDamageRecorded(int skillId) => damageRecordDic.GetValueOrDefault(skillId);

    public void LearnSkill(int skillId) => learnTimeDic.TryAdd(skillId, BattleManager.Instance.data.totalTime);
}
