namespace ConfigData;

/// <summary>The table of this kind that is in use.</summary>
public class DifDelta1 : Table<DifDelta1, int, DifDelta1.Data>
{
    public class Data : Row
    {
        [Label("章节id")] public int Id; // chapters since the start of the test
        [Label("非付费用户怪物生命系数")] public float NoIap;
        [Label("付费用户怪物生命系数")] public float Iap;
    }
}
