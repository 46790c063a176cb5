using ConfigData;

namespace GamePlay.Manager;

// How pets come and become better. Each of these takes the price with what it gives, or neither, and answers which.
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

    /// <summary>What the player gets for a kind of money: souls for parts of a pet that needs none any more, else the money itself.</summary>
    public static int WhatFor(int money)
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
            if (left <= 0 || WhatFor(parts) == parts) continue;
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
