using Engine.Animation;
using Engine.Physics;
using Engine.Tweens;

namespace GamePlay.Battle;

// How one sees the hero come down to where he stands already. Nobody waits for that: he can be steered and hit meanwhile.
public sealed partial class PlayerCharState
{
    /// <summary>The height from which a hero drops into a battle.</summary>
    const float DropHeight = 3;

    /// <summary>The height from the hero's feet to above his antenna.</summary>
    const float Height = 3.2f;

    /// <summary>What is seen of the hero is still in the air.</summary>
    bool isComingDown;

    /// <summary>Lets the hero drop into the battle, from the ceiling where that is low. Whoever hangs on a ladder has arrived.</summary>
    public void Arrive()
    {
        if (dead || !IsOnFloor()) return;
        bool isInside = Space.Cast(GetPosition() + new Vector2(0, Height), Vector2.UnitY, DropHeight, out RayHit ceiling, Layers.Mask(Constants.LAYER_GROUP_GROUND));
        ComeDown(GetPosition() + new Vector2(0, isInside ? ceiling.Distance : DropHeight));
    }

    void ComeDown(Vector2 from)
    {
        float height = from.Y - GetPosition().Y;
        if (height <= 0) return;
        PickUpBody();
        SceneObject body = charObj!.goRoot!;
        body.Position = from;
        SetInAir(true);
        // Whoever shoots goes on with that: each shot comes with its animation, and would be lost if he showed another one.
        if (curState != EUnitState.Attack) SetSpineAnim(BodyTrack, FallAnim, true);
        drop = Tween.MoveLocal(body, Vector2.Zero, MathF.Sqrt(2 * height / Fall)).Ease(Ease.InQuad).OnComplete(Land);
    }

    /// <summary>Hides the hero's shadow while he is in the air: it would hang there with him.</summary>
    void SetInAir(bool on)
    {
        isComingDown = on;
        charObj!.SetShadowActive(!on && !IsFalling && !IsClimbing);
    }

    void Land()
    {
        SetInAir(false);
        AudioMgr.Instance.PlaySound3D("land", GetPosition());
        // He may have begun to shoot, or have stepped off an edge.
        if (!IsShown(FallAnim) || IsFalling) return;
        if (curState == EUnitState.Move) SetSpineMove();
        else GetUp();
    }

    /// <summary>Shows how the hero stands or runs, once he is down.</summary>
    void ShowStance(string animation) => SetSpineAnim(BodyTrack, isComingDown ? FallAnim : animation, true);

    void GetUp()
    {
        SetSpineAnim(BodyTrack, CrouchAnim, false);
        AddSpineAnim(BodyTrack, IdleAnim, true);
    }
}
