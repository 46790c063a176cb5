namespace GamePlay.AI.Condition;

/// <summary>There is something to search near an opponent of a match. Notes where.</summary>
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
