namespace ConfigData;

/// <summary>Ready-made pieces for stores and rewards.</summary>
public class EquipTemplate : Table<EquipTemplate, int, EquipTemplate.Data>
{
    public class Data : Row
    {
        [Label("模板id")] public int Id;
        [Label("装备id"), Key<Equip>] public int EquipId;
        [Label("品阶")] public int Quality;
        [Label("品阶等级")] public int QualityLv;
        [Label("强化等级")] public int Level;
        [Label("强化阶段")] public int Tier;
        [Label("S")] public int S; // 1 makes it an S piece
    }
}
