namespace GamePlay.Battle;

/// <summary>Blades that stand still grow, as far as their room has space for them: nobody sees what cuts beyond its floor.</summary>
[Effect("SharpBladeFreezePosScale")]
public sealed class SharpBladeFreezePosScale : SharpBladeWatch<SharpBladeFreezePosScale.Data>
{
    /// <summary>As a share of the size that they fly with: then one is as high as a hero.</summary>
    const float Largest = 2;

    public override void Update(float deltaTime)
    {
        for (int i = 0; i < blades.Count; i++)
        {
            BulletState blade = blades[i];
            if (!blade.MissToFreezePos) continue;
            int before = Steps(counts[i]);
            counts[i] += deltaTime;
            if (Steps(counts[i]) is var steps && steps == before) continue;
            float size = blade.skill.Data.BulletScale * MathF.Min(1 + data.scale * steps, Largest);
            blade.prefab!.LocalScale = new(size, size);
            StandOnFloor(blade);
        }
    }

    static void StandOnFloor(BulletState blade)
    {
        if (blade.collider is not { } body || !MapObj.FindGround(blade.GetPosition(), out Vector2 ground)) return;
        blade.SetPosition(blade.GetPosition() + new Vector2(0, MathF.Max(0, ground.Y - body.Bounds.Min.Y)));
    }

    int Steps(float seconds) => data.interval > 0 ? (int)(seconds / data.interval) : 0;

    public record struct Data
    {
        /// <summary>Seconds until they grow by the next step, and that step as a share of their size.</summary>
        public float interval, scale;
    }
}
