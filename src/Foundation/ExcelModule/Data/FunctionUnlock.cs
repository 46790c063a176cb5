namespace ConfigData;

/// <summary>When features of the game appear and open. One without a row is always open.</summary>
public class FunctionUnlock : Table<FunctionUnlock, EFunction, FunctionUnlock.Data>
{
    public class Data : Row
    {
        [Label("功能ID")] public EFunction ID;
        [Label("可显示参数")] public EParamType ShowParam; // None shows it when it opens
        [Label("可显示参数数据")] public int[] ShowParamArgs = [];
        [Label("参数1")] public EParamType Param1;
        [Label("参数数据1")] public int[] ParamArgs1 = []; // 99999 is a level that nobody reaches
        [Label("参数2")] public EParamType Param2;
        [Label("参数数据2")] public int[] ParamArgs2 = [];
        [Label("名称(语言表)"), TextKey] public string? Name;
        [Label("解锁提示")] public bool HasUnlock; // announced with a popup
        [Label("解锁图标"), AssetPath] public string? UnlockIcon;
        [Label("解锁UI开始缩放")] public float UnlockScaleStart;
        [Label("解锁UI结束缩放")] public float UnlockScaleFinish;
        [Label("解锁飞向")] public EFunction UnlockFlyTo; // whose button the icon flies to
    }
}
