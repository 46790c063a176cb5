using Engine.Drawing;

namespace GamePlay.Battle;

// Where one sees who he is.
public partial class EnemyCharState
{
    /// <summary>So far below the highest point a face begins.</summary>
    const float Forehead = 0.5f;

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
}
