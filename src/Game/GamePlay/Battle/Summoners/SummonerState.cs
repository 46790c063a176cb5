/*
 * Ties a skill to the units it calls into a battle, and both to the unit that owns them. The link
 * runs two ways: summonCharList leads to the called units, and each UnitState has a summoner field
 * that can lead back here.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>Calls units into the battle while its skill fires.</summary>
public class SummonerState
{
    /// <summary>
    /// The null! on data, owner, rootOwner and skill only quiets the compiler: assign all four
    /// before anything reads them.
    /// </summary>
    public Summoner.Data data = null!;
    public UnitState owner = null!;
    public UnitState rootOwner = null!;
    public SkillObj skill = null!;
    /// <summary>
    /// The list object can't be replaced, but its contents can change.
    /// </summary>
    public readonly List<UnitState> summonCharList = [];
    public bool StopSummon;

    public static void InitStatic() => throw new NotImplementedException();

    public virtual void OnRelease(UnitState summonChar) => throw new NotImplementedException();
    public void OnDeadEvent(UnitState summonChar) => throw new NotImplementedException();
    public void AddSkillEffect(int[] effectIds) => throw new NotImplementedException();
    public void AddSkillEffect(List<int> effectIds) => throw new NotImplementedException();
    public void AddLearnId(int id) => throw new NotImplementedException();
    public void SetLearnList(List<int> ids) => throw new NotImplementedException();
}
