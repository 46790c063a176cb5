using System.Numerics;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>
/// What he does with his feet: stands while there is something to shoot at, backs off while he reloads or when somebody comes too near,
/// breaks through where he would be cornered, and else sees to his errands.
/// </summary>
sealed class Fighter
{
    const float TooClose = 2;

    /// <summary>Nobody likes to reload with an enemy nearer than this.</summary>
    const float Uneasy = 4;

    const float FarAway = 5;

    /// <summary>A way that is shorter leads into a corner.</summary>
    const float Corner = 2.5f;

    /// <summary>So near he slips past somebody who winds up for a charge.</summary>
    const float Sidestep = 2;

    /// <summary>Whoever runs doesn't turn on the spot.</summary>
    const float Dodge = 0.4f, Dash = 0.6f, BreakThrough = 1.3f;

    readonly Lookout lookout = new();
    readonly Errands errands = new();
    readonly Legs legs = new();
    Vector2 dash;
    float dashUntil;

    /// <summary>Thinks again about what to do.</summary>
    public void Decide(PlayerCharState hero)
    {
        float now = BattleManager.Instance.data.totalTime;
        if (now < dashUntil && hero.IsOnLadder() == (dash.Y != 0)) return;
        dash = Vector2.Zero;
        lookout.Look(hero);
        SkillObj? gun = hero.skills.Count > 0 ? hero.skills[0] : null;
        bool isLoaded = gun != null && (gun.isFire || gun.IsCdFinish);
        bool canShoot = isLoaded && BattleManager.Instance.units.FindFirstTarget(gun) != null;
        if (hero.IsOnLadder())
        {
            Climb(hero, now);
            return;
        }
        if (lookout.Charger is { } charger)
        {
            float way = charger.GetPosition().X - hero.GetPosition().X;
            // Behind his back is the safest place, for whoever gets there before he sets out.
            bool isPassable = MathF.Abs(way) < Sidestep && (charger is Boss6CharState || charger.spineAnim!.Current(0)!.AnimationName == "setout");
            Run(isPassable ? MathF.Sign(way) : -MathF.Sign(way), now + Dodge);
            return;
        }
        if (lookout.Burst is { } burst)
        {
            bool toLeft = lookout.Left.Run > 1 && (hero.GetPosition().X < burst || lookout.Right.Run < 1);
            Run(toLeft ? -1 : 1, now + Dodge);
            return;
        }
        if (lookout.Nearest < (isLoaded ? TooClose : Uneasy) && Flee(now)) return;
        if (canShoot && !(errands.IsOnTheWayHome && lookout.Nearest > FarAway)) legs.Stop();
        else errands.Follow(hero, legs);
    }

    /// <summary>Where to push the stick in this frame.</summary>
    public Vector2 Step(PlayerCharState hero) => dash != Vector2.Zero ? dash : legs.Step(hero);

    /// <summary>On a ladder there is only forwards and back.</summary>
    void Climb(PlayerCharState hero, float now)
    {
        errands.Follow(hero, legs);
        float side = legs.Step(hero).Y;
        if (side >= 0 && lookout.Above < TooClose && lookout.Below > TooClose) Run(-Vector2.UnitY, now + BreakThrough);
        else if (side <= 0 && lookout.Below < TooClose && lookout.Above > TooClose) Run(Vector2.UnitY, now + BreakThrough);
    }

    /// <summary>To the side with more room; through the smaller crowd where he is surrounded. False when there is nowhere to go.</summary>
    bool Flee(float now)
    {
        Lookout.Side left = lookout.Left, right = lookout.Right;
        float toLeft = MathF.Min(left.Run, left.Nearest), toRight = MathF.Min(right.Run, right.Nearest);
        if (MathF.Max(toLeft, toRight) > Corner)
        {
            Run(toLeft > toRight ? -1 : 1, now + Dash);
            return true;
        }
        bool canLeft = left.Run > left.Nearest + Corner, canRight = right.Run > right.Nearest + Corner;
        if (lookout.Count < 2 || !canLeft && !canRight) return false;
        Run(canLeft && (!canRight || left.Count < right.Count) ? -1 : 1, now + BreakThrough);
        return true;
    }

    void Run(int side, float until) => Run(new Vector2(side, 0), until);
    void Run(Vector2 way, float until) => (dash, dashUntil) = (way, until);
}
