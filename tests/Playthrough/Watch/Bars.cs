using System.Numerics;
using Engine.Drawing;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Sees to it that one can read in a match how everybody is: no bar or name lies on another's, and none leaps.</summary>
sealed class Bars
{
    /// <summary>So long one may glide over another.</summary>
    const float Patience = 0.4f;

    /// <summary>Whatever lies less deep on something only touches it.</summary>
    const float Touch = 0.08f;

    /// <summary>Nothing glides further with a frame, and so much further in each second of it.</summary>
    const float Step = 0.02f, Fastest = 9;

    readonly List<(CharState One, Vector4 Bar, Vector4 Search, Vector4 Loss)> shown = [];
    readonly Dictionary<(CharState Covered, CharState By), float> since = [];
    readonly Dictionary<CharState, float> heights = [];
    readonly HashSet<(CharState, CharState)> told = [];

    /// <param name="now">The battle's time.</param>
    /// <param name="seconds">How many of them have passed since the last look.</param>
    /// <param name="tell">Takes who does what, where and how.</param>
    public void Look(float now, float seconds, Action<string, string, Vector2, string> tell)
    {
        if (BattleManager.Instance.GetModule<PVPManager>() == null) return;
        FindShown();
        foreach ((CharState one, Vector4 bar, _, _) in shown)
        {
            float height = one.hpBar!.Lift;
            if (heights.TryGetValue(one, out float before) && MathF.Abs(height - before) > Step + Fastest * seconds && told.Add((one, one)))
                tell(NameOf(one), "has a bar that leaps", one.GetPosition(), $"from {before:0.00} to {height:0.00}");
            heights[one] = height;
            foreach ((CharState other, Vector4 itsBar, Vector4 search, Vector4 loss) in shown)
                if (other != one) Compare(one, other, IsOn(itsBar, bar) || IsOn(search, bar) || IsOn(loss, bar), now, tell);
        }
        foreach (CharState one in heights.Keys)
            if (!shown.Exists(seen => seen.One == one)) heights.Remove(one);
    }

    /// <summary>The battle has stood still, and the bars may be elsewhere: they glided in the frame that halted it, too.</summary>
    public void Skip() => heights.Clear();

    void Compare(CharState one, CharState by, bool isCovered, float now, Action<string, string, Vector2, string> tell)
    {
        if (!isCovered) since.Remove((one, by));
        else if (!since.TryAdd((one, by), now) && now - since[(one, by)] is < 0 or > Patience && told.Add((one, by)))
            tell(NameOf(by), "has a bar on another's", by.GetPosition(), $"on that of {NameOf(one)}");
    }

    void FindShown()
    {
        shown.Clear();
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
        {
            if (unit is not CharState { dead: false, hpBar: { } bar } one || Area.IsEmpty(bar.Bounds)) continue;
            PlayerCharState? hero = one as PlayerCharState;
            shown.Add((one, bar.Bounds, hero?.SearchBarBounds ?? default, one.charObj!.hurtSign?.Bounds ?? default));
        }
    }

    static bool IsOn(Vector4 area, Vector4 bar) =>
        !Area.IsEmpty(area) && Area.Both(area, bar) is var both && both.Z - both.X > Touch && both.W - both.Y > Touch;

    static string NameOf(CharState one) => one is PlayerCharState { PlayerName: not "" } opponent ? opponent.PlayerName : $"{one.GetType().Name} {one.Id}";
}
