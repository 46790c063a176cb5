namespace GamePlay.Battle;

/// <summary>A ring of blades that is called once and stays for the whole battle.</summary>
[Skill("LightSaberSkill")]
public sealed class LightSaberSkill : OrbitingSkill
{
    public override void OnTrigger()
    {
        base.OnTrigger();
        NoOnTrigger = true;
    }
}
