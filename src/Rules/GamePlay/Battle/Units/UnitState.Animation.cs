using Engine.Animation;
using Engine.Skeletons;

namespace GamePlay.Battle;

// How a unit moves its body.
public abstract partial class UnitState
{
    const string AimBone = "dir", AimTarget = "Dir";

    /// <summary>The lowest angle of a weapon whose owner stands, in degrees from straight ahead: any lower, it would stick in the floor.</summary>
    const float LowestAim = -25;

    /// <summary>The distance to the side within which nobody turns to a target: two in one place push each other to and fro.</summary>
    const float InHisPlace = 0.3f;

    bool isPause;

    /// <summary>The pace of the frame animation that was asked for last.</summary>
    float animSpeed = 1;

    /// <summary>
    /// The pace of everything that moves on the unit. Whoever has died falls to the floor also while the battle stands still: his body fades
    /// meanwhile.
    /// </summary>
    float PlaySpeed => isPause && !dead || !controlState.canPlay ? 0 : battleManager.data.Speed;

    /// <summary>What carries the unit, as a vehicle or a parachute: it moves and stands still with it.</summary>
    public Animator? Carrier
    {
        get;
        set
        {
            field = value;
            RefreshAnimSpeed();
        }
    }

    public void SetSpineAnim(int track, string name, bool loop, float mixDuration = 0, float speed = 1, float trackTime = 0)
    {
        DLog.LogFormat("{0}播放动画{1} loop[{2}] mixDuration[{3}]", GetName(), name, loop, mixDuration);
        spineAnim?.SetSpineAnim(track, name, loop, mixDuration, speed, trackTime);
    }

    /// <summary>Plays an animation so many seconds after the track's present one.</summary>
    public void AddSpineAnim(int track, string name, bool loop, float delay = 0) => spineAnim?.AddSpineAnim(track, name, loop, delay);

    public void SetSpineEmpty(int track, float mixDuration) => spineAnim?.Stop(track, mixDuration);

    public bool HasSpineAnim(string animName) => spineAnim?.HasSpineAnim(animName) ?? false;

    /// <summary>The seconds that an animation lasts at its own pace.</summary>
    public float GetSpineAnimLength(string animName) => spineAnim?.GetSpineAnimLength(animName) ?? 0;

    public void SetSpineAlpha(float alpha) => charObj?.SetAlpha(alpha);

    public void SetAnimatorAnim(string name, float speed)
    {
        animSpeed = speed;
        animator?.Play(name);
        RefreshAnimSpeed();
    }

    /// <summary>Brings all animations to the pace that the battle and the unit's state allow.</summary>
    public void RefreshAnimSpeed()
    {
        if (spineAnim != null) spineAnim.Speed = PlaySpeed;
        if (animator != null) animator.Speed = PlaySpeed * animSpeed;
        if (Carrier != null) Carrier.Speed = PlaySpeed;
    }

    public virtual void Pause()
    {
        isPause = true;
        RefreshAnimSpeed();
    }

    public virtual void Resume()
    {
        isPause = false;
        RefreshAnimSpeed();
    }

    /// <summary>A named place on the unit; null when it has none of that name.</summary>
    public virtual SceneObject? GetSpinePoint(string name) => isReleased ? null : refCollector?.GetObj<SceneObject>(name);

    /// <summary>Where shots leave the weapon, and below where shells do.</summary>
    public SceneObject? GetWeaponPointFire() => charObj?.swapper?.PointFire;

    public SceneObject? GetWeaponPointShell() => charObj?.swapper?.PointShell;

    public float GetScale() => prefab.LocalScale.X;

    /// <summary>Turns the weapon, and with it the unit, towards a point; towards one below the floor only as far as there is room.</summary>
    public void UpdateBoneRotation(Vector2 targetPos)
    {
        Vector2 way = FromAim(targetPos, GetPrefabPosition());
        TurnTo(way.X, InHisPlace);
        // Degrees above straight ahead. Everybody is drawn facing left: for the bone 180 is straight ahead.
        float rise = way.LengthSquared() < 1e-30f ? 0 : MathF.Atan2(way.Y, MathF.Abs(way.X)) * (180 / MathF.PI);
        if (GetChar() is not { } walker || !walker.IsClimbing && !walker.IsAboveLadder(targetPos)) rise = MathF.Max(rise, LowestAim);
        if (spineAnim != null) SkeletonExt.UpdateBoneRotation(spineAnim, AimBone, 180 - rise);
    }

    public void ResetBoneRotation()
    {
        if (spineAnim != null) SkeletonExt.UpdateBoneRotation(spineAnim, AimBone, 180);
    }

    /// <summary>Turns the weapon, and with it the unit, by moving what the weapon points at.</summary>
    public void UpdateDirIKPosition(Vector2 targetPos)
    {
        Vector2 way = FromAim(targetPos, GetPosition()), rest = AimRest.LocalPosition;
        if (way != Vector2.Zero) way = Vector2.Normalize(way);
        TurnTo(way.X);
        float reach = MathF.Abs(rest.X);
        if (spineAnim != null) SkeletonExt.UpdateIKPosition(spineAnim, AimTarget, new(-MathF.Abs(way.X * reach), rest.Y + way.Y * reach));
    }

    public void ResetDirIKPosition()
    {
        if (spineAnim != null) SkeletonExt.UpdateIKPosition(spineAnim, AimTarget, AimRest.LocalPosition);
    }

    public virtual void HandleSpineAnimEvent(TrackEntry trackEntry, string e)
    {
        DLog.LogFormat("触发{0}的{1}动画的{2}事件.", GetName(), trackEntry.AnimationName, e);
        for (int i = 0; i < skills.Count; i++) skills[i].OnEvent(trackEntry.AnimationName, e);
    }

    public virtual void HandleSpineAnimComplete(TrackEntry trackEntry)
    {
        for (int i = 0; i < skills.Count; i++) skills[i].OnSpineAnimComplete(trackEntry.AnimationName);
    }

    public virtual void HandleAnimatorEvent(string animName, string animEvent)
    {
        DLog.LogFormat("触发{0}动画的{1}事件.", GetName(), animEvent);
        for (int i = 0; i < skills.Count; i++) skills[i].OnEvent(animName, animEvent);
    }

    SceneObject AimRest => GetSpinePoint(Constants.BATTLE_IK_DIR_KEY)!;

    Vector2 FromAim(Vector2 targetPos, Vector2 position) => targetPos - position - new Vector2(0, AimRest.LocalPosition.Y * GetScale());
}
