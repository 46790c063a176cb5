/*
 * Runs a cycle of waiting and growing. PlayAtkAnim starts the animation, whose startScale event
 * calls DoScale; this sets isScaling, and OnUpdate then hands its time to Grow until the ring is
 * done. The wait counter stands still while a ring grows, so the time from one animation start to
 * the next is the wait plus the growth.
 */
using Engine.Animation;

namespace GamePlay.Battle;

/// <summary>A cloud that sends out a ring of poison time and again.</summary>
[Bullet("PoisonNovaBullet")]
public sealed class PoisonNovaBullet : BulletState
{
    readonly Action doScale;
    ParamData paramData;
    SceneObject goRing = null!;
    Animator animNova = null!;
    bool isScaling;
    float grown, scaleCd;

    public PoisonNovaBullet() => doScale = DoScale;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        collider!.Enabled = false;
        goRing = refCollector!.GetObj<SceneObject>("goRing")!;
        goRing.SetActive(false);
        animNova = refCollector.GetComp<Animator>("goNova")!;
        animNova.Get<AnimEventRelease>()!.SetOnEvent("startScale", doScale);
        isScaling = false;
        scaleCd = 0;
        paramData = Params.Sum<ParamData>(Data.Param);
    }

    public override void OnStart()
    {
        base.OnStart();
        PlayAtkAnim();
    }

    public override void OnUpdate(float dt)
    {
        if (isScaling)
        {
            Grow(dt);
            return;
        }
        scaleCd += dt;
        if (scaleCd < paramData.scaleCd) return;
        // Keeps what is over: with a wait of 2 and the counter at 2.05, the next wait begins at
        // 0.05.
        scaleCd -= paramData.scaleCd;
        PlayAtkAnim();
    }

    public override void OnHit(UnitState unit) => SingleDamage(unit);

    void PlayAtkAnim() => animNova.Play("atk");

    /// <summary>The ring starts: each one can hit everybody once.</summary>
    void DoScale()
    {
        hitRecords.Clear();
        collider!.Enabled = true;
        collider.Owner.LocalScale = Vector2.Zero;
        isScaling = true;
        grown = 0;
        goRing.SetActive(true);
        // The visible ring has its full size at once; only the collider grows from zero.
        goRing.LocalScale = new(paramData.scaleMax, paramData.scaleMax);
    }

    void Grow(float dt)
    {
        // The call that reaches scaleTime still returns here, so the collider keeps its full size
        // until the next update. With scaleTime 0.5, grown 0.4 and dt 0.2, grown stops at 0.5 and
        // the factor at 1. A scaleTime of 0 skips the division.
        if (grown < paramData.scaleTime)
        {
            grown = MathF.Min(grown + dt, paramData.scaleTime);
            collider!.Owner.LocalScale = new Vector2(paramData.scaleMax, paramData.scaleMax) * (grown / paramData.scaleTime);
            return;
        }
        isScaling = false;
        collider!.Enabled = false;
        goRing.SetActive(false);
    }

    public record struct ParamData
    {
        /// <summary>Seconds that a ring grows.</summary>
        public float scaleTime;

        /// <summary>A ring's size at its end.</summary>
        public float scaleMax;

        /// <summary>Seconds between two rings.</summary>
        public float scaleCd;
    }
}
