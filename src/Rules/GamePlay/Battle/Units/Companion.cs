namespace GamePlay.Battle;

/// <summary>
/// The place of somebody who goes with a hero: the nearest free one beside him, whether he walks or drives. This is the one rule for
/// pets, survivors and robots, and for opponents who make room for another hero. Each of them only says how near to him it stands.
/// </summary>
public sealed partial class Companion
{
    /// <summary>The least distance for which a companion leaves his place.</summary>
    const float Tolerance = 0.25f;

    /// <summary>The distance within which a companion has arrived at his place.</summary>
    const float Arrived = 0.02f;

    /// <summary>How much nearer to a standing hero a place on his other side has to be for a companion to go there.</summary>
    const float WorthIt = 1;

    /// <summary>How much closer companions stand to each other than to a standing hero, who is drawn over them.</summary>
    const float Closer = 0.5f;

    /// <summary>The difference in height from which on two are on different floors.</summary>
    const float Step = 1;

    /// <summary>The way that the hero has to go until a lost companion looks for a way to him again.</summary>
    const float NewStart = 0.5f;

    /// <summary>The hero with whom the companion goes. Without one he stands where he wants to, and all others make room.</summary>
    public PlayerCharState? Hero;

    /// <summary>The companion is up to something else, and needs no place: nobody makes room for him.</summary>
    public bool IsAway = true;

    /// <summary>The distance beyond the companion's place that the hero may go before he is followed.</summary>
    public float Leash { get; init; }

    /// <summary>The height over the floor at which the companion flies; 0 for walkers.</summary>
    public float Height { get; init; }

    readonly CharState self;
    readonly float nearest;

    /// <summary>The place to which the companion goes, from the hero; null while he stands.</summary>
    Vector2? goal;

    /// <summary>The hero who has begun to free somebody whose place this is.</summary>
    PlayerCharState? rescuer;

    /// <summary>How far from the hero the companion's place was when he arrived there. From it on he lets the hero go as far as his leash.</summary>
    float post;

    /// <summary>The place of the hero when no way led any nearer to him.</summary>
    Vector2? gaveUpAt;

    /// <summary>The distance that the companion still has to go.</summary>
    public float Lag => goal is { } place ? Vector2.Distance(Feet, Hero!.GetPosition() + place) : 0;

    static List<Companion> Others => UnitState.BattleManager.units.companions;

    bool CanFly => Height > 0;

    /// <summary>The companion has to follow, wherever the hero goes: he is too far away, or a door has shut on him.</summary>
    bool IsLeftBehind => self.IsInDoor() || Vector2.Distance(Feet, Hero!.GetPosition()) > MathF.Max(post, Hero.Girth + nearest) + Leash + Tolerance;

    /// <summary>The hero has left the companion on a ladder or another floor, or the companion hovers in a floor between them.</summary>
    bool IsElsewhere => CanFly ? Rise > Height : !Hero!.IsClimbing && (self.IsClimbing || Rise > Step);

    /// <summary>How much higher or lower than the hero the companion is.</summary>
    float Rise => MathF.Abs(Feet.Y - Hero!.GetPosition().Y);

    Vector2 Feet => self.GetPosition() - new Vector2(0, Height);

    /// <param name="self">Whose place it is.</param>
    /// <param name="nearest">The distance that he keeps from the middle of a hero on foot.</param>
    public Companion(CharState self, float nearest)
    {
        (this.self, this.nearest) = (self, nearest);
        Others.RemoveAll(static other => other.self.isReleased);
        Others.Add(this);
    }

    /// <summary>The distance between the places of two companions.</summary>
    public static float Between(float nearest, float other) => (nearest + other) / 2 - Closer;

    /// <summary>Where the companion has to go now; null when he stands in his place, and may see to something else.</summary>
    public Vector2? Call()
    {
        if (goal == null && !HasToGo()) return null;
        Vector2 place = Find(Hero!) ?? Hero!.GetPosition();
        IsAway = false;
        gaveUpAt = null;
        goal = place - new Vector2(0, Height) - Hero!.GetPosition();
        bool hasArrived = Vector2.Distance(self.GetPosition(), place) <= Arrived;
        if (hasArrived) post = goal.Value.Length();
        if (!hasArrived && !LetsHimPass(goal.Value.Length()) && !HasJustTurned(place)) return place;
        goal = null;
        return null;
    }

    /// <summary>Where a survivor steps so that one sees him beside a hero on his floor; null when one does, or there is no room.</summary>
    public Vector2? StepOut(PlayerCharState hero)
    {
        rescuer = hero;
        Vector2? place = UnitManager.IsOnFloor(Feet.Y, hero) && IsHiddenBy(hero) ? Find(hero) : null;
        goal = place - hero.GetPosition();
        return place;
    }

    /// <summary>Lets a companion whom no way leads any nearer stay until the hero has moved on.</summary>
    public void GiveUp()
    {
        gaveUpAt = Hero?.GetPosition();
        goal = null;
    }

    /// <summary>The nearest free place beside a hero: behind him while he walks, else on either side. Null where there is no room.</summary>
    public Vector2? Find(PlayerCharState hero)
    {
        Vector2 middle = hero.GetPosition(), way = Feet - middle;
        if (hero.IsClimbing && !CanFly)
        {
            // Who only makes room stays on his floor.
            if (Hero == null && !self.IsClimbing) middle.Y = Feet.Y;
            else if (FindRung(hero, way.Y > 0 ? 1 : -1, out middle)) return middle;
        }
        float side = MathF.Abs(way.X) > Tolerance ? MathF.Sign(way.X) : SideAt(hero);
        Vector2? own = FindBeside(hero, middle, side), other = FindBeside(hero, middle, -side);
        bool isOtherNearer = !hero.HasSetOut && other is { } there && own is { } here && IsWorthIt(hero, there.X - middle.X, here.X - middle.X);
        Vector2? place = (isOtherNearer ? other : own ?? other) ?? Squeeze(side) ?? Squeeze(-side);
        return place + new Vector2(0, Height);

        // Better in somebody else than in the hero.
        Vector2? Squeeze(float side) => FindSpot(hero, middle, side * Beside(hero));
    }

    /// <summary>The side for a companion who is right in a hero. Who goes with him comes up from behind, whom he frees stands before his eyes.</summary>
    int SideAt(PlayerCharState hero)
    {
        int ahead = hero.faceSide == EFaceSide.Right ? 1 : -1;
        return Hero == null ? ahead : -ahead;
    }

    /// <summary>Whether two who stand in these places are closer to each other than there is room.</summary>
    public static bool IsIn(float room, Vector2 other, Vector2 place) => Vector2.Distance(place, other) < room - Tolerance;

    /// <summary>The distance from a hero at which one sees both. Whoever frees somebody bends down over him.</summary>
    float Beside(PlayerCharState hero) => hero.Girth + nearest + (Hero == null && rescuer == hero ? PlayerCharState.Bow : 0);

    /// <summary>Whether one wouldn't see the companion behind a hero.</summary>
    bool IsHiddenBy(PlayerCharState hero) => MathF.Abs(Feet.X - hero.GetPosition().X) < Beside(hero) - Tolerance;

    /// <summary>
    /// Whether the companion has to leave his place: the hero is too far off, has stopped in it or left him on a ladder or in a door, or somebody
    /// needs it.
    /// </summary>
    bool HasToGo()
    {
        if (IsAway) return true;
        Vector2 middle = Hero!.GetPosition();
        if (gaveUpAt is { } then && Vector2.Distance(then, middle) < NewStart && !self.IsInDoor()) return false;
        if (IsLeftBehind || IsElsewhere) return true;
        if (Hero.IsClimbing || !Hero.IsAtRest) return false;
        bool canStay = FindSpot(Hero, middle, Feet.X - middle.X) != null, isTaken = FindNeighbour(Hero, Feet - middle, Tolerance) != null;
        return IsHiddenBy(Hero) || !canStay || isTaken || Find(Hero) is { } place && IsWorthIt(Hero, place.X - middle.X, Feet.X - middle.X);
    }

    /// <summary>Whether a companion stands so much better there than here, from the hero, that he should go.</summary>
    static bool IsWorthIt(PlayerCharState hero, float there, float here)
    {
        float gain = MathF.Abs(here) - MathF.Abs(there);
        if (hero.GiantSide.IsTaken(here)) gain += GiantSide.Reach;
        if (hero.GiantSide.IsTaken(there)) gain -= GiantSide.Reach;
        return gain > WorthIt;
    }

    /// <summary>Whether the companion waits: nobody runs ahead of a hero who walks towards him, or turns back from one whom he follows.</summary>
    bool LetsHimPass(float distance)
    {
        Vector2 way = Feet - Hero!.GetPosition();
        return !Hero.IsAtRest && !IsLeftBehind && !IsElsewhere && (Vector2.Dot(way, Hero.MoveDir) > 0 || distance >= way.Length());
    }

    /// <summary>
    /// Whether the companion waits before he turns back: blows and short steps of the hero move the place to and fro. To another floor the way may
    /// begin on either side.
    /// </summary>
    bool HasJustTurned(Vector2 place) => Rise < Step && !self.CanLook(place.X - self.GetPosition().X);

    Vector2? FindBeside(PlayerCharState hero, Vector2 middle, float side)
    {
        float way = FindFree(hero, middle - hero.GetPosition(), new(side, 0));
        return FindSpot(hero, middle, side * way) ?? (CanFly && hero.IsClimbing ? middle + new Vector2(side * way, 0) : null);
    }

    /// <summary>The floor so far beside a hero. Until he sets out nobody stays in a door or beyond it; then all come through.</summary>
    Vector2? FindSpot(PlayerCharState hero, Vector2 middle, float way) => hero.HasSetOut ? self.FindRoadBeside(middle, way) : self.FindRestBeside(middle, way);

    /// <summary>
    /// Finds a free place on the hero's ladder: companions hang one below the other, or one above. When it is full the others stand beside its end.
    /// </summary>
    bool FindRung(PlayerCharState hero, float side, out Vector2 rung)
    {
        Vector2 middle = hero.GetPosition();
        float free = FindFree(hero, Vector2.Zero, new(0, side)), way = free;
        while (way > 0 && FindAt(way) == null) way -= Tolerance;
        rung = FindAt(way) ?? middle;
        return way == free;

        Vector2? FindAt(float way) => self.FindRung(middle + new Vector2(0, side * way));
    }

    /// <summary>How far from a place the first free one on a side is.</summary>
    /// <param name="start">The place, from the hero.</param>
    float FindFree(PlayerCharState hero, Vector2 start, Vector2 side)
    {
        float way = Beside(hero);
        while (FindNeighbour(hero, start + side * way, 0.01f) is { } taken)
            way = Vector2.Dot(taken.From(hero) - start, side) + RoomBeside(taken, hero);
        return way;
    }

    /// <summary>
    /// Somebody to make room for, who has his place so near to one that one would see only one of them. A hero who walks leaves behind whoever
    /// stands.
    /// </summary>
    Companion? FindNeighbour(PlayerCharState hero, Vector2 place, float tolerance)
    {
        foreach (Companion other in Others)
        {
            bool hasPlace = other is { IsAway: false, self: { dead: false, isReleased: false } } && (!hero.HasSetOut || other.goal != null);
            bool isHis = other.self != hero && (other.Hero ?? hero) == hero;
            if (hasPlace && isHis && MakesRoomFor(other) && Vector2.Distance(place, other.From(hero)) < RoomBeside(other, hero) - tolerance) return other;
        }
        return null;
    }

    /// <summary>
    /// Whether the companion makes room for another one: for whoever goes with nobody, and for those who came before him. No robot that comes and
    /// goes drives a pet to and fro.
    /// </summary>
    bool MakesRoomFor(Companion other) => other != this && (other.Hero == null || Hero != null && other.self.Id < self.Id);

    float RoomBeside(Companion other, PlayerCharState hero) => Between(nearest, other.nearest) + (hero.HasSetOut ? Closer : 0);

    /// <summary>Where the companion stands, or will stand, from the hero.</summary>
    Vector2 From(PlayerCharState hero) => ((Hero ?? rescuer) == hero ? goal : null) ?? Feet - hero.GetPosition();
}
