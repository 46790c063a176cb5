using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using Engine.Drawing;
using Engine.UI;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>
/// Follows every sign over a battle with the eye: none is further on after a frame than it can glide, unless it was out of sight meanwhile,
/// and none comes and goes all the time. Whatever stays where it is on the map or on the screen, or changes from one to the other, doesn't glide.
/// </summary>
sealed class Leaps
{
    /// <summary>Units a battle second, and how far the middle of an arrow swings when it turns.</summary>
    const float Fastest = 16, Swing = 0.1f;

    /// <summary>What is gone for a shorter time has only flashed: the eye still looks for it there. A new sign in its picture fades in more slowly.</summary>
    const float Blink = 0.06f;

    /// <summary>Fainter, it can't be read.</summary>
    const float Faint = 0.5f;

    /// <summary>Whatever comes so often in <see cref="Often.Span"/> flickers.</summary>
    const int ManyComings = 4;

    /// <summary>It keeps no sign, and so no screen, in memory.</summary>
    readonly ConditionalWeakTable<ISign, Glimpse> glimpses = [];

    /// <summary>In the battle's own time.</summary>
    float now;

    /// <param name="seconds">The battle's own since the last look.</param>
    /// <param name="tell">Takes who does what, where and how.</param>
    public void Look(float seconds, Action<string, string, Vector2, string> tell)
    {
        now += seconds;
        Camera eye = BattleManager.Instance.sceneCamera;
        Vector2 camera = eye.Owner.Position;
        foreach (ISign sign in BattleManager.Instance.data.signs.Known)
        {
            // What the hero is told over his head goes with him, and comes with each thing that he steps on.
            if (sign is MapSearchDrop) continue;
            Vector4 area = sign.IsGone ? default : sign.Bounds;
            bool isInSight = !Area.IsEmpty(area) && (eye.Sees(new(area.X, area.Y)) || eye.Sees(new(area.Z, area.W)));
            Glimpse last = glimpses.GetOrCreateValue(sign);
            // The camera may come and go at its edge.
            last.WasBeside |= !isInSight && !Area.IsEmpty(area);
            if (!isInSight || OpacityOf(sign.Picture) < Faint) continue;
            float gone = now - last.At - seconds;
            if (gone > seconds / 2 && float.IsFinite(gone) && !last.WasBeside) last.Comings.Add(now);
            float way = Beside(WayOf(last.Area, area), camera - last.Camera);
            if (gone < Blink && way > Fastest * (now - last.At) + Swing) Tell("leaps", $"by {way:0.0}");
            // A notice comes anew with each tap that it answers.
            if (sign.Kind != ESign.Notice && last.Comings.Is(now)) Tell("flickers", "");
            (last.At, last.Area, last.Camera, last.WasBeside) = (now, area, camera, false);

            void Tell(string breach, string how)
            {
                if (last.Told.Add(breach)) tell($"{sign.Kind} {sign.Picture?.Name}", breach, new((area.X + area.Z) / 2, (area.Y + area.W) / 2), how);
            }
        }
    }

    /// <summary>The battle has stood still, and all signs may be elsewhere.</summary>
    public void Skip()
    {
        foreach ((_, Glimpse last) in glimpses) last.At = float.NegativeInfinity;
    }

    /// <summary>How far it has gone. One that only grows hasn't: an edge is where it was, or lies beyond.</summary>
    static Vector2 WayOf(Vector4 from, Vector4 to)
    {
        Vector4 way = to - from;
        return new(Least(way.X, way.Z), Least(way.Y, way.W));

        static float Least(float low, float high) => low * high <= 0 ? 0 : MathF.MinMagnitude(low, high);
    }

    /// <summary>How far a way leads beside any part of the camera's.</summary>
    static float Beside(Vector2 way, Vector2 camera)
    {
        float part = camera == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(way, camera) / camera.LengthSquared(), 0, 1);
        return Vector2.Distance(way, camera * part);
    }

    static float OpacityOf(SceneObject? thing)
    {
        float opacity = 1;
        for (; thing != null; thing = thing.Parent) opacity *= thing.Get<CanvasGroup>()?.Alpha ?? 1;
        return opacity;
    }

    /// <summary>When and where a sign was seen last.</summary>
    sealed class Glimpse
    {
        public float At { get; set; } = float.NegativeInfinity;
        public Vector4 Area { get; set; }
        public Vector2 Camera { get; set; }

        /// <summary>It has been beside the picture since.</summary>
        public bool WasBeside { get; set; }
        public Often Comings { get; } = new(ManyComings);
        public HashSet<string> Told { get; } = [];
    }
}
