namespace Structure;

/// <summary>How far a kind of task is: the stage in work, and what counts towards it.</summary>
public sealed class TaskStruct : SavedItem
{
    public int Stage = 1;
    public int Count;
    public ETaskSystem System;
    public ETaskType Type;
}
