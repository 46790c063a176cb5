using ConfigData;

namespace GamePlay.Battle;

/// <summary>The deck of cards that a player character draws from and learns in one battle.</summary>
public sealed class UnitLearn
{
    public List<int> learnedIdList = [];

    /// <summary>Upgrades chosen for each weapon.</summary>
    public Dictionary<int, int> groupLevelDic = [];

    /// <summary>The card of the weapon that the character begins with.</summary>
    public int WeaponLearnId => throw new NotImplementedException();

    public void Init(PlayerCharState player) => throw new NotImplementedException();

    /// <summary>Learns what skin, gems, shelter and weapons bring along.</summary>
    public void OnPlayerInited() => throw new NotImplementedException();
    public void Learn(int learnId, bool isBornLearn) => throw new NotImplementedException();

    /// <summary>The cards on offer. Cards taken back from <paramref name="excludes"/> leave that list.</summary>
    public List<BattleLearn.Data> GetLearnChoose(int count, bool isNewSkill, BattleLearnWeight.Data? weightData, List<BattleLearn.Data>? excludes) => throw new NotImplementedException();
    public bool CanLearnChoose(BattleLearn.Data card) => throw new NotImplementedException();
    public int GetRemainPoolCount(EBattleLearnType learnType) => throw new NotImplementedException();
    public void AddLearnCardQualityCount(EQuality quality) => throw new NotImplementedException();
    public int GetLearnCardQualityCount(EQuality quality) => throw new NotImplementedException();
    public void AddShowCardQualityCount(EQuality quality) => throw new NotImplementedException();
    public int GetShowCardQualityCount(EQuality quality) => throw new NotImplementedException();
    public int GetLearnUpgradeCount() => throw new NotImplementedException();
    public string GetAllWeaponUpgradeCount() => throw new NotImplementedException();
    public void ExitBattle() => throw new NotImplementedException();
}
