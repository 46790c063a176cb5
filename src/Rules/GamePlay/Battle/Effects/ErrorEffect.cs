namespace GamePlay.Battle;

/// <summary>What stands in for an effect whose class is unknown.</summary>
public sealed class ErrorEffect : BaseEffect
{
    public override void OnCreate(EffectCreateData createData) => DLog.LogError("ErrorEffect.OnCreate 创建Effect错误");
    public override void Apply(in EffectContext context) => DLog.LogError("ErrorEffect.Apply 创建Effect错误");
    public override void AddEffect(string? strParam, UnitState owner) => DLog.LogError("ErrorEffect.AddEffect 创建Effect错误");
}
