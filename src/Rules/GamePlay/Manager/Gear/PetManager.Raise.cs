using ConfigData;

namespace GamePlay.Manager;

// How pets come and become better. Each step takes its price and gives what it is for, or does neither and answers false.
public sealed partial class PetManager
{
    public bool UnlockPet(int petId)
    {
        if (Pet.Get(petId) is not { } row) return Refuse("解锁宠物失败petId:{0}", petId);
        if (CheckUnlock(petId)) return Refuse("解锁宠物失败petId:{0}已解锁", petId);
        PetData pet = new() { id = petId, lv = 1, quality = row.InitQuality };
        if (!Buy(petId, [new(row.UnlockMoney[0])], ItemTransactionPlacement.pet_active, () => PetDataDict[petId] = pet)) return false;
        ExchangeParts();
        return true;
    }

    /// <summary>The kind of money that the player gets for another: souls for parts of a pet that he has already, else that kind itself.</summary>
    public static int SoulIfSpare(int money)
    {
        foreach (int pet in Pet.Keys)
            if (Pet.Get(pet)!.UnlockMoney is [var price, ..] && price.x == money && Instance.CheckUnlock(pet)) return (int)MoneyType.PetSoul;
        return money;
    }

    /// <summary>What is left of the parts becomes souls.</summary>
    static void ExchangeParts()
    {
        foreach (int parts in Pet.Keys.SelectMany(static pet => Pet.Get(pet)!.UnlockMoney).Select(static price => price.x))
        {
            int left = MoneyManager.Instance.GetMoneyNum(parts);
            if (left <= 0 || SoulIfSpare(parts) == parts) continue;
            MoneyManager.Instance.CostMoney(parts, left, ItemTransactionPlacement.pet);
            MoneyManager.Instance.AddMoney(MoneyType.PetSoul, left, ItemTransactionPlacement.pet);
        }
    }

    public bool UpgradePet(int petId)
    {
        if (!Pet.Exist(petId)) return Refuse("升级宠物失败petId:{0}", petId);
        if (!CheckUnlock(petId)) return Refuse("升级宠物失败petId:{0}未解锁", petId);
        PetData pet = PetDataDict[petId];
        if (pet.IsMaxLevel()) return Refuse("升级宠物失败petId:{0}已满级", petId);
        return Buy(petId, pet.GetLvUpMoney(), ItemTransactionPlacement.pet_lvup, () => pet.lv++);
    }

    public bool UpQualityPet(int petId)
    {
        if (!Pet.Exist(petId)) return Refuse("升品宠物失败petId:{0}", petId);
        if (!CheckUnlock(petId)) return Refuse("升品宠物失败petId:{0}未解锁", petId);
        PetData pet = PetDataDict[petId];
        if (pet.IsMaxQuality()) return Refuse("升品宠物失败petId:{0}已满品", petId);
        (EQuality, int) next = PetData.GetNextQuality(pet);
        if (next == (pet.quality, pet.qualityLv)) return Refuse("升品宠物失败petId:{0}无下一品质(配置断档)", petId);
        return Buy(petId, pet.GetQualityUpMoney(), ItemTransactionPlacement.pet_quality, () => (pet.quality, pet.qualityLv) = next);
    }

    bool Buy(int petId, List<MoneyData> price, ItemTransactionPlacement placement, Action takeStep) =>
        MoneyManager.Pay(price, placement, takeStep) ? Changed(petId) : Refuse("宠物petId:{0},材料不足", petId);
}
