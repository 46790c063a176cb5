namespace GamePlay.Battle;

/// <summary>A wave that grows as long as it lives. What it does to those it meets is up to the effects of its skill.</summary>
[Bullet("PoisonNovaBlastBullet")]
public sealed class PoisonNovaBlastBullet : BulletState
{
    float scaleMax;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        collider!.Enabled = false;
        collider.Owner.LocalScale = Vector2.Zero;
        scaleMax = Params.Sum<ParamData>(Data.Param).scaleMax;
    }

    public override void OnStart()
    {
        base.OnStart();
        collider!.Enabled = true;
    }

    public override void OnUpdate(float dt)
    {
        float scale = scaleMax * timeElapsed / fullDuration;
        collider!.Owner.LocalScale = new(scale, scale);
    }

    public record struct ParamData
    {
        /// <summary>The blast's size at its end.</summary>
        public float scaleMax;
    }
}
