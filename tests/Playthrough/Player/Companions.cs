using ConfigData;
using GamePlay.Manager;

namespace Playthrough;

/// <summary>Which of his pets come along.</summary>
static class Companions
{
    /// <summary>The seed chooses: from one to the next, each pet and each pair has its turn.</summary>
    public static void Choose(int seed)
    {
        PetManager pets = PetManager.Instance;
        if (PetManager.SeatIsUnlock(1)) pets.GetLockPets().ForEach(Summon);
        List<int> own = pets.GetUnlockPet().ConvertAll(static pet => pet.id);
        own.FindAll(pets.IsUp).ForEach(pet => pets.DownPet(pet));
        for (int seat = 0; seat < own.Count && PetManager.SeatIsUnlock(seat); seat++) pets.UpPet(own[(seed + seat) % own.Count]);
    }

    /// <summary>Whoever has a second seat can have had the luck to summon all parts of a pet, and has raised it like his others.</summary>
    static void Summon(Pet.Data pet)
    {
        PetManager pets = PetManager.Instance;
        int level = pets.GetUnlockPet().Min(static other => other.lv);
        MoneyManager.Instance.AddMoney(pet.UnlockMoney[0].x, pet.UnlockMoney[0].y, ItemTransactionPlacement.pet);
        if (pets.UnlockPet(pet.Id)) pets.PetDataDict[pet.Id].lv = level;
    }
}
