using Engine.Paths;
using Engine.Physics;

namespace GamePlay.Battle;

// What he can reach, and what of that he has his hands at.
public sealed partial class PlayerCharState
{
    /// <summary>From his middle to that of a thing that his gun touches, and of one behind his back.</summary>
    const float GunReach = 3.3f, BackReach = 2.6f;

    /// <summary>Bent down he reaches so far.</summary>
    const float ArmLength = 1.7f;

    /// <summary>For less he doesn't lift his feet, and so near he is there.</summary>
    const float ShortestStep = 0.2f, Arrived = 0.01f;

    /// <summary>Areas of the map in which he stands.</summary>
    readonly List<MapTriggerCheck> triggerTypes = [];

    public bool IsStanding => curState is EUnitState.Idle or EUnitState.Attack;

    /// <summary>He runs the last steps to what he searches, though nobody steers him.</summary>
    bool IsSteppingUp => IsShown(RunAnim) && StateMachine?.IsCurState<PlayerCharState_Idle>() == true;

    /// <summary>The nearest thing that needs his hands and still has something for him; null while he moves.</summary>
    public MapTriggerCheck? AtHand
    {
        get
        {
            if (!IsStanding) return null;
            MapTriggerCheck? nearest = null;
            foreach (MapTriggerCheck area in triggerTypes)
                if (area.NeedsHands && !area.IsFinish && IsInReach(area) && (nearest == null || DistanceTo(area) < DistanceTo(nearest))) nearest = area;
            return nearest;
        }
    }

    /// <summary>He pays for a door, calls the ship or does something else that lasts only as long as he stays where he is.</summary>
    public bool IsKept => triggerTypes.Exists(static area => area.KeepsHim);

    public void AddTriggerType(MapTriggerCheck area) => triggerTypes.Add(area);
    public void RemoveTriggerType(MapTriggerCheck area) => triggerTypes.Remove(area);

    /// <summary>An area of a kind in which he stands and which still has something for him.</summary>
    public MapTriggerCheck? CheckTriggerType(MapTriggerType type) => triggerTypes.Find(area => area.TriggerType == type && !area.IsFinish && IsInReach(area));

    /// <summary>He searches as soon as his gun touches a thing, and steps up to it meanwhile, unless something keeps him where he stands.</summary>
    public void StepToHand(float deltaTime)
    {
        if (!IsShown(SearchAnim) && !IsSteppingUp) return;
        (int side, Directions way) = faceSide == EFaceSide.Right ? (1, Directions.Right) : (-1, Directions.Left);
        float missing = AtHand is { } area && !IsKept && GetOpenWays().HasFlag(way) ? DistanceTo(area) - ArmLength : 0;
        if (missing > 0) SetPosition(GetPosition() + new Vector2(side * MathF.Min(missing, RealSpeed * deltaTime), 0));
        // Bent down he would slide there.
        if (IsSteppingUp ? missing < Arrived : missing > ShortestStep && !isInVehicle) SetSpineAnim(BodyTrack, IsSteppingUp ? SearchAnim : RunAnim, true);
    }

    /// <summary>No shut door is in between, unless that is what he wants to open.</summary>
    bool IsInReach(MapTriggerCheck area)
    {
        if (!area.NeedsHands) return true;
        float way = area.Owner.Position.X - GetPosition().X, distance = MathF.Abs(way);
        bool isAhead = way > 0 == (faceSide == EFaceSide.Right);
        return distance <= (isAhead ? GunReach + area.WalkUp : BackReach)
            && (area.TriggerType == MapTriggerType.Block || !Space.Cast(GetFixedPosition(), new(way, 0), distance, out _, Layers.Mask(Constants.LAYER_BLOCK_TO_PLAYER)));
    }

    public float DistanceTo(MapTriggerCheck area) => MathF.Abs(area.Owner.Position.X - GetPosition().X);
}
