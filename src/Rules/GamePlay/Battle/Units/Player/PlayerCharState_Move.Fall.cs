using Engine.Physics;

namespace GamePlay.Battle;

// How a hero steps off an edge and comes down.
public sealed partial class PlayerCharState_Move
{
    /// <summary>The force that pushes the hero off an edge.</summary>
    const float FALL_FORCE_RADIO = 20;

    /// <summary>How many times its first force the push to the side loses in a second: it is over after a third of one.</summary>
    const float FALL_FORCE_REDUCE = 3;

    /// <summary>The height of a fall, below 0, from which on the hero has left the floor on which he stood, and others stop him.</summary>
    const float FALL_MIN_DIS_Y = -0.3f;
    const float FALL_VELOCITY_Y_MIN = -10;
    const float FALL_VELOCITY_X_MAX_ABS = 2;
    const float LongestFall = 5;

    /// <summary>Frames a second for which the forces are meant.</summary>
    const float ForceRate = 60;

    /// <summary>The hero has landed hard and gets up.</summary>
    bool forceAniming;

    /// <summary>The hero has left the floor on which he stood: from now on floors stop him.</summary>
    bool isFallHasGround;
    float fallStartY, fallDuration;
    Vector2 fallForce, beforeForce, beforeVelocity;

    public bool IsFalling => moveState == EPlayerMoveState.Fall;

    Body Body => player.CharRigidbody2D;

    /// <summary>Holds the hero while the battle stands still, also in the air.</summary>
    public void Pause()
    {
        if (!IsFalling) return;
        (beforeForce, beforeVelocity) = (Body.Force, Body.Velocity);
        Body.Type = BodyType.Static;
    }

    public void Resume()
    {
        if (!IsFalling) return;
        Body.Type = BodyType.Dynamic;
        (Body.Force, Body.Velocity) = (beforeForce, beforeVelocity);
    }

    /// <summary>Holds a hero who has died, or won, wherever he is.</summary>
    public void Hold()
    {
        forceAniming = false;
        player.collider.RemoveExcludeLayers(Constants.LAYER_GROUND);
        if (!IsClimbing) EnterStateHorizontal();
        Body.Velocity = Vector2.Zero;
        Body.Type = BodyType.Static;
    }

    void StartFall(int side)
    {
        player.StopRepel();
        moveState = EPlayerMoveState.Fall;
        isFallHasGround = false;
        fallDuration = 0;
        fallStartY = player.GetPosition().Y;
        fallForce = new(side * FALL_FORCE_RADIO, -2);
        player.MoveDir = Vector2.Zero;
        player.HasGravity = true;
        player.charObj!.SetShadowActive(false);
        player.collider.AddExcludeLayers(Constants.LAYER_GROUP_GROUND);
        Push();
    }

    void Fall()
    {
        if (forceAniming) return;
        fallForce.X = MathF.CopySign(MathF.Max(MathF.Abs(fallForce.X) - FALL_FORCE_REDUCE * FALL_FORCE_RADIO * Time.Delta, 0), fallForce.X);
        Body.Velocity = new(Math.Clamp(Body.Velocity.X, -FALL_VELOCITY_X_MAX_ABS, FALL_VELOCITY_X_MAX_ABS), MathF.Max(Body.Velocity.Y, FALL_VELOCITY_Y_MIN));
        bool isDeep = player.GetPosition().Y - fallStartY < FALL_MIN_DIS_Y;
        if (!isFallHasGround && isDeep)
        {
            isFallHasGround = true;
            player.collider.RemoveExcludeLayers(Constants.LAYER_GROUND);
            player.SetSpineAnim(0, player.FallAnim, true, 0.1f);
        }
        Push();
        Engine.Paths.Cell below = CellUnder(player.GetPosition(), StepDown);
        if (TileAt(below) != null)
        {
            player.collider.RemoveExcludeLayers(Constants.LAYER_GROUP_GROUND);
            if (isDeep)
            {
                Crouch();
                return;
            }
            player.SetPosition(player.GetPosition() with { Y = TopOf(below) });
            Land();
        }
        else
        {
            fallDuration += Time.Delta;
            if (fallDuration < LongestFall) return;
            fallDuration = 0;
            player.BackToBornPos();
        }
    }

    void Push() => Body.Force += fallForce * (Time.Delta * ForceRate);

    void Crouch()
    {
        forceAniming = true;
        player.SetSpineAnim(0, player.CrouchAnim, false);
        AudioMgr.Instance.PlaySound3D("land", player.GetPosition());
        player.After(player.GetSpineAnimLength(player.CrouchAnim), () =>
        {
            if (!forceAniming) return;
            forceAniming = false;
            Land();
        }, "PlayerCharState_Move crouch");
    }

    void Land()
    {
        EnterStateHorizontal();
        if (player.MoveCommand == Vector2.Zero) player.OnEndMove();
        else Run(true);
    }
}
