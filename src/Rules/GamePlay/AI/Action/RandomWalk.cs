namespace GamePlay.AI;

/// <summary>Notes a place some steps aside, to the left and to the right by turns. On a ladder there is none.</summary>
public sealed class RandomWalk : RobotAction
{
    bool dir;

    protected override void OnExecute()
    {
        if (pcs!.IsClimbing)
        {
            EndAction(false);
            return;
        }
        float way = Dice.Play.Float(0.5f, 2) + 1;
        Board.Set("targetPos", pcs.GetPosition() + new Vector2(dir ? way : -way, 0));
        dir = !dir;
        EndAction(true);
    }
}
