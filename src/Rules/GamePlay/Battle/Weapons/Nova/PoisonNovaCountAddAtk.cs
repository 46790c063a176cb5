namespace GamePlay.Battle;

/// <summary>Every cloud there is makes all of them stronger.</summary>
[Effect("PoisonNovaCountAddAtk")]
public sealed class PoisonNovaCountAddAtk : ParamEffect<PoisonNovaCountAddAtk.Data>
{
    SkillObj? skill;

    /// <summary>Clouds that count.</summary>
    int curCount;

    /// <summary>Clouds beyond the limit.</summary>
    int extraCount;

    public override void OnCreate(EffectCreateData createData) => skill = createData.owner.GetSkillObj(createData.skillId);

    public override void AddEffect(string? strParam, UnitState owner)
    {
        Strengthen(-curCount);
        base.AddEffect(strParam, owner);
        // A link keeps each of them in the list twice.
        int clouds = skill?.fireBulletList.Distinct().Count() ?? 0;
        curCount = Math.Min(clouds, data.maxCount);
        extraCount = clouds - curCount;
        Strengthen(curCount);
    }

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnCreateBullet)
        {
            if (curCount >= data.maxCount)
            {
                extraCount++;
                return;
            }
            curCount++;
            Strengthen(1);
        }
        else if (context.eventType == EEffectEvent.OnRemoveBullet)
        {
            if (extraCount > 0)
            {
                extraCount--;
                return;
            }
            curCount--;
            Strengthen(-1);
        }
    }

    /// <summary>Adds the upgrade so many times, or takes it away again.</summary>
    void Strengthen(int times)
    {
        if (data.skillId <= 0) return;
        for (int i = 0; i < times; i++) skill?.AddExtSkillKeyId(data.skillId);
        for (int i = 0; i > times; i--) skill?.RemoveExtSkillKeyId(data.skillId);
    }

    public record struct Data
    {
        /// <summary>The upgrade for each cloud.</summary>
        public int skillId;
        public int maxCount;
    }
}
