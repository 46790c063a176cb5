namespace GamePlay.Battle;

/// <summary>Ice that jumps on grows with each jump.</summary>
[Effect("IceThrowBombBulletJump")]
public sealed class IceThrowBombBulletJump : ParamEffect<IceThrowBombBulletJump.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (context is { eventType: EEffectEvent.OnCreateBullet, bullet: IceJumpThrowBullet ice }) ice.SetEffectData(data.scale);
    }

    public record struct Data
    {
        /// <summary>What multiplies the size of the ice with each jump.</summary>
        [Latest] public float scale;
    }
}
