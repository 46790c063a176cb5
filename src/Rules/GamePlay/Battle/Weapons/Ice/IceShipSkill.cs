namespace GamePlay.Battle;

/// <summary>Lets ships sail along the floor, to both sides in turn. Only a talent fires it: a round never ends by itself.</summary>
[Skill("IceShipSkill")]
public sealed class IceShipSkill : SkillObj
{
    protected override string Label => "冰球-幽灵船技能";

    public override void TriggerRound()
    {
        base.TriggerRound();
        AddBullet();
    }

    public override void AddBullet()
    {
        base.AddBullet();
        LaunchToBothSides(Constants.BATTLE_POINT_BOTTOM_KEY);
    }
}
