namespace GamePlay.Battle;

/// <summary>For a while after a critical hit the blades of the ring have upgrades, such as a faster turn.</summary>
[Effect("LightsaberCritAddRotate")]
public sealed class LightsaberCritAddRotate : ParamEffect<LightsaberCritAddRotate.Data>
{
    SkillObj? skill;
    bool isActive;
    float remainTime;

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnTriggerRound)
        {
            End();
        }
        else if (context.eventType == EEffectEvent.OnAtkCrit && CommonUtils.CheckRatio(data.ratio))
        {
            if (!isActive) Begin(context.skill);
            remainTime = data.time;
        }
    }

    public override void Update(float deltaTime)
    {
        if (!isActive) return;
        remainTime -= deltaTime;
        if (remainTime <= 0) End();
    }

    void Begin(SkillObj skill)
    {
        isActive = true;
        this.skill = skill;
        foreach (BulletState blade in skill.fireBulletList)
            foreach (int id in data.bulletIds ?? []) blade.AddExtBulletKeyId(id);
    }

    void End()
    {
        isActive = false;
        if (skill == null) return;
        foreach (BulletState blade in skill.fireBulletList)
            foreach (int id in data.bulletIds ?? []) blade.RemoveExtBulletKeyId(id);
    }

    public record struct Data
    {
        /// <summary>The chance that a critical hit does it.</summary>
        public float ratio;

        /// <summary>Seconds since the last one.</summary>
        public float time;
        /// <summary>The upgrades: rows of the bullets' table whose numbers are added to a blade's.</summary>
        public List<int>? bulletIds;
    }
}
