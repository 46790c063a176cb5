using Engine.UI;

namespace GamePlay.Panel;

/// <summary>What a slot's level gives, now and with the next one.</summary>
public sealed class UIPartLvUpPropItem : UIItemBase
{
    [Child] Text txtProp1 = null!, txtProp2 = null!;

    public void SetData(EEquipPart part)
    {
        int lv = EquipManager.Instance.GetPartLv(part);
        txtProp1.Content = Describe(part, lv);
        txtProp2.Content = Describe(part, lv + 1);
    }

    static string Describe(EEquipPart part, int lv) => Utils.FormatLanguage("Z_StoneDesc3", EquipManager.Instance.GetPartLevelData(part, lv)?.Atk ?? 0);
}
