namespace ConfigData;

/// <summary>Passes and funds: tracks of rewards.</summary>
public class Pass : Table<Pass, int, Pass.Data>
{
    public class Data : Row
    {
        [Label("通行证ID")] public int Id;
        [Label("名字"), TextKey] public string? Name;
        [Label("商品id")] public string? ProductId; // free when empty
        [Label("购买背景"), AssetPath] public string? BuyBg;
    }
}
