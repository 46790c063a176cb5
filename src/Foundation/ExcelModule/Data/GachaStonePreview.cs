/*
 * Lists gems under their own Id; the slot is a plain column, not the key, so one slot can have
 * several rows.
 */
namespace ConfigData;

/// <summary>Gems to come, by slot of equipment.</summary>
public class GachaStonePreview : Table<GachaStonePreview, int, GachaStonePreview.Data>
{
    public class Data : Row
    {
        [Label("id")] public int Id;
        [Label("部位")] public EEquipPart Part;
        [Label("描述"), TextKey] public string? Desc;
        [Label("参数")] public string? Args;
    }
}
