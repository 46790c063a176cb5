namespace GamePlay.Battle;

// The hero stops to shoot: skills that fire only while he stands wait as soon as he walks, and go on when he stops.
public sealed partial class PlayerCharState
{
    /// <summary>The battle's second in which the hero stopped shooting.</summary>
    float shotAt = float.NegativeInfinity;

    public override void OnSkillTrigger(SkillObj skill)
    {
        if (StopsToShoot(skill)) curState = EUnitState.Attack;
    }

    public override void OnSkillResumeFire(SkillObj skill)
    {
        // Every change of his buffs resumes all skills, also while he walks.
        if (StateMachine!.IsCurState<PlayerCharState_Idle>()) curState = EUnitState.Attack;
    }

    public override void OnSkillTriggerEnd(SkillObj skill)
    {
        if (!StopsToShoot(skill)) return;
        Rest();
        AudioMgr.Instance.PlaySound("gunReload");
        // On a ladder his hands aren't free.
        if (IsShown(IdleAnim)) SetSpineAnim(ReloadTrack, "reload", false, 0, GetSpineAnimLength("reload") / skill.CdMax);
    }

    public override void OnSkillPauseRound(SkillObj skill)
    {
        if (StopsToShoot(skill)) Rest();
    }

    void Rest()
    {
        shotAt = BattleManager.data.totalTime;
        StartIdle();
    }

    static bool StopsToShoot(SkillObj skill) => skill.Data.CheckTrigger.Contains(ECheckTrigger.Idle);
}
