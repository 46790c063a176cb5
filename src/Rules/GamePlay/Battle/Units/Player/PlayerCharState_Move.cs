using Engine.Paths;
using Engine.Physics;
using FrameWork.StateMachine;

namespace GamePlay.Battle;

/// <summary>
/// A hero walks where the stick points: along floors, up and down ladders, over edges. He stands on the upper edge of a road's cells.
/// </summary>
public sealed partial class PlayerCharState_Move : IStateNode
{
    /// <summary>The part of the stick's direction that has to lead up or down for a ladder: 65 degrees to either side.</summary>
    const float LadderCone = 0.4226f;

    /// <summary>The cells beside a ladder from which the hero still takes it: a step or two away nobody who points up wants anything else.</summary>
    const int LadderReach = 7;

    /// <summary>The depth below the feet at which the floor is looked for.</summary>
    const float ProbeDepth = 0.001f;

    /// <summary>The greatest depth of a step: a floor further below is reached by a fall.</summary>
    const float StepDown = 0.16f;

    /// <summary>The distance from the end of a road at which the hero stops.</summary>
    const float EdgeMargin = 0.01f;

    /// <summary>The least share of a step by which a hero gets on: with less he stands.</summary>
    const float LeastProgress = 0.1f;

    PlayerCharState player = null!;
    RoadMap roadDirTileMap = null!;
    EPlayerMoveState moveState;

    /// <summary>The hero's legs move. Against a locked door or the end of a road he doesn't run on the spot.</summary>
    bool isRunning;

    /// <summary>The player has been told since he set off that no vehicle climbs.</summary>
    bool isToldToGetOut;

    /// <summary>1 after a step up a ladder, -1 after one down.</summary>
    int climbSide;

    /// <summary>The height that the last step on a ladder should have taken the hero to.</summary>
    float climbedTo;

    /// <summary>The hero is on a ladder, also while he rests there.</summary>
    public bool IsClimbing => moveState == EPlayerMoveState.OnLadder;

    float HalfCell => roadDirTileMap.CellSize / 2;

    public void OnCreate(StateMachine machine)
    {
        player = (PlayerCharState)machine.Owner!;
        roadDirTileMap = player.roadDirTileMap;
        EnterStateHorizontal();
    }

    public void OnEnter()
    {
        isToldToGetOut = false;
        if (!IsFalling) Run(!IsClimbing);
    }

    public void OnExit() => player.MoveDir = Vector2.Zero;

    public void OnUpdate(float deltaTime)
    {
        if (IsFalling)
        {
            Fall();
        }
        else
        {
            player.MoveDir = Vector2.Zero;
            if (player.MoveCommand.Length() > 0.00001f) Go(Vector2.Normalize(player.MoveCommand), player.RealSpeed * deltaTime);
            if (IsClimbing) Run(false);
            else if (!IsFalling && isRunning != (player.MoveDir != Vector2.Zero)) Run(!isRunning);
        }
        player.curVehicle?.SetMoveDir(player.MoveDir);
        player.CheckRoom();
    }

    /// <summary>Takes the hero off a ladder, though he hasn't climbed down.</summary>
    public void GetOffLadder()
    {
        if (IsClimbing) EnterStateHorizontal();
    }

    /// <summary>Lets a hero go on to a floor who stopped on a ladder so near to it that he seems to stand there.</summary>
    public void StepOffLadder(float way)
    {
        if (!IsClimbing) return;
        Vector2 place = player.GetPosition();
        Cell cell = CellUnder(place, ProbeDepth);
        if (!roadDirTileMap.IsFloor(cell)) cell = cell with { Y = cell.Y - 1 };
        if (!roadDirTileMap.IsFloor(cell)) return;
        float floor = TopOf(cell);
        place.Y = Math.Clamp(floor, place.Y - way, place.Y + way);
        player.SetPosition(place);
        if (place.Y == floor) EnterStateHorizontal();
        player.SetSpineIdle();
    }

    void Run(bool on)
    {
        isRunning = on;
        if (on) player.SetSpineMove();
        else player.SetSpineIdle();
    }

    void EnterStateHorizontal()
    {
        moveState = EPlayerMoveState.Horizontal;
        player.collider.RemoveExcludeLayers(Constants.LAYER_GROUND_HOLE);
        player.HasGravity = true;
        player.charObj!.SetShadowActive(true);
    }

    void EnterStateLadder()
    {
        moveState = EPlayerMoveState.OnLadder;
        player.collider.AddExcludeLayers(Constants.LAYER_GROUND_HOLE);
        player.HasGravity = false;
        player.charObj!.SetShadowActive(false);
        player.CharRigidbody2D.Velocity = Vector2.Zero;
    }

    /// <summary>
    /// Lets the hero go a way, in a long frame step by step, or he would leap through doors and past ladders. Where something holds him, he only
    /// leans against it.
    /// </summary>
    void Go(Vector2 dir, float way)
    {
        Vector2 start = player.GetPosition();
        // Over an edge he drops at once: if he stopped there, he would stand in the air.
        for (float left = way; !DropsOff(dir) && left > 0; left -= HalfCell)
        {
            Walk(dir, MathF.Min(left, HalfCell));
            (player.curVehicle?.Get<Body>() ?? player.CharRigidbody2D).Settle();
        }
        if (Vector2.Distance(player.GetPosition(), start) <= way * LeastProgress) player.MoveDir = Vector2.Zero;
    }

    bool DropsOff(Vector2 dir)
    {
        if (player.isInVehicle || TileAt(CellUnder(player.GetPosition(), StepDown)) != null) return false;
        StartFall(MathF.Sign(dir.X));
        return true;
    }

    void Walk(Vector2 dir, float step)
    {
        Vector2 place = player.GetPosition();
        Cell cell = CellUnder(place, ProbeDepth);
        if (TileAt(cell) == null)
        {
            cell = CellUnder(place, StepDown);
            if (TileAt(cell) == null) return;
            place.Y = TopOf(cell);
        }
        dir = Steer(dir, cell, place);
        player.MoveDir = dir;
        if (dir.X != 0) player.curVehicle?.Turn(dir.X < 0);
        // On a ladder he sways a little, and turns only to get off.
        if (!IsNoCalcFaceSide && !IsClimbing) player.TurnTo(dir.X);
        player.SetPosition(moveState == EPlayerMoveState.OnLadder ? Climb(place, dir * step, cell) : new(LimitX(place.X, dir.X * step, cell), place.Y));
    }

    /// <summary>Turns the stick's direction into one that the road allows, and gets on and off ladders.</summary>
    Vector2 Steer(Vector2 dir, Cell cell, Vector2 place)
    {
        bool climbs = Climbs(cell, dir.Y);
        if (moveState == EPlayerMoveState.Horizontal)
        {
            if (!player.CanGoLadder)
            {
                if (climbs || SideOfLadder(cell, dir) != null) TellToGetOut();
                return new(MathF.Sign(dir.X), 0);
            }
            if (!climbs) return new(SideOfLadder(cell, dir) ?? MathF.Sign(dir.X), 0);
            EnterStateLadder();
            return dir;
        }
        if (climbs) return dir;
        // A shut lid has pushed him back: he turns round.
        if ((climbedTo - place.Y) * climbSide > ProbeDepth) climbSide = -climbSide;
        // Sideways on the ladder itself he goes off at an end: where he is at one already, else where he was going.
        if (!roadDirTileMap.IsFloor(cell))
        {
            bool isOverFloor = roadDirTileMap.IsFloor(cell with { Y = cell.Y - 1 }), isUnderFloor = roadDirTileMap.IsFloor(cell with { Y = cell.Y + 1 });
            return new(0, isOverFloor ? -1 : isUnderFloor ? 1 : climbSide);
        }
        // At a floor: out at its upper edge first, then along it.
        if (place.Y < TopOf(cell) - ProbeDepth) return Vector2.UnitY;
        EnterStateHorizontal();
        return new(MathF.Sign(dir.X), 0);
    }

    void TellToGetOut()
    {
        if (player.isMainPlayer && !isToldToGetOut) Notice.Say(Utils.GetLanguage("VehicleClimb"));
        isToldToGetOut = true;
    }

    /// <summary>Whether a ladder leads on from this cell, up or down as the stick points.</summary>
    bool Climbs(Cell cell, float way) =>
        way >= LadderCone && TileAt(cell)?.HasFlag(Directions.Up) == true && TileAt(cell with { Y = cell.Y + 1 }) != null
        || way <= -LadderCone && TileAt(cell)?.HasFlag(Directions.Down) == true && TileAt(cell with { Y = cell.Y - 1 }) != null;

    /// <summary>The side of a near ladder, to which a hero runs who wants to climb; null for none, or if he is on his way to the other side.</summary>
    int? SideOfLadder(Cell cell, Vector2 dir)
    {
        int? nearest = null;
        int reach = LadderReach;
        foreach (int side in (ReadOnlySpan<int>)[1, -1])
        {
            if (side * dir.X <= -LadderCone) continue;
            for (int distance = 1; distance <= reach; distance++)
            {
                Cell next = cell with { X = cell.X + side * distance };
                if (TileAt(next) == null) break;
                if (Climbs(next, dir.Y)) (nearest, reach) = (side, distance - 1);
            }
        }
        return nearest;
    }

    /// <summary>A step on a ladder, never beside it. It ends on the upper edge of the floor above or below.</summary>
    Vector2 Climb(Vector2 place, Vector2 way, Cell cell)
    {
        if (way.Y != 0) climbSide = MathF.Sign(way.Y);
        float center = roadDirTileMap.CenterOf(cell).X, reach = HalfCell - EdgeMargin;
        Vector2 next = new(Math.Clamp(place.X + way.X, center - reach, center + reach), place.Y + way.Y);
        // A hair below a ladder's upper end he is there, as at its lower one: he stops on the edge, never just above it.
        Cell reached = CellUnder(next, way.Y > 0 ? -ProbeDepth : ProbeDepth);
        bool isOff = true;
        if (way.Y > 0 && TileAt(reached) == null) next.Y = TopOf(cell);
        else if (way.Y < 0 && TileAt(reached) is { } ways && !ways.HasFlag(Directions.Down)) next.Y = TopOf(reached);
        else isOff = false;
        climbedTo = next.Y;
        if (isOff) EnterStateHorizontal();
        return next;
    }

    /// <summary>Where a step to the side ends: nobody leaves a cell where the road doesn't go on.</summary>
    float LimitX(float x, float way, Cell cell)
    {
        Directions ways = TileAt(cell)!.Value;
        float center = roadDirTileMap.CenterOf(cell).X, reach = HalfCell - EdgeMargin;
        if (way < 0 && !LeadsOn(cell, ways, Directions.Left, -1)) return MathF.Max(x + way, MathF.Min(x, center - reach));
        if (way > 0 && !LeadsOn(cell, ways, Directions.Right, 1)) return MathF.Min(x + way, MathF.Max(x, center + reach));
        return x + way;
    }

    /// <summary>Whether the road goes on to a side. On foot one may also drop over an edge, a vehicle stops there.</summary>
    bool LeadsOn(Cell cell, Directions ways, Directions side, int step) =>
        ways.HasFlag(side) && (!player.isInVehicle || TileAt(cell with { X = cell.X + step }) != null);

    /// <summary>Who drives and shoots looks where he shoots.</summary>
    bool IsNoCalcFaceSide => player.isInVehicle && player.skills.Exists(static skill => skill is MachineGunSkill { isFire: true, isPauseRound: false });

    Directions? TileAt(Cell cell) => roadDirTileMap.TileAt(cell);
    Cell CellUnder(Vector2 place, float depth) => roadDirTileMap.CellAt(place - new Vector2(0, depth));
    float TopOf(Cell cell) => roadDirTileMap.CenterOf(cell).Y + HalfCell;
}
