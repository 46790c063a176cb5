using ConfigData;

namespace GamePlay.Battle;

/// <summary>Fires the beams of a mission's scientific device: once, and it is gone with the last of them.</summary>
[Char("ModTaskLaserCharState")]
public sealed class ModTaskLaserCharState : CharState
{
    SkillObj mainSkill = null!;

    /// <summary>The mission has heard that the beams are gone.</summary>
    bool sended;

    public override bool CanTriggerMapPoint => false;
    public override bool IsFlying => true;

    public override void Init(int id, Character.Data data, InitArg arg)
    {
        base.Init(id, data, arg);
        layer = EBattleLayer.Enemy3;
        resource = new(Prop);
        mainSkill = skills[0];
        mainSkill.NoOnTrigger = true;
        sended = false;
    }

    public override void ReCalcChaProp() => chaProp = new(Prop);

    public override void OnBorn(InitArg arg)
    {
        base.OnBorn(arg);
        mainSkill.OnTrigger();
    }

    public override void OnSkillTriggerEnd(SkillObj skill) => CheckFinish();

    public override void OnSkillRemoveBullet(SkillObj skill) => CheckFinish();

    void CheckFinish()
    {
        if (sended || mainSkill.isFire || mainSkill.fireBulletList.Count > 0) return;
        sended = true;
        MessageCenter.Broadcast(MessageConst.PlayerCloseDevice, MessageCenter.NoArgs);
        Kill();
    }
}
