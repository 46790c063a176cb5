using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>What one of the stones does that may come out of a recast.</summary>
public sealed class UIStoneWashPropertyItem : UIItemBase
{
    [Child] Text txt_name = null!;

    public void SetData(Stone.Data stone) => txt_name.Content = ExcelUtils.GetFormatDesc(stone);
}
