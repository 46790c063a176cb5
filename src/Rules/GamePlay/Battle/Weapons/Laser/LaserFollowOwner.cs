/*
 * On a summon event, sets FollowOwner on the summoned laser, whose own update then moves it after
 * the hero at his speed.
 */
namespace GamePlay.Battle;

/// <summary>Lasers go where their hero goes.</summary>
[Effect("LaserFollowOwner")]
public sealed class LaserFollowOwner : BaseEffect
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnSummonChar && context.summonChar is LaserCharState laser) laser.FollowOwner = true;
    }

    public override void AddEffect(string? strParam, UnitState owner) { }
}
