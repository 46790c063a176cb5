using Engine.Paths;

namespace GamePlay.Battle;

// How a survivor gets from place to place: along the roads, through all doors.
public sealed partial class MapSurvivor
{
    /// <summary>Less is no way to go.</summary>
    const float ShortestWay = 0.01f;
    const float FarewellSeconds = 1.6f;

    /// <summary>Points that are still to come.</summary>
    List<Vector2> rescuedPath = [], found = [];
    bool isToExtraction, isMoving;

    /// <summary>Says goodbye and runs to the landing place.</summary>
    public void ToExtraction()
    {
        ShowHint("seeYou");
        BattleTimerMgr.AddSingleTimer(FarewellSeconds, EndSpeech);
        SetLayer(true);
        survivorState.SetSpineAnim(0, "run", true);
        isToExtraction = survivorState.place.IsAway = true;
        MapObj map = MapObj.Instance;
        if (!MoveToPos(map.transExtraction.Position + new Vector2(map.GetExtractionX(), 0))) OnMoveEnd();
    }

    /// <returns>False where he is already, or when no way leads there: he only ends the one that he is on.</returns>
    public bool MoveToPos(Vector2 target)
    {
        seeker.Find(Owner.Position, target, found);
        if (PathSeeker.Length(found) < ShortestWay) return false;
        (rescuedPath, found) = (found, rescuedPath);
        rescuedPath.RemoveAt(0);
        return isMoving = true;
    }

    public override void OnUpdate(float deltaTime)
    {
        if (isSpeaking) goHintRoot.SetActive(CanSpeak);
        if (!isMoving) return;
        if (rescuedPath.Count > 0)
        {
            Vector2 way = rescuedPath[0] - Owner.Position;
            float distance = way.Length(), step = Constants.SURVIVOR_MOVE_SPEED * deltaTime;
            Owner.Position += distance > step ? way * (step / distance) : way;
            survivorState.TurnTo(way.X, 0.02f * distance);
            survivorState.ShowStep(way, "run");
            // Only at the point itself: who cut the corner at a ladder's end, or stopped short of it, would stand above the floor or in it.
            if (distance <= step) rescuedPath.RemoveAt(0);
        }
        if (rescuedPath.Count == 0) OnMoveEnd();
    }

    void OnMoveEnd()
    {
        isMoving = false;
        survivorState.OnMoveEnd();
        if (!isToExtraction) return;
        isToExtraction = false;
        IsRescued = true;
        survivorState.OnSurvivorArriveExtraction();
        survivorState.SetSpineAnim(0, "idle2", true);
    }
}
