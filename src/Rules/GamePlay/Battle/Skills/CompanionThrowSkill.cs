namespace GamePlay.Battle;

/// <summary>How friends of the hero throw: they look at their target, swing, and stand at ease again.</summary>
public abstract class CompanionThrowSkill(string ease) : ThrowSkill
{
    public override void TriggerRound()
    {
        owner.TurnTo(target!.GetPosition());
        base.TriggerRound();
        owner.SetSpineAnim(0, "atk", false);
        owner.AddSpineAnim(0, ease, true);
    }
}

/// <summary>Pets throw what they are made of.</summary>
[Skill("PetThrowSkill")]
public sealed class PetThrowSkill() : CompanionThrowSkill("idle");

/// <summary>Whoever waits for the ship throws what he finds.</summary>
[Skill("SurvivorThrowSkill")]
public sealed class SurvivorThrowSkill() : CompanionThrowSkill("idle2")
{
    /// <summary>Whether a survivor may throw now: not while he steps out of the hero, for he would slide.</summary>
    public override bool CheckTrigger() => owner is SurvivorState { IsWalking: false } && base.CheckTrigger();

    /// <summary>
    /// Lets the throw sound: a survivor's body belongs to the map and has no <see cref="CharObj"/>, without which a shot makes no sound by itself.
    /// </summary>
    public override void AddBullet()
    {
        PlayAtkSound();
        base.AddBullet();
    }
}
