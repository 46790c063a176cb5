using Engine.Drawing;

namespace GamePlay.Battle;

// Where a bar lies when others are in its place.
public sealed partial class HpBar
{
    /// <summary>Units a second with which it glides to another row.</summary>
    const float GlideSpeed = 9;

    /// <summary>Seconds that a bar stays in a row that it had to take: whoever fights is pushed to and fro.</summary>
    const float Stay = 0.8f;

    /// <summary>The gap between two bars, one above the other.</summary>
    const float Gap = 0.05f;

    /// <summary>The free room that a bar wants at each side before it comes down again.</summary>
    const float Slack = 0.4f;

    /// <summary>How far over its own place the bar is to lie. Null while it doesn't show.</summary>
    float? row;
    float sinceMoved;

    /// <summary>How far over its own place the bar lies now.</summary>
    public float Lift
    {
        get => goRoleBar.Position.Y - Owner.Position.Y;
        private set => goRoleBar.Position = Owner.Position + new Vector2(0, value);
    }

    /// <summary>Looks for the lowest row that is free, and glides there.</summary>
    /// <param name="taken">Where others lie.</param>
    /// <param name="more">What lies beside the bar, and has to move with it.</param>
    /// <returns>Where it will lie; empty while it doesn't show.</returns>
    public Vector4 FindRow(List<Vector4> taken, Vector4 more, float seconds)
    {
        Vector4 area = Bounds;
        bool isNew = row == null;
        if (Area.IsEmpty(area))
        {
            row = null;
            return default;
        }
        Vector4 home = Move(Area.Around(area, more), -Lift);
        Vector4 wanted = row > 0 ? home + new Vector4(-Slack, 0, Slack, 0) : home;
        float free = FindFree(taken, wanted), goal = row ?? free;
        bool isTaken = FindMet(taken, Move(home, goal)) != null;
        sinceMoved = isTaken ? 0 : sinceMoved + seconds;
        if (isTaken || sinceMoved >= Stay) goal = free;
        row = goal;
        Lift = isNew ? goal : Lift + Math.Clamp(goal - Lift, -GlideSpeed * seconds, GlideSpeed * seconds);
        return Move(home, goal);
    }

    /// <summary>Brings the bar back to its own place, for whoever has it next.</summary>
    void LeaveRow()
    {
        row = null;
        Lift = 0;
    }

    /// <summary>How far up the first row is where the area meets nothing.</summary>
    static float FindFree(List<Vector4> taken, Vector4 home)
    {
        float lift = 0;
        while (FindMet(taken, Move(home, lift)) is { } other) lift = other.W + Gap - home.Y;
        return lift;
    }

    static Vector4? FindMet(List<Vector4> taken, Vector4 place)
    {
        foreach (Vector4 other in taken)
            if (Area.Meet(other, place)) return other;
        return null;
    }

    static Vector4 Move(Vector4 area, float up) => area + new Vector4(0, up, 0, up);
}
