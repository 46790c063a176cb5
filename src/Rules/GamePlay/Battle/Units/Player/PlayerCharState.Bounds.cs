using Engine.Drawing;

namespace GamePlay.Battle;

// The area in which one sees the hero.
public sealed partial class PlayerCharState
{
    /// <summary>The hero's width with helmet and pack, but without his gun.</summary>
    const float Width = 2;

    /// <summary>All that is seen of the hero and of what he drives: left, bottom, right, top. His bars have their own.</summary>
    public Vector4 Bounds
    {
        get
        {
            Vector2 feet = prefab.Position;
            Vector4 body = new(feet.X - Width / 2, feet.Y, feet.X + Width / 2, this.PointAt(Constants.BATTLE_POINT_TOP_KEY).Y);
            return curVehicle == null ? body : Area.Around(body, curVehicle.Bounds);
        }
    }
}
