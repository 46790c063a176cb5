namespace ConfigData;

/// <summary>The table in use of those that have the columns of <see cref="CDifDelta"/>: factors on the hit points of enemies.</summary>
public class DifDelta1 : Table<DifDelta1, int, DifDelta1.Data>
{
    public class Data : Row
    {
        [Label("章节id")] public int Id; // chapters since the one with which it begins
        [Label("非付费用户怪物生命系数")] public float NoIap;
        [Label("付费用户怪物生命系数")] public float Iap;
    }
}
