using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

// The hero on his small stage, as he is dressed.
public sealed partial class UIEquip
{
    RawImage raw_char = null!;

    static void ShowHero()
    {
        AccountManager account = AccountManager.Instance;
        SpineInternalSkinSwapper hero = Scenes.Find("CharRenderer")!.Find("char")!.GetBelow<SpineInternalSkinSwapper>()!;
        hero.Dress(account.SkinDressed, account.GetWeaponSkinId(EWeaponType.MACHINE_GUN), account.IsHalloweenSkinUsed(account.SkinDressed));
        hero.Play(SkinSuit.Get(account.SkinDressed)!.EquipAnim!);
    }
}
