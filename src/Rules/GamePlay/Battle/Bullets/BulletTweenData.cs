namespace GamePlay.Battle;

/// <summary>Where a bullet is on its way.</summary>
public sealed class BulletTweenData
{
    /// <summary>An arc: from, over, to.</summary>
    public Vector2 posStart, posControl, posEnd;

    /// <summary>At the end of the last frame.</summary>
    public Vector2 posLast;
    public Vector2 dir;

    /// <summary>For bullets that keep to the screen, in its pixels.</summary>
    public Vector2 screenLast, screenCur;

    /// <summary>Where a homing bullet heads, in degrees from up, and how many it can turn in a second.</summary>
    public float curAngle, curRotateSpeed;

    /// <summary>The turn with which the bullet starts.</summary>
    public float startAngle;

    /// <summary>The caster's point to which the bullet sticks.</summary>
    public string followPoint = Constants.BATTLE_POINT_MIDDLE_KEY;
}
