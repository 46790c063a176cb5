/*
 * Shows one property of one weapon as a row with icon, name, value and a green-light style gain
 * for the next level. SetData stores the weapon and property and fills what doesn't depend on the
 * level, while Refresh reads the numbers, so SetData has to come first. Damage goes through
 * ShowDamage, which depends on the weapon's level; the other properties come straight from
 * WeaponValues.Get.
 */
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A value of a weapon, with what the next level adds.</summary>
public sealed class UIWeaponPropertyItem : UIItemBase
{
    /// <summary>Pictures and names; several kinds of damage share a picture.</summary>
    static readonly Dictionary<EWeaponProperty, string> ICON_DIC = new()
    {
        [EWeaponProperty.BulletAttack] = Icon(1), [EWeaponProperty.CD] = Icon(2), [EWeaponProperty.AtkRange] = Icon(3), [EWeaponProperty.BombRange] = Icon(4),
        [EWeaponProperty.LifeTime] = Icon(5), [EWeaponProperty.BombAttack] = Icon(1), [EWeaponProperty.TrapAttack] = Icon(1),
    };

    [Child] UIImageItem imgIcon = null!;
    [Child] UINumText txtValue = null!;
    [Child] Text txtName = null!, txtPlus = null!;
    [Child] SceneObject goBottom = null!;
    int weaponId;
    EWeaponProperty propertyType;

    public void SetData(int propertyType, int weaponId, bool isLast)
    {
        (this.propertyType, this.weaponId) = ((EWeaponProperty)propertyType, weaponId);
        // A property without an entry yields null here instead of an exception.
        imgIcon.SetImage(ICON_DIC.GetValueOrDefault(this.propertyType), true);
        bool isOfCards = this.propertyType == EWeaponProperty.BulletAttack && !WeaponValues.StrikesByItself(weaponId);
        txtName.Content = Utils.GetLanguage(isOfCards ? "UIWeaponPropertyCards" : $"UIWeaponProperty{propertyType}");
        goBottom.SetActive(!isLast);
    }

    public override void Refresh()
    {
        // Stays 0 for properties that no level changes, which keeps the plus text hidden.
        int gain = 0;
        if (propertyType is EWeaponProperty.BulletAttack or EWeaponProperty.BombAttack or EWeaponProperty.TrapAttack) gain = ShowDamage();
        else if (WeaponValues.Get(weaponId, propertyType) is { } value)
            txtValue.SetNum(value, propertyType is EWeaponProperty.CD or EWeaponProperty.LifeTime ? Utils.GetLanguage("UIMainScript3b") : "");
        txtPlus.Owner.SetActive(gain != 0);
        txtPlus.Content = $"+{gain}";
    }

    /// <summary>Shows the damage, and returns what the next level adds.</summary>
    int ShowDamage()
    {
        int level = WeaponManager.Instance.GetWeaponLevel(weaponId), now = At(level);
        txtValue.SetNum(now);
        // At the highest level no next one is looked up, and the 0 hides the plus text.
        return WeaponManager.Instance.IsWeaponMaxLevel(weaponId) ? 0 : At(level + 1) - now;

        // Each level is rounded before subtracting, so the gain fits the numbers on screen: 10.4
        // and 11.6 show as 10 and +2, although they differ by 1.2.
        int At(int level) => (int)MathF.Round(WeaponValues.GetDamage(weaponId, propertyType, level));
    }

    static string Icon(int number) => $"Assets/Bundles/Texture/UI/Weapon/ui_property{number}.png";
}
