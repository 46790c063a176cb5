namespace GamePlay.Battle;

/// <summary>Blows its owner up, at his death.</summary>
[Skill("BomberSkill")]
public sealed class BomberSkill : ParamSkill<BomberSkill.ParamData>
{
    public record struct ParamData : IAdditionOperators<ParamData, ParamData, ParamData>
    {
        /// <summary>What its owner has on himself while he sprints.</summary>
        public int addBuffId;

        public static ParamData operator +(ParamData a, ParamData b) => new() { addBuffId = b.addBuffId > 0 ? b.addBuffId : a.addBuffId };
    }
}
