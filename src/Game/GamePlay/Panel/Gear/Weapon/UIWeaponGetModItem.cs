using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A mod that has just been found, with what it does.</summary>
public sealed class UIWeaponGetModItem : UIItemBase
{
    UIWeaponModItem goIcon = null!;
    Text txtDesc = null!;

    public override void Awake()
    {
        goIcon = BindItem<UIWeaponModItem>("goIcon")!;
        txtDesc = MComponent.GetComp<Text>("txtDesc")!;
    }

    public void SetModId(int modId)
    {
        goIcon.SetData(new(modId, isUnlock: true, showDetail: false, canJump: false));
        txtDesc.Content = ExcelUtils.GetDesc(BattleLearn.Get(WeaponMod.Get(modId)!.LearnId)!);
    }
}
