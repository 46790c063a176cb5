namespace GamePlay.AI;

/// <summary>Does nothing until the behaviour tree has something else for an opponent of a match.</summary>
public sealed class SearchMove : RobotAction;
