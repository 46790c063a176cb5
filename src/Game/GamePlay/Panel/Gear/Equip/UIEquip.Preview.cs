using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

// The hero on his small stage, as he is dressed, with the pets that come along.
public sealed partial class UIEquip
{
    [Child] RawImage raw_char = null!;

    static void ShowHero()
    {
        SpineInternalSkinSwapper hero = Scenes.Find("CharRenderer")!.Find("char")!.GetBelow<SpineInternalSkinSwapper>()!;
        Dress(hero);
        hero.Play(SkinSuit.Get(AccountManager.Instance.SkinDressed)!.EquipAnim!);
        if (ABConfig.petABConfig.Open) ShowPets(Scenes.Find("CharRenderer")!.Find("pet")!);
    }

    /// <summary>Lets a figure wear what the player has chosen.</summary>
    internal static void Dress(SpineInternalSkinSwapper hero)
    {
        AccountManager account = AccountManager.Instance;
        hero.Dress(account.SkinDressed, account.GetWeaponSkinId(EWeaponType.MACHINE_GUN), account.IsHalloweenSkinUsed(account.SkinDressed));
    }

    /// <summary>Shows the pets that come along. The stage has places in the air and on the ground, which are counted from 1.</summary>
    static void ShowPets(SceneObject places)
    {
        foreach (SceneObject place in places.Children) place.SetActive(false);
        int flying = 0, walking = 0;
        foreach (PetData pet in PetManager.Instance.GetSeatedPetData())
        {
            Pet.Data row = Pet.Get(pet.id)!;
            if (places.Find(row.MoveType == EMoveType.Fly ? $"pf{++flying}" : $"pg{++walking}") is not { } place) continue;
            place.SetActive(true);
            place.GetOrAdd<PetIdleAnimPlayer>().Show(row);
        }
    }
}
