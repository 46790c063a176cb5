namespace GamePlay.Battle;

/// <summary>Where a bullet is on its way.</summary>
public sealed class BulletTweenData
{
    /// <summary>The arc on which the bullet flies: where it begins, the point towards which it bends, and where it ends.</summary>
    public Vector2 posStart, posControl, posEnd;

    /// <summary>The bullet's place at the end of the last frame.</summary>
    public Vector2 posLast;
    public Vector2 dir;

    /// <summary>The places, in the last frame and in this one, of a bullet that keeps to the screen, in its pixels.</summary>
    public Vector2 screenLast, screenCur;

    /// <summary>The direction of a homing bullet, in degrees from up.</summary>
    public float curAngle;

    /// <summary>The degrees that a homing bullet can turn in a second.</summary>
    public float curRotateSpeed;

    /// <summary>The turn with which the bullet starts.</summary>
    public float startAngle;

    /// <summary>The caster's point to which the bullet sticks.</summary>
    public string followPoint = Constants.BATTLE_POINT_MIDDLE_KEY;
}
