namespace GamePlay.Panel;

/// <summary>How far the player is with what a head or frame asks for.</summary>
/// <param name="unlocked">He can wear it.</param>
/// <param name="current">What he has done; never more than <paramref name="target"/>.</param>
/// <param name="target">What it takes.</param>
/// <param name="name">What it is about, where numbers don't tell.</param>
public readonly record struct UnlockState(bool unlocked, int current, int target, string name = "")
{
    public static UnlockState YesOrNo(bool unlocked, string name = "") => new(unlocked, unlocked ? 1 : 0, 1, name);
    public static UnlockState Count(int current, int target) => new(current >= target, Math.Clamp(current, 0, target), target);
}
