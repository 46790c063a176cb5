using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

public sealed class UIStoneWashPropertyItem : UIItemBase
{
    Text txt_name = null!;

    public override void Awake() => txt_name = MComponent.GetComp<Text>("txt_name")!;

    public void SetData(Stone.Data stone) => txt_name.Content = ExcelUtils.GetFormatDesc(stone);
}
