using System.Numerics;
using Engine.Drawing;
using Engine.Skeletons;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>What one sees of somebody, and whether it is so.</summary>
static class Looks
{
    const float Faint = 0.1f;

    /// <summary>Two who stand closer than this are hard to tell apart.</summary>
    const float HalfSeen = 0.45f;

    /// <summary>Heroes are wider, and each of them matters.</summary>
    const float HeroSeen = 1.4f;

    /// <summary>What figures have in front of their heads.</summary>
    static readonly string[] faces = ["head", "face", "eye"];

    /// <summary>A device's beams are nobody's: whoever fires them is nowhere to be seen.</summary>
    public static bool HasBody(CharState one) => one.spineAnim != null || one.animator != null;

    public static bool IsSeen(CharState one) =>
        one.prefab.IsActive && one.charObj is { } body && body.goRoot is not { IsActive: false } && body.fade is not { Alpha: < Faint }
        && (one.spineAnim is { IsAtWork: true, Alpha: > Faint } || one.animator is { IsAtWork: true });

    /// <summary>He comes into sight, or goes out of it.</summary>
    public static bool Fades(CharState one) => one.charObj?.fade is { Alpha: < 1 } || one.spineAnim is { Alpha: < 1 };

    public static bool IsIcy(CharState one) => one.spineAnim?.Material?.GetFloat("_Freeze") > 0;

    public static bool HasShadow(CharState one) => one.charObj?.transShadow is { IsActive: true };

    /// <summary>What his body does.</summary>
    public static string MovementOf(CharState one) => one.spineAnim?.Current(0)?.AnimationName ?? one.animator?.State?.Name ?? "";

    /// <summary>A movement that plays once is over, and he stays as it has left him.</summary>
    public static bool HasStopped(CharState one) => one.spineAnim?.Current(0) is { Loops: false, Animation: { } movement } entry && entry.Time >= movement.Length;

    public static bool IsHurt(CharState one) => one.hpBar != null && one.resource.hp < one.chaProp.hp && Ways.IsOut(one);

    public static bool HasBar(CharState one) => one.hpBar is { goRoleBar.IsActive: true };

    public static bool IsBarWrong(CharState one) => HasBar(one) && MathF.Abs(one.hpBar!.spriteRoleHp.Material!.GetFloat("_FillAmount") - one.HpRate) > 0.02f;

    /// <summary>One of them covers the other: one sees only half of him.</summary>
    public static bool IsIn(CharState one, CharState other)
    {
        Vector2 way = one.GetPosition() - other.GetPosition();
        return one != other && !other.dead && HasBody(other) && IsSeen(other) && MathF.Abs(way.X) < HalfSeen && MathF.Abs(way.Y) < HalfSeen;
    }

    /// <summary>One sees that there are two heroes, but not who is who.</summary>
    public static bool RestsInHero(CharState one) => one is PlayerCharState { IsAtRest: true } && FindHeroes(one, HeroSeen).Any(static other => other.IsAtRest);

    /// <summary>One sees a single hero where there are two.</summary>
    public static bool IsHidden(CharState one) => FindHeroes(one, HeroSeen / 2).Any();

    static IEnumerable<PlayerCharState> FindHeroes(CharState one, float near) => BattleManager.Instance.units.units.Values.OfType<PlayerCharState>()
        .Where(other => other != one && !other.dead && Vector2.Distance(one.GetPosition(), other.GetPosition()) < near);

    /// <summary>Where his face is in the battle; null when it isn't to be seen.</summary>
    public static Vector4? FaceOf(CharState one)
    {
        if (!IsSeen(one) || one.spineAnim is not { Pose: { } pose } body) return null;
        int slot = faces.Select(pose.Data.FindSlot).FirstOrDefault(static slot => slot >= 0, -1);
        if (slot < 0 || pose.GetAttachment(slot) is not PictureAttachment picture) return null;
        return Area.Around(picture.Min, picture.Max, pose[pose.Data.Slots[slot].Bone] * Matrix3x2.CreateScale(body.ScaleX, 1) * body.Owner.ToWorld);
    }
}
