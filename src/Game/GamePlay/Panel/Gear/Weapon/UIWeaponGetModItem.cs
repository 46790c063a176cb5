using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A mod that has just been found, with what it does.</summary>
public sealed class UIWeaponGetModItem : UIItemBase
{
    [Child] UIWeaponModItem goIcon = null!;
    [Child] Text txtDesc = null!;

    public void SetModId(int modId)
    {
        goIcon.SetData(new(modId, isUnlock: true, showDetail: false, canJump: false));
        txtDesc.Content = ExcelUtils.GetDesc(BattleLearn.Get(WeaponMod.Get(modId)!.LearnId)!);
    }
}
