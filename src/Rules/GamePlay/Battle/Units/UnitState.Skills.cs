using ConfigData;

namespace GamePlay.Battle;

// What a unit can do and learns in a battle.
public abstract partial class UnitState
{
    /// <summary>The unit's skills in the order learnt. None ever leaves.</summary>
    public readonly List<SkillObj> skills = [];

    /// <summary>Effects of cards for skills that the unit doesn't have yet, by skill.</summary>
    readonly Dictionary<int, List<EffectParam.Data>> waitSkillEffectDic = [];

    /// <summary>Those who call helpers for the unit's skills.</summary>
    readonly List<SummonerState> skillSummonerList = [];

    /// <summary>The cards that those helpers learn, too.</summary>
    readonly List<int> learnedIdListToSummoner = [];
    readonly List<GemEffect> gemEffects = [];

    /// <summary>All whom the unit's skills have called, and who are still there.</summary>
    public IEnumerable<UnitState> Helpers => skillSummonerList.SelectMany(static one => one.summonCharList);

    /// <summary>Gives the unit a skill, or an upgrade for one; an upgrade brings its skill along. What no row has is left out.</summary>
    public virtual void LearnSkill(int skillKeyId)
    {
        if (Skill.Get(skillKeyId) is not { } row) return;
        if (GetSkillObj(row.SkillId) == null) AddSkill(row.SkillId);
        if (!row.Main) battleManager.propertyManager.UpgradeSkillProperty(Id, skillKeyId);
    }

    /// <summary>Gives the unit a skill that fires only when it says so.</summary>
    protected SkillObj LearnHeldSkill(int skillKeyId)
    {
        LearnSkill(skillKeyId);
        SkillObj skill = GetSkillObj(Skill.GetSkillId(skillKeyId))!;
        skill.NoOnTrigger = true;
        return skill;
    }

    /// <summary>Fires such a skill at the first target that it finds, if it can, and the unit may look there.</summary>
    protected void FireAtFirst(SkillObj skill)
    {
        if (!skill.IsCdFinish || battleManager.units.FindFirstTarget(skill) is not { } target) return;
        if (!CanLook(target.GetPosition().X - GetPosition().X)) return;
        skill.target = target;
        skill.OnTrigger();
    }

    /// <summary>Applies a card.</summary>
    /// <param name="id">The card.</param>
    /// <param name="allowLearn">False leaves out cards that teach a new skill.</param>
    public void Learn(int id, bool allowLearn)
    {
        if (BattleLearn.Get(id) is not { } row || !allowLearn && row.LearnType == EBattleLearnType.Learn) return;
        PropertyManager properties = battleManager.propertyManager;
        foreach (int key in row.CharPropertyIds) properties.UpgradeCharacterProperty(Id, key);
        foreach (int key in row.SkillKeyIds) LearnSkillRow(key);
        foreach (int key in row.BulletKeyIds) properties.UpgradeBulletProperty(Id, key);
        foreach (int key in row.BombKeyIds) properties.UpgradeBombProperty(Id, key);
        foreach (int key in row.TrapKeyIds) properties.UpgradeTrapProperty(Id, key);
        foreach (int key in row.SummonerKeyIds) properties.UpgradeSummonerProperty(Id, key);
        if (row.EffectIds.Length > 0) LearnEffects(row.EffectIds);
        if (!string.IsNullOrEmpty(row.GemEffectLogic)) LearnGemEffect(row.GemEffectLogic, row.GemEffectParam);
        GetSkillObj(row.GroupType)?.OnUpgrade();
        if (!row.ToSummoner) return;
        // Whichever skill calls them: a card for robots is for all of them, and later ones get it, too.
        foreach (SummonerState one in skillSummonerList) one.AddLearnId(id);
        learnedIdListToSummoner.Add(id);
    }

    public SkillObj? GetSkillObj(int skillId)
    {
        foreach (SkillObj skill in skills)
            if (skill.Data.SkillId == skillId) return skill;
        return null;
    }

    /// <summary>Takes in somebody who calls helpers for a skill: they learn what the unit has learnt for them.</summary>
    public void AddSkillSummoner(SummonerState skillSummoner)
    {
        skillSummonerList.Add(skillSummoner);
        skillSummoner.SetLearnList(learnedIdListToSummoner);
        foreach (List<EffectParam.Data> waiting in waitSkillEffectDic.Values) skillSummoner.AddSkillEffect(waiting.ConvertAll(static row => row.Id));
    }

    public void PauseFireSkills()
    {
        foreach (SkillObj skill in skills)
            if (skill is { isFire: true, KeepRound: true }) skill.PauseRound();
    }

    public void ResumeFireSkills()
    {
        foreach (SkillObj skill in skills)
            if (skill.isPauseRound) skill.ResumeRound();
    }

    void AddSkill(int skillId)
    {
        Skill.Data main = Skill.Get(Skill.GetMainKeyId(skillId))!;
        SkillObj skill = Logic.CreateSkill(main.Logic);
        skill.OnInit(this, battleManager.propertyManager.GetSkillProp(Id, main.SkillId)!);
        skills.Add(skill);
        DLog.LogFormat("learn skill data = {0}", main.KeyId);
        if (this is PlayerCharState) data.LearnSkill(skill.WeaponSkillId);
        if (!waitSkillEffectDic.Remove(skillId, out List<EffectParam.Data>? waiting)) return;
        foreach (EffectParam.Data effect in waiting) skill.AddEffectParam(effect);
    }

    void LearnSkillRow(int key)
    {
        battleManager.propertyManager.UpgradeSkillProperty(Id, key);
        Skill.Data row = Skill.Get(key)!;
        if (GetSkillObj(row.SkillId) is { } skill)
        {
            skill.OnUpgrade();
            skill.RefreshBulletTransform();
        }
        else if (row.Main)
        {
            LearnSkill(key);
        }
    }

    void LearnEffects(int[] effectIds)
    {
        foreach (int id in effectIds)
        {
            EffectParam.Data effect = EffectParam.Get(id)!;
            if (GetSkillObj(effect.SkillId) is { } skill)
            {
                skill.AddEffectParam(effect);
                continue;
            }
            if (!waitSkillEffectDic.TryGetValue(effect.SkillId, out List<EffectParam.Data>? waiting)) waitSkillEffectDic[effect.SkillId] = waiting = [];
            waiting.Add(effect);
        }
        foreach (SummonerState one in skillSummonerList) one.AddSkillEffect(effectIds);
    }

    void LearnGemEffect(string logic, string? param)
    {
        if (gemEffects.Find(one => one.Name == logic) is { } known)
        {
            known.AddEffect(param, this);
            return;
        }
        if (Logic.CreateGemEffect(logic) is not { } effect) return;
        effect.AddEffect(param, this);
        gemEffects.Add(effect);
        effect.OnCreate(new(this));
        effect.Name = logic;
    }
}
