namespace GamePlay.Battle;

/// <summary>Blades that stand still grow.</summary>
[Effect("SharpBladeFreezePosScale")]
public sealed class SharpBladeFreezePosScale : SharpBladeWatch<SharpBladeFreezePosScale.Data>
{
    public override void Update(float deltaTime)
    {
        for (int i = 0; i < blades.Count; i++)
        {
            BulletState blade = blades[i];
            if (!blade.MissToFreezePos) continue;
            int before = Steps(counts[i]);
            counts[i] += deltaTime;
            if (Steps(counts[i]) is var steps && steps == before) continue;
            float size = blade.skill.Data.BulletScale * (1 + data.scale * steps);
            blade.prefab!.LocalScale = new(size, size);
        }
    }

    int Steps(float seconds) => data.interval > 0 ? (int)(seconds / data.interval) : 0;

    public record struct Data
    {
        /// <summary>Seconds until they grow by the next step, and that step as a share of their size.</summary>
        public float interval, scale;
    }
}
