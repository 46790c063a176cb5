using ConfigData;
using Engine.Animation;
using Engine.Drawing;
using Engine.Paths;
using Engine.Physics;
using Engine.Skeletons;
using Engine.Templates;
using Engine.UI;

namespace GamePlay.Battle;

/// <summary>A character's body. It serves one character after the other.</summary>
public sealed class CharObj : Component
{
    /// <summary>The light on the edge of an opponent in a match.</summary>
    static readonly Color RivalColor = new(1, 0.61f, 0.8f);

    Vector2 originOffset, originShadowPos;
    float reach;
    bool hasShadow;

    public SpineInternalSkinSwapper? swapper;
    public InvincibleBlinkEffect? blinkEffect;
    public FreezeEffect? freezeEffect;
    public HitReaction? hitReaction;
    public CapsuleCollider? charCapsuleCollider2D;
    public BoxCollider? charBoxCollider2D;
    public Body? charRigidbody2D;
    public SceneObject? transAnimator;
    public SkeletonRenderer? spineAnim;
    public Animator? animator;
    public PathSeeker? seeker;
    public HpBar? hpBar;

    /// <summary>What only heroes have: an edge that sets them off from the crowd, a sign of what hurt them, a dome after a revive.</summary>
    public SkeletonRim? rim;
    public HurtSign? hurtSign;
    public ReviveShield? reviveShield;
    public SceneObject? transShadow;

    /// <summary>Fades somebody with all that surrounds him, such as a hero's shield.</summary>
    public CanvasGroup? fade;

    /// <summary>All that is seen of the character.</summary>
    public SceneObject? goRoot;

    /// <summary>Where the hero has to come for a hidden enemy to appear.</summary>
    public EnemyWaitBornCheck? waitBornCheck;

    /// <summary>The radius of the body, which is a circle for ranges.</summary>
    public float radius;

    /// <summary>Where the middle of that circle lies from the feet.</summary>
    public Vector2 offset;

    [NotInTemplate] public CharState? charState;

    /// <summary>An event of a frame animation, with the animation's name where it is known.</summary>
    public event Action<string, string>? onAnimEvent;

    /// <summary>The collider's place when the character faces left.</summary>
    public Vector2 OriginColliderOffset { get; private set; }

    /// <summary>Makes the body longer, so that it begins so far below the feet.</summary>
    public void ReachDown(float depth)
    {
        if (charBoxCollider2D is not { } box) return;
        float more = depth - reach;
        reach = depth;
        box.Size += new Vector2(0, more);
        OriginColliderOffset -= new Vector2(0, more / 2);
    }

    public Collider? GetCollider() => charBoxCollider2D ?? (Collider?)charCapsuleCollider2D;

    /// <summary>Called by frame animations.</summary>
    public void OnAnimEvent(string animEvent) => onAnimEvent?.Invoke("", animEvent);

    public void SetFaceSide(EFaceSide faceSide)
    {
        Vector2 mirror = new(faceSide == EFaceSide.Right ? -1 : 1, 1);
        offset = originOffset * mirror;
        if (transShadow != null) transShadow.LocalPosition = originShadowPos * mirror;
    }

    /// <summary>Fades the whole figure. While it only blinks, the skeleton pales alone before its bright edge.</summary>
    public void SetAlpha(float alpha)
    {
        if (spineAnim != null) spineAnim.Alpha = alpha;
        if (rim != null) rim.Alpha = alpha;
        if (transShadow?.Get<SpriteRenderer>() is { } shadow) shadow.Alpha = alpha;
    }

    /// <summary>Shows the shadow, or hides it. Whoever flies has none: his template switches it off.</summary>
    public void SetShadowActive(bool active) => transShadow?.SetActive(active && hasShadow);

    /// <summary>
    /// Shows who is who in a match, where all wear such suits: the player alone has a white edge and ring, and a heart before his bar. The others have
    /// their names.
    /// </summary>
    public void SetRival(bool isRival, string name)
    {
        Color color = isRival ? RivalColor : Color.White;
        if (rim != null) rim.Color = color;
        if (transShadow?.Get<SpriteRenderer>() is { } ring) ring.Color = color;
        hpBar?.SetRival(isRival, name);
    }

    /// <summary>Makes the body as new for the next character.</summary>
    public void Reset(CharState next)
    {
        charState = next;
        ReachDown(0);
        SetFaceSide(EFaceSide.Left);
        SetShadowActive(true);
        goRoot?.SetActive(true);
        hpBar?.Owner.SetActive(true);
        waitBornCheck?.Owner.SetActive(false);
        reviveShield?.Owner.SetActive(false);
        if (fade != null) fade.Alpha = 1;
        if (spineAnim != null)
        {
            spineAnim.Color = Color.White;
            spineAnim.Order = 0;
            SetAlpha(1);
            spineAnim.ScaleX = 1;
            spineAnim.Owner.LocalAngle = 0;
        }
        if (charRigidbody2D is not { } body) return;
        body.Type = BodyType.Dynamic;
        body.Velocity = body.Force = Vector2.Zero;
        body.ExcludedLayers = 0;
    }

    /// <summary>Puts on a suit and takes the gun that belongs to it.</summary>
    public void Dress(int suit, int weaponSkin, bool useHalloweenSkin)
    {
        PointFollower? muzzle = Get<ReferenceCollector>()?.GetComp<PointFollower>(Constants.BATTLE_POINT_FIRE_KEY);
        if (muzzle != null && SkinSlot.Get(SkinSuit.Get(suit)!.Rifle) is { } rifle) (muzzle.Slot, muzzle.Point) = (rifle.FireSlot!, rifle.FirePoint!);
        swapper!.Dress(suit, weaponSkin, useHalloweenSkin);
        freezeEffect?.Refresh();
    }

    protected override void OnCreated()
    {
        originOffset = offset;
        originShadowPos = transShadow?.LocalPosition ?? default;
        hasShadow = transShadow is { IsOn: true };
        OriginColliderOffset = GetCollider()?.Offset ?? default;
    }
}
