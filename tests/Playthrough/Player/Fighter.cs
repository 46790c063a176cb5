using System.Numerics;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>
/// What he does with his feet: stands while there is something to shoot at, backs off while he reloads, breaks through where he would be
/// cornered, and else sees to his errands. From all of that he steps aside when a hit would cost him more than the shots that he misses.
/// </summary>
/// <param name="isCareless">He never steps aside or back.</param>
/// <param name="lovesVehicles">He drives wherever he can.</param>
sealed class Fighter(bool isCareless, bool lovesVehicles)
{
    /// <summary>Nobody likes to reload with an enemy nearer than this.</summary>
    const float Uneasy = 1.5f;

    const float TooClose = 2, FarAway = 5;

    /// <summary>From then on he goes home through whoever comes: they never end, however many he fells.</summary>
    const float Enough = 420;

    /// <summary>A way that is shorter leads into a corner.</summary>
    const float Corner = 2.5f;

    /// <summary>By so much one side has to be better for him to turn there.</summary>
    const float Uneven = 0.5f;

    const float BreakThrough = 1.3f;

    /// <summary>
    /// What it costs to stop shooting, and each second without shots, as a share of his health; and a second of walking where there is nothing to shoot at.
    /// </summary>
    const float Break = 0.005f, Silence = 0.03f, Effort = 0.001f;

    /// <summary>So far he looks along his way.</summary>
    const float Stride = 0.3f;

    static readonly float[] Steps = [0.15f, 0.3f, 0.45f, 0.6f, 0.8f, 1.2f, 1.8f];

    readonly Lookout lookout = new();
    readonly Foresight foresight = new();
    readonly Rivals rivals = new();
    readonly Errands errands = new(lovesVehicles);
    readonly Legs legs = new();

    /// <summary>Where he runs until he thinks again; null when his legs know the way. What he steps aside from comes first.</summary>
    Vector2? run, aside;

    bool canShoot;

    /// <summary>Where he fled last. He runs on as soon as both sides seem alike to him: somebody may still be behind him, just out of sight.</summary>
    Vector2 flight = Vector2.UnitX;

    /// <summary>The way back that he has chosen. Whoever breaks through a crowd doesn't turn round in it.</summary>
    Vector2 retreat;
    float retreatUntil;

    /// <summary>Thinks again about what to do.</summary>
    public void Decide(PlayerCharState hero)
    {
        float now = BattleManager.Instance.data.totalTime;
        run = null;
        lookout.Look(hero);
        if (!isCareless) rivals.Look(hero);
        if (now >= retreatUntil || hero.IsOnLadder() != (retreat.Y != 0)) retreat = Vector2.Zero;
        SkillObj? gun = hero.skills.Count > 0 ? hero.skills[0] : null;
        bool isLoaded = gun != null && (gun.isFire || gun.IsCdFinish);
        canShoot = isLoaded && BattleManager.Instance.units.FindFirstTarget(gun!) != null;
        if (hero.IsOnLadder())
        {
            bool isIdle = !errands.Follow(hero, legs, rivals);
            // Past another hero one climbs unharmed. Who turned round in him would stay in him.
            if (!isCareless && !rivals.AreAbout && retreat == Vector2.Zero) Climb(legs.Step(hero).Y, now);
            if (isIdle && rivals.AreStronger && retreat == Vector2.Zero)
                Retreat(lookout.Above < lookout.Below ? -Vector2.UnitY : Vector2.UnitY, now + BreakThrough);
            if (retreat != Vector2.Zero) run = retreat;
            return;
        }
        if (!isCareless && retreat == Vector2.Zero && !isLoaded && lookout.Nearest < Uneasy) Flee(now);
        if (retreat != Vector2.Zero) run = retreat;
        if (run == null && canShoot && !rivals.AreStronger && !(errands.IsInAHurry(hero) && (lookout.Nearest > FarAway || now > Enough))) legs.Stop();
        else if (run == null && !errands.Follow(hero, legs, rivals) && rivals.AreStronger) Flee(now);
        if (run == null && errands.IsDoneHere) run = lookout.Left.Run > lookout.Right.Run ? -Vector2.UnitX : Vector2.UnitX;
    }

    /// <summary>Where to push the stick in this frame.</summary>
    public Vector2 Step(PlayerCharState hero) => aside ?? run ?? legs.Step(hero);

    /// <summary>Compares what he is about to do with standing still, and with running to either side for a moment.</summary>
    public void Watch(PlayerCharState hero)
    {
        aside = null;
        if (isCareless || hero.IsOnLadder()) return;
        foresight.Look(hero);
        int wish = MathF.Sign(Step(hero).X);
        float stride = wish == 0 ? 0 : Stride, best = Cost(wish, stride);
        // Most of the time nothing threatens him there.
        if (Harm(wish, stride) == 0) return;
        int side = wish;
        Try(0, 0);
        foreach (float seconds in Steps)
        {
            Try(-1, seconds);
            Try(1, seconds);
        }
        if (side != wish) aside = new(side, 0);

        void Try(int way, float seconds)
        {
            float cost = Cost(way, seconds);
            if (cost < best) (best, side) = (cost, way);
        }

        float Harm(int way, float seconds) => foresight.Harm(way, seconds, hero.RealSpeed, way < 0 ? lookout.Left.Run : lookout.Right.Run);
        float Cost(int way, float seconds) => Harm(way, seconds) + (canShoot && way != 0 ? Break + seconds * Silence : seconds * Effort);
    }

    /// <summary>On a ladder there is only forwards and back.</summary>
    void Climb(float side, float now)
    {
        if (side >= 0 && lookout.Above < TooClose && lookout.Below > TooClose) Retreat(-Vector2.UnitY, now + BreakThrough);
        else if (side <= 0 && lookout.Below < TooClose && lookout.Above > TooClose) Retreat(Vector2.UnitY, now + BreakThrough);
    }

    /// <summary>To the side with more room; through the smaller crowd where he is surrounded, unless there is nowhere to go.</summary>
    void Flee(float now)
    {
        Lookout.Side left = lookout.Left, right = lookout.Right;
        float toLeft = MathF.Min(left.Run, left.Nearest), toRight = MathF.Min(right.Run, right.Nearest);
        if (MathF.Max(toLeft, toRight) > Corner)
        {
            bool isInMiddle = MathF.Abs(toLeft - toRight) < Uneven;
            if (!isInMiddle) flight = toLeft > toRight ? -Vector2.UnitX : Vector2.UnitX;
            // Between a stronger rival and a wall there is no better place.
            if (isInMiddle && rivals.AreStronger && toLeft < FarAway) legs.Stop();
            else run = flight;
            return;
        }
        bool canLeft = left.Run > left.Nearest + Corner, canRight = right.Run > right.Nearest + Corner;
        if (lookout.Count < 2 || !canLeft && !canRight) return;
        Retreat(canLeft && (!canRight || left.Count < right.Count) ? -Vector2.UnitX : Vector2.UnitX, now + BreakThrough);
    }

    void Retreat(Vector2 way, float until) => (retreat, retreatUntil) = (way, until);
}
