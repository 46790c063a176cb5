using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

public sealed class UIStoneWashPropertyItem : UIItemBase
{
    [Child] Text txt_name = null!;

    public void SetData(Stone.Data stone) => txt_name.Content = ExcelUtils.GetFormatDesc(stone);
}
