namespace ConfigData;

/// <summary>Ways to get things, as the info popup lists them.</summary>
public class ObtainConfig : Table<ObtainConfig, int, ObtainConfig.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id; // also where the button leads
        [Label("获取名称名称"), TextKey] public string? Desc;
        [Label("跳转方法")] public string? Func;
    }
}
