namespace GamePlay.Battle;

/// <summary>Blades pull in whom they hit.</summary>
[Effect("SharpBladeSuctionForce")]
public sealed class SharpBladeSuctionForce : ParamEffect<SharpBladeSuctionForce.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context.eventType != EEffectEvent.OnHit) return;
        Vector2 place = context.isBomb ? context.bomb!.GetPosition() : context.bullet!.GetPosition();
        context.target!.OnRepel(place, -data.force, Vector2.Zero);
    }

    public record struct Data
    {
        /// <summary>The speed at which they begin to move.</summary>
        public int force;
    }
}
