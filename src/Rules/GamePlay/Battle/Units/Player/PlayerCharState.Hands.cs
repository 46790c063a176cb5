using Engine.Paths;
using Engine.Physics;

namespace GamePlay.Battle;

// What the hero can reach, and what of that he has his hands at.
public sealed partial class PlayerCharState
{
    /// <summary>The distance that a hero who stands bent down reaches from his middle.</summary>
    public const float ArmLength = 1.7f;

    /// <summary>The room that somebody needs beyond the usual to be seen while the hero bends over him.</summary>
    public const float Bow = 0.5f;

    /// <summary>The distance to a thing before the hero that his gun touches.</summary>
    const float GunReach = 3.3f;

    /// <summary>The distance to a thing that a hero reaches behind his back.</summary>
    const float BackReach = 2.6f;

    /// <summary>The least distance for which the hero lifts his feet.</summary>
    const float ShortestStep = 0.2f;

    /// <summary>The distance to a place within which the hero has arrived.</summary>
    const float Arrived = 0.01f;

    /// <summary>The distance for which the hero steps back without turning round: he would only flinch.</summary>
    const float Backwards = 0.8f;

    /// <summary>Areas of the map in which the hero stands.</summary>
    readonly List<MapTriggerCheck> triggerTypes = [];

    public bool IsStanding => curState is EUnitState.Idle or EUnitState.Attack;

    /// <summary>The hero stands, or leans against a locked door. Who still steps up to what he searches isn't there yet.</summary>
    public bool IsAtRest => MoveDir == Vector2.Zero && !IsFalling && !IsSteppingUp;

    /// <summary>
    /// The distance that the hero's vehicle reaches to each side; 0 on foot. All that he does, and who goes with him, keeps so much further away.
    /// </summary>
    public float Girth => curVehicle == null ? 0 : curVehicle.mCollider.Bounds.Center.X - curVehicle.mCollider.Bounds.Min.X;

    /// <summary>The hero runs the last steps to what he searches, though nobody steers him.</summary>
    bool IsSteppingUp => IsShown(RunAnim) && StateMachine?.IsCurState<PlayerCharState_Idle>() == true;

    /// <summary>
    /// The thing that needs the hero's hands and still has something for him: the one that he has begun with, or the nearest. Null while he moves.
    /// </summary>
    public MapTriggerCheck? AtHand
    {
        get
        {
            // An opponent may stop on a ladder to shoot, but searches on his feet.
            if (!IsStanding || !isMainPlayer && IsClimbing) return null;
            MapTriggerCheck? nearest = null;
            foreach (MapTriggerCheck area in triggerTypes)
            {
                if (!area.NeedsHands || area.IsFinish || !IsInReach(area)) continue;
                if (area.IsGoingOn) return area;
                if (nearest == null || DistanceTo(area) < DistanceTo(nearest)) nearest = area;
            }
            return nearest;
        }
    }

    /// <summary>The hero pays for a door, calls the ship or does something else that lasts only as long as he stays where he is.</summary>
    public bool IsKept => triggerTypes.Exists(static area => area.KeepsHim);

    public void AddTriggerType(MapTriggerCheck area) => triggerTypes.Add(area);
    public void RemoveTriggerType(MapTriggerCheck area) => triggerTypes.Remove(area);

    /// <summary>An area of a kind in which the hero stands and which still has something for him.</summary>
    /// <param name="turns">He reaches it also when he turns round to shoot before he has begun.</param>
    public MapTriggerCheck? CheckTriggerType(MapTriggerType type, bool turns = false) =>
        triggerTypes.Find(area => area.TriggerType == type && !area.IsFinish && IsInReach(area, turns));

    /// <summary>Whether the hero stands where one searches a thing: there is room for one.</summary>
    public bool IsAt(SearchPointBase point) => triggerTypes.Exists(area => area is MapSearchArea search && search.Point == point);

    /// <summary>
    /// Lets the hero step up to what he searches, or out of it, unless something keeps him where he stands. He has begun as soon as his gun touched
    /// it.
    /// </summary>
    public void StepToHand(float deltaTime)
    {
        bool isBusy = IsShown(SearchAnim) || IsSteppingUp;
        MapTriggerCheck? area = isBusy && !IsKept ? AtHand : null;
        float step = area == null ? 0 : FindStep(area);
        if (step != 0) SetPosition(GetPosition() + new Vector2(Math.Clamp(step, -RealSpeed * deltaTime, RealSpeed * deltaTime), 0));
        // Turned round, its driver might no longer reach what he has begun with.
        curVehicle?.Roll(MathF.Abs(step) > Arrived);
        if (isBusy && !isInVehicle) ShowStepToHand(step);
    }

    void ShowStepToHand(float step)
    {
        if (IsSteppingUp && MathF.Abs(step) < Arrived)
        {
            BendDown();
        }
        else if (!IsSteppingUp && MathF.Abs(step) > ShortestStep)
        {
            // Bent down he would slide there.
            TurnTo(step, Backwards);
            SetSpineAnim(BodyTrack, RunAnim, true);
        }
    }

    /// <summary>
    /// How far the hero has to go to the right until he has his hands at a thing, and one sees what they do. Less than nothing leads to the left.
    /// </summary>
    float FindStep(MapTriggerCheck area)
    {
        float from = GetPosition().X - area.Owner.Position.X, standOff = StandOff(area), missing = MathF.Abs(from) - standOff;
        bool isHidden = area is MapSearchArea && !isInVehicle && missing < (IsSteppingUp ? 0 : -ShortestStep);
        if (missing <= 0 && !isHidden) return 0;
        // Over the middle of it he goes back to where he came from.
        float side = from != 0 ? MathF.Sign(from) : faceSide == EFaceSide.Right ? -1 : 1;
        float step = side * standOff - from;
        if (isHidden && FindRoadBeside(GetPosition(), step) == null)
        {
            // Where he can't stand, he goes to the other side of the thing.
            step = -side * standOff - from;
            if (FindRoadBeside(GetPosition(), step) == null) return 0;
        }
        if (!GetOpenWays().HasFlag(step > 0 ? Directions.Right : Directions.Left)) return 0;
        // An opponent reaches it from where he stands, too.
        return isMainPlayer || !IsTaken(GetPosition() + new Vector2(step, 0)) ? step : 0;
    }

    /// <summary>The distance at which the hero stops before a thing. Into a vehicle he steps.</summary>
    float StandOff(MapTriggerCheck area) => area.TriggerType switch
    {
        MapTriggerType.Vehicle => 0,
        MapTriggerType.Survivor => Girth + ArmLength + Bow,
        _ => Girth + ArmLength,
    };

    /// <summary>
    /// Whether a thing is near enough, with no shut door in between, unless that is what the hero wants to open. What he has begun with he reaches
    /// also when he turns round to shoot.
    /// </summary>
    bool IsInReach(MapTriggerCheck area, bool turns = false)
    {
        if (!area.NeedsHands) return true;
        float way = area.Owner.Position.X - GetPosition().X, distance = MathF.Abs(way);
        bool isAhead = area.IsGoingOn || !turns && way > 0 == (faceSide == EFaceSide.Right);
        if (distance > Girth + (isAhead ? GunReach + area.WalkUp : BackReach)) return false;
        return area.TriggerType == MapTriggerType.Block
            || !Space.Cast(GetFixedPosition(), new(way, 0), distance, out _, Layers.Mask(Constants.LAYER_BLOCK_TO_PLAYER));
    }

    public float DistanceTo(MapTriggerCheck area) => MathF.Abs(area.Owner.Position.X - GetPosition().X);
}
