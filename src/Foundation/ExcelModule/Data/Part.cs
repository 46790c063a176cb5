/*
 * Rows are keyed by the EEquipPart slot itself, not by a number, and give its name and two icons.
 */
namespace ConfigData;

/// <summary>The slots for equipment.</summary>
public class Part : Table<Part, EEquipPart, Part.Data>
{
    public class Data : Row
    {
        [Label("装备部位")] public EEquipPart Part;
        [Label("名称"), TextKey] public string? Name;
        [Label("宝石icon"), AssetPath] public string? Icon;
        [Label("部位icon"), AssetPath] public string? EquipIcon;
    }
}
