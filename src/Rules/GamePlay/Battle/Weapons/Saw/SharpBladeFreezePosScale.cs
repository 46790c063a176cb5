namespace GamePlay.Battle;

/// <summary>Blades that stand still grow, as far as their room has space for them: nobody sees what cuts beyond its floor.</summary>
[Effect("SharpBladeFreezePosScale")]
public sealed class SharpBladeFreezePosScale : SharpBladeWatch<SharpBladeFreezePosScale.Data>
{
    /// <summary>The greatest size of a blade, in multiples of the one that it flies with: then it is as high as a hero.</summary>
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
        /// <summary>Seconds until a blade grows by the next step.</summary>
        public float interval;

        /// <summary>The step by which a blade grows, as a share of its size.</summary>
        public float scale;
    }
}
