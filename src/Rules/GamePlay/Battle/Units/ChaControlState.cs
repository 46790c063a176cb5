/*
 * Adds up permissions with AND, so one false blocks that right, and origin, all true, changes
 * nothing in a sum.
 */
namespace GamePlay.Battle;

/// <summary>What a unit may do.</summary>
public record struct ChaControlState(bool canMove, bool canRotate, bool canUseSkill, bool canPlay)
{
    public static readonly ChaControlState origin = new(true, true, true, true);

    /// <summary>
    /// Overwrites this struct in place; copies made earlier keep their values.
    /// </summary>
    public void Origin() => this = origin;

    /// <summary>What both allow.</summary>
    public static ChaControlState operator +(ChaControlState a, ChaControlState b) =>
        new(a.canMove && b.canMove, a.canRotate && b.canRotate, a.canUseSkill && b.canUseSkill, a.canPlay && b.canPlay);
}
