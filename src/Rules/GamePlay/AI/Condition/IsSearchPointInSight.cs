namespace GamePlay.AI.Condition;

/// <summary>Somewhere near there is something to search. Notes where.</summary>
public sealed class IsSearchPointInSight : RobotCondition
{
    SearchPoints points = null!;

    public override bool Check() => points.Choose();

    protected override void OnInit()
    {
        base.OnInit();
        points = new(pcs!, Board);
    }
}
