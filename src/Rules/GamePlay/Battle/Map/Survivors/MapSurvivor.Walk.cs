namespace GamePlay.Battle;

// How a survivor gets from place to place: along the roads, through all doors.
public sealed partial class MapSurvivor
{
    /// <summary>The length of the shortest way that is worth a step.</summary>
    const float ShortestWay = 0.01f;
    const float FarewellSeconds = 1.6f;

    /// <summary>The survivor's way.</summary>
    RoadWalk path = new();

    /// <summary>The survivor's next way, while he looks for it.</summary>
    RoadWalk found = new();
    bool isToExtraction;

    /// <summary>The survivor is on his way somewhere.</summary>
    public bool IsMoving { get; private set; }

    /// <summary>Says goodbye and runs to the landing place.</summary>
    public void ToExtraction()
    {
        ShowHint("seeYou");
        BattleTimerMgr.AddSingleTimer(FarewellSeconds, EndSpeech);
        survivorState.SetSpineAnim(0, "run", true);
        isToExtraction = survivorState.companion.IsAway = true;
        MapObj map = MapObj.Instance;
        if (!MoveToPos(map.transExtraction.Position + new Vector2(map.GetExtractionX(), 0))) OnMoveEnd();
    }

    /// <returns>False where the survivor is already, or when no way leads there: he only ends the one that he is on.</returns>
    public bool MoveToPos(Vector2 target)
    {
        found.Find(seeker, Owner.Position, target, endsAtBars: false);
        if (found.LengthFrom(Owner.Position) < ShortestWay) return false;
        (path, found) = (found, path);
        return IsMoving = true;
    }

    public override void OnUpdate(float deltaTime)
    {
        if (!IsMoving && IsRescued) survivorState.MakeRoom(player!);
        if (!IsMoving) return;
        Owner.Position = path.Step(Owner.Position, Constants.SURVIVOR_MOVE_SPEED * deltaTime, out Vector2 dir);
        survivorState.Look(dir.X);
        survivorState.ShowStep(dir, "run");
        if (path.IsOver) OnMoveEnd();
    }

    void OnMoveEnd()
    {
        IsMoving = false;
        survivorState.OnMoveEnd();
        if (!isToExtraction) return;
        isToExtraction = false;
        IsRescued = true;
        survivorState.OnSurvivorArriveExtraction();
        survivorState.SetSpineAnim(0, "idle2", true);
    }
}
