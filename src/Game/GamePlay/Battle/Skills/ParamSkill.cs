namespace GamePlay.Battle;

/// <summary>A skill with numbers of its own in its row.</summary>
public abstract class ParamSkill<TParam> : SkillObj where TParam : struct, IAdditionOperators<TParam, TParam, TParam>
{
    public TParam paramData { get; protected set; }
}
