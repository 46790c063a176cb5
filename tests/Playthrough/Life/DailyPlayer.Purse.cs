using ConfigData;
using FrameWork;
using GamePlay.Manager;
using Structure;

namespace Playthrough.Life;

// What waits at home, and what it is spent on.
public sealed partial class DailyPlayer
{
    static ShelterManager shelter => ShelterManager.Instance;
    static bool HasShelter => FunctionUnlockMgr.Instance.IsUnlock(EFunction.Shelter);
    static IEnumerable<int> ReadyRooms => Shelter.Keys.Where(id => shelter.HasShelterUpgradeWaitTime(id) && shelter.IsShelterUpgradeTimeFinish(id));

    /// <summary>Finished, to be claimed, or within his means.</summary>
    static IEnumerable<string> Waiting()
    {
        if (PowerManager.Instance.HasPowerRed()) yield return "supply";
        if (PowerManager.Instance.GetPatrolHours() > 0) yield return "patrol";
        if (RedDotMgr.Instance.IsRed(EFunction.DailyTask)) yield return "task";
        if (HasShelter && ReadyRooms.Any()) yield return "room";
        if (HasShelter && shelter.CanShelterGetReward()) yield return "income";
        if (Steps().Any()) yield return "step";
    }

    void Claim()
    {
        if (PowerManager.Instance.HasPowerRed()) PowerManager.Instance.SupplyClaimAll();
        PowerManager.Instance.PatrolGetClaimReward();
        TaskManager tasks = TaskManager.Instance;
        if (FunctionUnlockMgr.Instance.IsUnlock(EFunction.DailyTask))
        {
            while (tasks.GetTaskList(ETaskSystem.DailyTask).Find(tasks.CanClaim) is { } task)
            {
                tasks.GetTaskReward(task.ID);
                money.Give(MoneyManager.ExchangeRewards(task.Rewards), ItemTransactionPlacement.task);
            }
        }
        if (HasShelter)
        {
            foreach (int room in ReadyRooms.ToList()) Diary.Add($"Room {room} is ready: {Strength.Raise(() => shelter.ShelterUpgradeFinish(room))}");
            foreach (int room in Shelter.Keys.Where(id => shelter.GetShelterRoomCanRewardNum(id) > 0)) shelter.GetShelterRoomReward(room);
            while (shelter.CheckCurConditionReward())
            {
                if (shelter.GetCurShelterConditionReward() is { Type: 2, CostMoney: var price }) money.CostMoney(price.x, price.y, ItemTransactionPlacement.shelter_condition_reward);
                shelter.GetConditionReward();
            }
        }
        TakeGifts();
        if (!FunctionUnlockMgr.Instance.IsUnlock(EFunction.Store)) return;
        foreach (GoldStore.Data gift in GoldStore.Keys.Select(static id => GoldStore.Get(id)!).Where(static gift => gift.Type is EBuyType.Free or EBuyType.Ad))
            while (ShopManager.Instance.GetGoldBuyCount(gift.Id) < gift.Limit) ShopManager.Instance.BuyGoldItem(gift.Id);
    }

    void BuyAll()
    {
        while (Steps().MinBy(static step => step.Price[0].num) is { } step) Take(step);
        Dress();
        // Who fights all his power away keeps his gems for more of it.
        if (!fightsAllAway) BuyTreats();
    }

    void Take(Purchase one)
    {
        Diary.Add(one.Take());
        Purchases++;
    }

    static IEnumerable<Purchase> Steps()
    {
        EquipManager parts = EquipManager.Instance;
        foreach (EEquipPart part in EquipManager.PartList.Where(parts.CheckPartLvUp))
            yield return new($"{part}, level {parts.GetPartLv(part) + 1}", parts.GetEquipPartLvUpCost(part), () => parts.PartLvUp(part, true));
        WeaponManager weapons = WeaponManager.Instance;
        if (FunctionUnlockMgr.Instance.IsUnlock(EFunction.Weapon))
        {
            foreach (int id in Weapon.Keys.Where(id => weapons.IsWeaponUnlock(id) && !weapons.IsWeaponMaxLevel(id)))
            {
                (Int2 pieces, Int2 gold) = weapons.GetWeaponLevelProgress(id);
                if (pieces.x >= pieces.y && gold.x >= gold.y) yield return new($"Weapon {id}, level {weapons.GetWeaponLevel(id) + 1}", [new(MoneyType.Gold, gold.y)], () => weapons.WeaponLevelUp(id));
            }
        }
        foreach (EquipData piece in pieces.GetDressedEquipDatas())
        {
            if (piece.CheckLevelUpByTier()) yield return new($"Piece {piece.equipId}, level {piece.level + 1}", piece.GetUpCost(), () => piece.LevelUp(true));
            if (piece.CheckTier()) yield return new($"Piece {piece.equipId}, its next tier", piece.GetUpCost(), piece.TierUp);
        }
        if (!HasShelter) yield break;
        foreach (int id in Shelter.Keys.Where(id => !shelter.CheckLvMax(id) && !shelter.HasShelterUpgradeWaitTime(id) && shelter.CanUpgradeByPlayerLv(id)))
            if (shelter.GetShelterUpgradeNeedMoney(id) is var price && money.CheckMoney(price)) yield return new($"Room {id} is begun", price, () => shelter.ShelterUpgradeStart(id));
    }
}
