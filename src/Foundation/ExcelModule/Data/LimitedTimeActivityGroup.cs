/*
 * Each row ties a GroupId to the LimitedTimeActivity keys of its events, an array that starts
 * empty.
 */
namespace ConfigData;

/// <summary>Events that take turns.</summary>
public class LimitedTimeActivityGroup : Table<LimitedTimeActivityGroup, int, LimitedTimeActivityGroup.Data>
{
    public class Data : Row
    {
        [Label("组ID")] public int GroupId;
        [Label("活动"), Key<LimitedTimeActivity>] public int[] Actitivies = [];
    }
}
