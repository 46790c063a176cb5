using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A weapon with its name and what it does.</summary>
public sealed class UISkillDescItem : UIItemBase
{
    Text txtName = null!, txtDesc = null!;
    UIImageItem imgIcon = null!;

    public override void Awake()
    {
        txtName = MComponent.GetComp<Text>("txtName")!;
        txtDesc = MComponent.GetComp<Text>("txtDesc")!;
        imgIcon = BindItem<UIImageItem>("imgIcon")!;
    }

    public void Show(Weapon.Data weapon)
    {
        txtName.Content = Utils.GetLanguage(weapon.Name!);
        txtDesc.Content = Utils.GetLanguage(weapon.Desc!);
        imgIcon.SetImage(WeaponManager.GetWeaponIcon(weapon.WeaponId), false);
    }
}
