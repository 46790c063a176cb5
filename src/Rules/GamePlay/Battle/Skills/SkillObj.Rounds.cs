namespace GamePlay.Battle;

// From the cooldown to the last round.
public partial class SkillObj
{
    public virtual void OnFixedUpdate(float deltaTime)
    {
        if (isDestroy || isPause) return;
        summoner?.OnFixedUpdate(deltaTime);
        if (isFire) Fire(deltaTime);
        else Wait(deltaTime);
    }

    public virtual bool CheckTrigger()
    {
        if (NoOnTrigger || cd > 0 || Needs(ECheckTrigger.Prohibit)) return false;
        if (Needs(ECheckTrigger.Idle) && owner is CharState { isInVehicle: false, curState: not (EUnitState.Idle or EUnitState.Attack) }) return false;
        if (!Needs(ECheckTrigger.HasTarget)) return true;
        RefreshTarget();
        return target != null;
    }

    public virtual void RefreshTarget()
    {
        if (KeepTarget && target is { dead: false } && !target.IsAtkIgnore()) return;
        target = battleManager.units.FindFirstTarget(this);
    }

    /// <summary>Starts to fire at once, whatever the cooldown.</summary>
    public virtual void OnTrigger()
    {
        Say("触发{0}");
        isFire = true;
        roundCd = 0;
        isPause = isPauseRound = false;
        owner.OnSkillTrigger(this);
        Raise(new(EEffectEvent.OnTrigger, this));
        TriggerRound();
    }

    public virtual void OnTriggerEnd()
    {
        Say("{0}结束");
        isFire = isPauseRound = false;
        if (!KeepTarget) target = null;
        round = 1;
        cd = CdMax;
        owner.OnSkillTriggerEnd(this);
        Raise(new(EEffectEvent.OnTriggerEnd, this));
    }

    /// <summary>Begins a round. The kinds fire in it and end it with <see cref="RoundEnd"/>.</summary>
    public virtual void TriggerRound()
    {
        Say("{0}第{1}轮");
        rounding = true;
        owner.OnSkillTriggerRound(this);
        Raise(new(EEffectEvent.OnTriggerRound, this) { target = target });
        summoner?.OnRoundSummon();
        SummonerSkill?.OnSummonTriggerRound(owner, target);
        PlayAtkAnimation();
    }

    public virtual void RoundEnd()
    {
        Say("{0}第{1}轮结束");
        if (extraRound >= 1) extraRound--;
        else round++;
        Raise(new(EEffectEvent.RoundEnd, this));
        rounding = false;
        roundCd = Data.RoundInterval;
        SummonerSkill?.OnSummonRoundEnd(owner);
        if (round <= Data.Round)
        {
            RefreshTarget();
            if (target != null) return;
            if (KeepRound)
            {
                PauseRound();
                return;
            }
        }
        OnTriggerEnd();
    }

    /// <summary>Interrupts the rounds: the owner moves, or there is nobody to aim at.</summary>
    public void PauseRound()
    {
        isFire = false;
        isPauseRound = true;
        owner.OnSkillPauseRound(this);
    }

    public void ResumeRound()
    {
        isPauseRound = false;
        if (isFire) owner.OnSkillResumeFire(this);
    }

    /// <summary>The owner can't use skills for now. An open round ends.</summary>
    public void Pause()
    {
        isPause = true;
        if (isFire && rounding) RoundEnd();
    }

    public void Resume()
    {
        isPause = false;
        if (isFire) owner.OnSkillResumeFire(this);
    }

    /// <summary>For rounds that end with their animation: another one may have taken its place.</summary>
    protected void EndLostRound()
    {
        if (rounding && isFire && !string.IsNullOrEmpty(Data.Anim) && owner.spineAnim?.Current(0)?.AnimationName != Data.Anim) RoundEnd();
    }

    void Fire(float deltaTime)
    {
        if (isPauseRound || rounding) return;
        roundCd -= deltaTime;
        if (roundCd > 0) return;
        if (target is { dead: false })
        {
            TriggerRound();
            return;
        }
        // A new target gets its round one step later.
        RefreshTarget();
        if (target != null) return;
        if (KeepRound) PauseRound();
        else OnTriggerEnd();
    }

    void Wait(float deltaTime)
    {
        cd -= deltaTime;
        if (KeepRound) roundCd -= deltaTime;
        if (!CheckTrigger()) return;
        bool isReady = !KeepRound || roundCd <= 0, hasLuck = isPauseRound || CommonUtils.CheckRatio(Data.Ratio);
        if (isReady && hasLuck) OnTrigger();
        // Bad luck costs a whole cooldown. Only a skill whose owner has to stand still rolls again with the next step.
        else if (!Needs(ECheckTrigger.Idle)) cd = CdMax;
    }

    void PlayAtkAnimation()
    {
        if (string.IsNullOrEmpty(Data.Anim)) return;
        if (owner.spineAnim != null) owner.SetSpineAnim(0, Data.Anim, false, 0, 1 / (1 + Data.AnimSpeed));
        else if (owner.animator != null) owner.SetAnimatorAnim(Data.Anim, 1);
    }

    bool Needs(ECheckTrigger check) => Array.IndexOf(Data.CheckTrigger, check) >= 0;
}
