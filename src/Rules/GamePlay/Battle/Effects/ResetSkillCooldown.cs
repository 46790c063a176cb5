namespace GamePlay.Battle;

/// <summary>Once it has fired, the skill may be ready again at once.</summary>
[Effect("ResetSkillCooldown")]
public sealed class ResetSkillCooldown : ParamEffect<ResetSkillCooldown.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnTriggerEnd || !CommonUtils.CheckRatio(data.rate)) return;
        DLog.LogFormat("{0}的{1}技能cd重置了", context.caster.GetName(), ExcelUtils.GetLang(context.skill.Data.Name ?? ""));
        context.skill.FinishCD();
    }

    public record struct Data
    {
        [Latest] public float rate;
    }
}
