/*
 * Fills one weapon entry, as in UILevelUp's list, with texts from the weapon's row and an icon
 * looked up by its id.
 */
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A weapon with its name and what it does.</summary>
public sealed class UISkillDescItem : UIItemBase
{
    [Child] Text txtName = null!, txtDesc = null!;
    [Child] UIImageItem imgIcon = null!;

    public void Show(Weapon.Data weapon)
    {
        txtName.Content = Utils.GetLanguage(weapon.Name!);
        txtDesc.Content = Utils.GetLanguage(weapon.Desc!);
        imgIcon.SetImage(WeaponManager.GetWeaponIcon(weapon.WeaponId), false);
    }
}
