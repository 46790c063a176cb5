namespace GamePlay.AI;

/// <summary>Lets an opponent of a match walk about on the roads.</summary>
public sealed class Patrol : RobotAction
{
    Wanderer wanderer = null!;

    protected override void OnInit()
    {
        base.OnInit();
        wanderer = new(pcs!);
    }

    protected override void OnExecute()
    {
        if (!wanderer.Start()) EndAction(false);
    }

    protected override void OnUpdate() => wanderer.Walk();
}
