using Engine.Animation;
using Engine.Paths;
using Engine.Physics;
using Engine.Skeletons;
using Engine.Templates;

namespace GamePlay.Battle;

/// <summary>A character's body.</summary>
public sealed class CharObj : Component
{
    public SpineInternalSkinSwapper? swapper;
    public InvincibleBlinkEffect? blinkEffect;
    public FreezeEffect? freezeEffect;
    public CapsuleCollider? charCapsuleCollider2D;
    public BoxCollider? charBoxCollider2D;
    public Body? charRigidbody2D;
    public SceneObject? transAnimator;
    public SkeletonRenderer? spineAnim;
    public Animator? animator;
    public PathSeeker? seeker;
    public SceneObject? transShadow;

    /// <summary>All that is seen of the character.</summary>
    public SceneObject? goRoot;

    /// <summary>The body as a circle for ranges: its size, and where its middle lies from the feet.</summary>
    public float radius;
    public Vector2 offset;

    [NotInTemplate] public CharState? charState;
}
