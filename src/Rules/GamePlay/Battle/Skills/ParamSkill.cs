using ConfigData;

namespace GamePlay.Battle;

/// <summary>A skill with numbers of its own in its row.</summary>
public abstract class ParamSkill<TParam> : SkillObj where TParam : struct
{
    public TParam paramData { get; private set; }

    public override void OnInit(UnitState owner, Skill.Data data)
    {
        base.OnInit(owner, data);
        RefreshParamData();
    }

    protected void RefreshParamData() => paramData = Params.Sum<TParam>(Data.Param);
}
