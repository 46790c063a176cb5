/*
 * Passes its ratio and count to a bullet at creation, and only to a PositionBombBullet, which is
 * left to carry out the repeated strike.
 */
namespace GamePlay.Battle;

/// <summary>Lightning may strike the same place again.</summary>
[Effect("CallThunderBulletAgain")]
public sealed class CallThunderBulletAgain : ParamEffect<CallThunderBulletAgain.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnCreateBullet && context.bullet is PositionBombBullet strike) strike.SetAgainData(data.ratio, data.count);
    }

    public record struct Data
    {
        public float ratio;
        public int count;
    }
}
