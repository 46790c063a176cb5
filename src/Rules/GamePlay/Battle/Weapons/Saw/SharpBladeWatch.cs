namespace GamePlay.Battle;

/// <summary>An effect that counts something for each blade that is out.</summary>
public abstract class SharpBladeWatch<TData> : ParamEffect<TData> where TData : struct
{
    protected readonly List<BulletState> blades = [];

    /// <summary>Seconds or kills, blade by blade.</summary>
    protected readonly List<float> counts = [];

    public override void Apply(in EffectContext context)
    {
        if (context.eventType == EEffectEvent.OnCreateBullet)
        {
            blades.Add(context.bullet!);
            counts.Add(0);
        }
        else if (context.eventType == EEffectEvent.OnRemoveBullet && blades.IndexOf(context.bullet!) is >= 0 and int place)
        {
            blades.RemoveAt(place);
            counts.RemoveAt(place);
        }
    }
}
