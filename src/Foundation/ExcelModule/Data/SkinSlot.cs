namespace ConfigData;

/// <summary>Parts from which a suit is put together.</summary>
public class SkinSlot : Table<SkinSlot, int, SkinSlot.Data>
{
    public class Data : Row
    {
        [Label("皮肤id")] public int Id;
        [Label("名称")] public string? Name; // skin of the skeleton
        [Label("部位")] public ESkinPart Slot;
        [Label("子弹壳挂点")] public string? ShellSlot;
        [Label("子弹壳挂点")] public string? ShellPoint;
        [Label("开火挂点")] public string? FireSlot;
        [Label("开火挂点")] public string? FirePoint; // where shots leave
    }
}
