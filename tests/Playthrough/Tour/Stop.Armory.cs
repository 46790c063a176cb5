using GamePlay.Manager;
using GamePlay.Panel;

namespace Playthrough;

// Weapons and outfits.
sealed partial record Stop
{
    /// <summary>Looks at what the first weapon could wear, and improves it if he can.</summary>
    static async Task ImproveWeapon(Visitor visitor)
    {
        const int rifle = 100;
        await visitor.Open<UIWeapon>("ButtonArmory");
        await visitor.Open<UIWeaponInfo>("UIWeaponItem");
        await visitor.Tap("goSwitch", 1);
        await visitor.Until(() => visitor.Sees("UIWeaponSkinItem"), "no looks to choose from");
        await visitor.Tap("goSwitch");
        WeaponManager weapons = WeaponManager.Instance;
        int level = weapons.GetWeaponLevel(rifle);
        (Int2 pieces, Int2 gold) = weapons.GetWeaponLevelProgress(rifle);
        bool canRise = pieces.x >= pieces.y && gold.x >= gold.y;
        await visitor.Tap("btnLevelUp");
        await visitor.Until(() => weapons.GetWeaponLevel(rifle) == level + (canRise ? 1 : 0), "the weapon kept its level");
        await visitor.BackTo<UIWeapon>();
    }

    /// <summary>Tries on how another outfit looks, then gives his own a star if he can.</summary>
    static async Task ImproveOutfit(Visitor visitor)
    {
        await visitor.Open<UIEquip>("ButtonEquip");
        await visitor.Open<UISkinSelect>("btnSkin");
        AccountManager account = AccountManager.Instance;
        int own = account.SkinDressed, star = account.GetSkinStar(own);
        bool canRise = account.CheckSkinUpgrade(own);
        await visitor.Tap("UISkinSelectItem", 1);
        await visitor.Until(() => visitor.Sees("btnUnlock"), "no way to another outfit");
        await visitor.Tap("UISkinSelectItem");
        await visitor.Buy("btnStar");
        await visitor.Until(() => account.GetSkinStar(own) == star + (canRise ? 1 : 0), "the outfit kept its stars");
        await visitor.BackTo<UIEquip>();
    }
}
