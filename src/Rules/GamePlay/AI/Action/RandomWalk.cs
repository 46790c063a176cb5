namespace GamePlay.AI;

/// <summary>
/// Notes a place some steps beside an opponent of a match, to the left and to the right by turns, but not in another hero. On a ladder and between two
/// heroes there is none.
/// </summary>
public sealed class RandomWalk : RobotAction
{
    bool dir;

    protected override void OnExecute()
    {
        float way = Dice.Play.Float(0.5f, 2) + 1;
        if (pcs!.IsTaken(GetPlace())) dir = !dir;
        if (pcs.IsClimbing || pcs.IsTaken(GetPlace()))
        {
            EndAction(false);
            return;
        }
        Board.Set("targetPos", GetPlace());
        dir = !dir;
        EndAction(true);

        Vector2 GetPlace() => pcs.GetPosition() + new Vector2(dir ? way : -way, 0);
    }
}
