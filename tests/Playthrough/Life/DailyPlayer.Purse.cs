using ConfigData;
using FrameWork;
using GamePlay;
using GamePlay.Manager;
using Structure;

namespace Playthrough.Life;

// What waits at home, and what it is spent on.
public sealed partial class DailyPlayer
{
    static ShelterManager shelter => ShelterManager.Instance;
    static bool HasShelter => FunctionUnlockMgr.Instance.IsUnlock(EFunction.Shelter);
    static IEnumerable<int> ReadyRooms => Shelter.Keys.Where(id => shelter.HasShelterUpgradeWaitTime(id) && shelter.IsShelterUpgradeTimeFinish(id));

    static string RoomName(int id) => Utils.GetLanguage(Shelter.Get(id)!.Name!);
    static string SlotName(EEquipPart part) => $"{Utils.GetLanguage(Part.Get(part)!.Name!)} slot";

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
        ClaimGuided();
        if (HasShelter)
        {
            foreach (int room in ReadyRooms.ToList()) Diary.Add($"{RoomName(room)} is ready: {Strength.Raise(() => shelter.ShelterUpgradeFinish(room))}");
            foreach (int room in Shelter.Keys.Where(id => shelter.GetShelterRoomCanRewardNum(id) > 0)) shelter.GetShelterRoomReward(room);
            while (shelter.CheckCurConditionReward())
            {
                if (shelter.GetCurShelterConditionReward() is { Type: 2, CostMoney: var price })
                    money.CostMoney(price.x, price.y, ItemTransactionPlacement.shelter_condition_reward);
                shelter.GetConditionReward();
            }
        }
        TakeGifts();
        PlayFestivals();
        if (!FunctionUnlockMgr.Instance.IsUnlock(EFunction.Store)) return;
        foreach (GoldStore.Data gift in GoldStore.Keys.Select(static id => GoldStore.Get(id)!).Where(static gift => gift.Type is EBuyType.Free or EBuyType.Ad))
            while (ShopManager.Instance.GetGoldBuyCount(gift.Id) < gift.Limit) ShopManager.Instance.BuyGoldItem(gift.Id);
    }

    /// <summary>The lobby's chain of goals.</summary>
    static void ClaimGuided()
    {
        TaskManager tasks = TaskManager.Instance;
        while (ConfigData.Task.Exist(tasks.TutorialTaskID) && ConfigData.Task.Get(tasks.TutorialTaskID)! is var goal && tasks.CanClaim(goal))
        {
            tasks.TutorialTaskID++;
            tasks.GetTaskReward(goal.ID);
            money.Give(MoneyManager.ExchangeRewards(goal.Rewards), ItemTransactionPlacement.tutorial_task);
            if (ConfigData.Task.Exist(tasks.TutorialTaskID) && ConfigData.Task.Get(tasks.TutorialTaskID) is { ReCount: true } next)
                tasks.ResetTaskCount(next.Sys, next.Type);
        }
    }

    void BuyAll()
    {
        while (Steps().MinBy(static step => step.Price[0].num) is { } step) Take(step);
        string change = Strength.Raise(Dress);
        if (change != Strength.Nothing) Diary.Add($"What he found, merged and put on: {change}");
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
            yield return new($"{SlotName(part)}, level {parts.GetPartLv(part) + 1}", parts.GetEquipPartLvUpCost(part), () => parts.PartLvUp(part, true));
        WeaponManager weapons = WeaponManager.Instance;
        if (FunctionUnlockMgr.Instance.IsUnlock(EFunction.Weapon))
        {
            foreach (int id in Weapon.Keys.Where(id => weapons.IsWeaponUnlock(id) && !weapons.IsWeaponMaxLevel(id)))
            {
                WeaponLevel.Data level = WeaponLevel.Get((id, weapons.GetWeaponLevel(id)))!;
                List<MoneyData> price = [new(level.Cost2), new(level.Cost1)];
                if (money.CheckMoney(price))
                    yield return new($"{Utils.GetLanguage(Weapon.Get(id)!.Name!)}, level {level.Level + 1}", price, () => weapons.WeaponLevelUp(id));
            }
        }
        foreach (EquipData piece in pieces.GetDressedEquipDatas())
        {
            string name = Utils.GetLanguage(Equip.Get(piece.equipId)!.Name!);
            if (piece.CheckLevelUpByTier()) yield return new($"{name}, level {piece.level + 1}", piece.GetUpCost(), () => piece.LevelUp(true));
            if (piece.CheckTier()) yield return new($"{name}, its next tier, which opens more levels", piece.GetUpCost(), () => piece.TierUp());
        }
        if (!HasShelter) yield break;
        foreach (int id in Shelter.Keys.Where(id => !shelter.CheckLvMax(id) && !shelter.HasShelterUpgradeWaitTime(id) && shelter.CanUpgradeByPlayerLv(id)))
            if (shelter.GetShelterUpgradeNeedMoney(id) is var price && money.CheckMoney(price))
                yield return new($"{RoomName(id)}, level {shelter.GetShelterLv(id) + 1}, is begun", price, () => shelter.ShelterUpgradeStart(id));
    }
}
