namespace GamePlay.Battle;

// The hero steps through a portal while everything else stands still.
public sealed partial class PlayerCharState
{
    const float PortalFadeSeconds = 0.5f;
    const float PortalSecondsPerUnit = 0.06f;
    const float PortalExitPitch = 0.8f;

    public void EnterPortal(Vector2 targetPos)
    {
        MessageCenter.Broadcast(MessageConst.BattleOperationPause, MessageCenter.NoArgs);
        BattleManager.HoldFor(this);
        hpBar?.Owner.SetActive(false);
        PauseFireSkills();
        AudioMgr.Instance.PlaySound("portal");
        spineAnim!.DOValue(1, 0, PortalFadeSeconds, Fade).OnComplete(() =>
        {
            if (!IsFighting()) return;
            float way = Vector2.Distance(GetPosition(), targetPos);
            SetPosition(targetPos);
            CheckRoom();
            TimerMgr.Instance.AddSingleTimer(way * PortalSecondsPerUnit, StepOut, "PlayerCharState portal");
        });
    }

    void StepOut()
    {
        if (!IsFighting()) return;
        AudioMgr.Instance.PlaySound("portal", PortalExitPitch);
        spineAnim!.DOValue(0, 1, PortalFadeSeconds, Fade).OnComplete(() =>
        {
            if (!IsFighting()) return;
            hpBar?.Owner.SetActive(true);
            BattleManager.LetGo(this);
            ResumeFireSkills();
            MessageCenter.Broadcast(MessageConst.BattleOperationResume, MessageCenter.NoArgs);
        });
    }

    /// <summary>
    /// Fades the hero with what he sits in and what circles him. While the battle stands still his blades would hang in the air around nobody.
    /// </summary>
    void Fade(float alpha)
    {
        (curVehicle?.fade ?? charObj!.fade!).Alpha = alpha;
        foreach (SkillObj skill in skills)
            foreach (BulletState bullet in skill.fireBulletList)
                if (bullet is OrbitingBullet blade) blade.Fade(alpha);
    }
}
