namespace ConfigData;

/// <summary>What the hero can climb into.</summary>
public class Vehicle : Table<Vehicle, int, Vehicle.Data>
{
    public class Data : Row
    {
        [Label("载具id")] public int ID;
        [Label("种族")] public ERace Race;
        [Label("名称"), TextKey] public string? Name;
        [Label("预制体"), AssetPath] public string? Prefab;
        [Label("缩放")] public float Scale;
        [Label("我方移速")] public float PlayerSpeed; // replaces the driver's own
        [Label("敌方移速")] public float EnemySpeed;
        [Label("禁止楼梯")] public bool NoStair;
        [Label("血量百分比")] public float HpRatio; // of the hit points that it is given
    }
}
