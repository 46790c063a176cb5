namespace GamePlay.Battle;

/// <summary>Leaves a cloud of poison in a door that the hero goes through.</summary>
[Effect("PoisonNovaCrossDoor")]
public sealed class PoisonNovaCrossDoor : ParamEffect<PoisonNovaCrossDoor.Data>
{
    PoisonNovaSkill? skill;
    float lastTime = float.MinValue;

    public override void OnCreate(EffectCreateData createData)
    {
        skill = createData.owner.GetSkillObj(createData.skillId) as PoisonNovaSkill;
        MessageCenter.Register(MessageConst.PlayerCrossDoor, OnCrossDoor);
    }

    public override void OnDestroy() => MessageCenter.UnRegister(MessageConst.PlayerCrossDoor, OnCrossDoor);
    public override void Apply(in EffectContext context) { }

    void OnCrossDoor(object[] args)
    {
        float now = BattleManager.Instance.data.totalTime;
        if (skill == null || now - lastTime < data.cd) return;
        skill.AddBullet((Vector2)args[0]);
        lastTime = now;
    }

    public record struct Data
    {
        /// <summary>Seconds in which no second door gets one.</summary>
        public float cd;
    }
}
