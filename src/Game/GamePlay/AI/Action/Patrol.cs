/*
 * Makes a RoadWalker from the character on init, starts it on execute and moves it on with each
 * update.
 */
namespace GamePlay.AI;

/// <summary>Walks about on the roads.</summary>
public sealed class Patrol : RobotAction
{
    RoadWalker walker = null!;

    protected override void OnInit()
    {
        base.OnInit();
        walker = new(pcs!);
    }

    protected override void OnExecute()
    {
        // A walker that cannot start ends the action as failed.
        if (!walker.Start()) EndAction(false);
    }

    protected override void OnUpdate() => walker.Walk();
}
