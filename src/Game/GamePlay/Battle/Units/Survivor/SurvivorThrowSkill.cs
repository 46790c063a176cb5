namespace GamePlay.Battle;

/// <summary>Whoever waits for the ship throws what he finds.</summary>
[Skill("SurvivorThrowSkill")]
public sealed class SurvivorThrowSkill : ThrowSkill
{
    public override void TriggerRound()
    {
        owner.SetFaceSide(owner.GetPosition().X > target!.GetPosition().X ? EFaceSide.Left : EFaceSide.Right);
        base.TriggerRound();
        owner.SetSpineAnim(0, "atk", false);
        owner.AddSpineAnim(0, "idle2", true);
    }
}
