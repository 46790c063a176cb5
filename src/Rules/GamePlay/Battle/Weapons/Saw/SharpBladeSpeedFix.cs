namespace GamePlay.Battle;

/// <summary>Blades have upgrades, such as more speed, until they hit for the first time.</summary>
[Effect("SharpBladeSpeedFix")]
public sealed class SharpBladeSpeedFix : ParamEffect<SharpBladeSpeedFix.Data>
{
    public override void Apply(in EffectContext context)
    {
        if (data.bulletIds == null || context.bullet is not { } blade) return;
        if (context.eventType == EEffectEvent.OnCreateBullet)
        {
            foreach (int id in data.bulletIds) blade.AddExtBulletKeyId(id);
        }
        else if (context.eventType == EEffectEvent.OnHit)
        {
            foreach (int id in data.bulletIds) blade.RemoveExtBulletKeyId(id);
        }
    }

    public record struct Data
    {
        /// <summary>The upgrades: rows of the bullets' table whose numbers are added to a blade's.</summary>
        public List<int>? bulletIds;
    }
}
