using ConfigData;

namespace GamePlay.Battle;

/// <summary>What a battle remembers of one unit besides its live state.</summary>
public class UnitData
{
    public Character.Data characterData = null!;

    /// <summary>Added to the cooldown factor of every skill.</summary>
    public virtual float AtkSpeedDelta => 0;

    public int LearnRerollMax;
    public int CurLearnReroll;

    /// <summary>Cards of a free first choice.</summary>
    public int InitRerollCount;

    public int ExtAtk;
    public float AllSkillCdDelta;

    /// <summary>Revives to come, each with the share of hit points that it gives.</summary>
    public Stack<float> ReviveList = [];

    public int SurvivorNum;
    public int VideoRevive;
    public int MoreRevive;
    public List<int> SurvivorRescuedList = [];

    /// <summary>Damage done, by weapon.</summary>
    public Dictionary<int, int> damageRecordDic = [];

    /// <summary>Battle time at which a weapon was first learnt.</summary>
    public Dictionary<int, float> learnTimeDic = [];

    public int id;
    public Dictionary<int, int> LevelDic = [];
    public List<int> UnlockWeapon = [];

    public void Init(int id, Character.Data row, UnitState unit) => throw new NotImplementedException();
    public bool IsWeaponUnlock(int weaponId) => throw new NotImplementedException();
    public int GetWeaponLevel(int weaponId) => throw new NotImplementedException();
    public void AddSurvivor(int survivorId) => throw new NotImplementedException();
    public void Revive() => throw new NotImplementedException();
    public void RecordDamageValue(DamageInfo info) => throw new NotImplementedException();
    public int GetDamageRecorded(int skillId) => throw new NotImplementedException();
    public void LearnSkill(int skillId) => throw new NotImplementedException();
}
