namespace ConfigData;

/// <summary>Pieces of equipment.</summary>
public class Equip : Table<Equip, int, Equip.Data>
{
    public class Data : Row
    {
        [Label("装备ID")] public int Id;
        [Label("名称"), TextKey] public string? Name;
        [Label("图标"), AssetPath] public string? Icon;
        [Label("皮肤ID")] public int[] SkinId = []; // icons by quality, when it has several
        [Label("部位"), Key<Part>] public EEquipPart Part;
        [Label("类型")] public int Type;
        [Label("关联普攻技能")] public int SkillId;
        [Label("关联特殊技能")] public int SpecialSkillId;
        [Label("S魔法属性"), Key<EquipProperty>] public int Func1; // for the rare S pieces
        [Label("蓝魔法属性"), Key<EquipProperty>] public int Func2; // from quality 3
        [Label("紫魔法属性"), Key<EquipProperty>] public int Func3; // from quality 4
        [Label("橙魔法属性"), Key<EquipProperty>] public int Func4; // from quality 5
        [Label("红魔法属性"), Key<EquipProperty>] public int Func5; // from quality 6
        [Label("S描述"), TextKey] public string? Desc1;
        [Label("蓝描述"), TextKey] public string? Desc2;
        [Label("紫描述"), TextKey] public string? Desc3;
        [Label("橙描述"), TextKey] public string? Desc4;
        [Label("红描述"), TextKey] public string? Desc5;
    }
}
