using Engine.Drawing;

namespace GamePlay.Battle;

// Where an enemy looks, and where one sees who he is.
public partial class EnemyCharState
{
    /// <summary>The distance from the highest point down to where the face begins.</summary>
    const float Forehead = 0.5f;

    /// <summary>The distance to the side within which somebody is before an enemy, whichever way he looks.</summary>
    const float Beside = 0.45f;

    static readonly Vector2 BossFace = new(2.4f, 2), EliteFace = new(2, 1.4f);

    /// <summary>What nothing may hide of a boss or an elite: left, bottom, right, top. Empty for all others.</summary>
    public Vector4 Face
    {
        get
        {
            if (!isBoss && !isElite) return default;
            Vector2 size = isBoss ? BossFace : EliteFace;
            return Area.At(this.PointAt(Constants.BATTLE_POINT_TOP_KEY) - new Vector2(0, Forehead + size.Y / 2), size);
        }
    }

    /// <summary>Turns the enemy to whom he is after, where he stands.</summary>
    public void FaceTarget()
    {
        if ((target ?? player) is not { } prey) return;
        float way = prey.GetPosition().X - GetPosition().X;
        if (MathF.Abs(way) > Beside) Look(way);
    }
}
