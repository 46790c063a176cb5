namespace GamePlay.AI;

/// <summary>Looks around until the tree has something to do.</summary>
public sealed class SearchMove : RobotAction;
