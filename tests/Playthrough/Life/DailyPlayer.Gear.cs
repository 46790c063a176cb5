using ConfigData;
using FrameWork;
using GamePlay.Manager;
using GamePlay.Panel;
using Structure;

namespace Playthrough.Life;

// What he wears. He opens each box that a ticket or a video opens, and puts on whatever is better.
public sealed partial class DailyPlayer
{
    static StoneManager stones => StoneManager.Instance;
    static EquipManager pieces => EquipManager.Instance;

    static void Dress()
    {
        if (FunctionUnlockMgr.Instance.IsUnlock(EFunction.StoreResource)) OpenBoxes();
        while (stones.HasStoneMergeRed()) stones.MergeStone(stones.GetMergeStoneDataList());
        foreach (EEquipPart part in EquipManager.PartList) Fill(part);
        while (pieces.CheckAutoMergeEquip()) pieces.AutoMergeEquip();
        foreach (EEquipPart part in EquipManager.PartList)
            if (EquipManager.SortEquips(pieces.GetEquipDatasByPart(part), SortType.Quality, false).FirstOrDefault() is { } best) pieces.DressedEquip(best.id);
        if (FunctionUnlockMgr.Instance.IsUnlock(EFunction.Skin)) TakeOutfits();
    }

    /// <summary>The best stone of each kind, and the rarest of these first: there are more kinds than sockets.</summary>
    static void Fill(EEquipPart part)
    {
        for (int i = 0; i < stones.GetStone(part).Length; i++)
            if (stones.GetStone(part)[i] > 0) stones.DownStone(part, i);
        IEnumerable<Stone.Data> best = stones.GetUndressedStoneDatas()
            .Select(static stone => StoneManager.GetStoneConfig(stone.id)!).Where(row => row.Part == part)
            .GroupBy(static row => row.Type).Select(static kind => kind.MaxBy(static row => row.Quality)!)
            .OrderByDescending(static row => row.Quality).ThenBy(static row => row.Type);
        foreach (Stone.Data row in best.ToList())
            if (!stones.UpStone(row.Id)) return;
    }

    /// <summary>All that cost no money. He wears the rarest.</summary>
    static void TakeOutfits()
    {
        foreach (SkinSuit.Data outfit in SkinSuit.Keys.Select(static id => SkinSuit.Get(id)!)
            .Where(static outfit => outfit.UnlockType != AccountManager.SkinForMoney && !account.CheckSkinUnlock(outfit.Id)))
        {
            while (outfit.UnlockType == AccountManager.SkinByVideos && account.GetSkinProgressCount(outfit.Id) < outfit.UnlockParam)
                account.AddSkinProgressCount(outfit.Id);
            if (account.CheckSkinWaitUnlock(outfit.Id)) account.UnlockSkin(outfit.Id);
        }
        account.SkillDressed = SkinSuit.Keys.Where(account.CheckSkinUnlock).MaxBy(static id => SkinSuit.Get(id)!.Quality);
    }

    static void OpenBoxes()
    {
        ShopManager shop = ShopManager.Instance;
        foreach (CouponStore.Data good in ShopManager.GetCouponStores())
            while (shop.GetCouponBuyCount(good.Id) < good.Limit && money.CheckMoney(good.CostId, good.CostNum)) shop.BuyCoupon(good.Id);
        foreach (StoneStore.Data box in StoneStore.Keys.Select(static id => StoneStore.Get(id)!))
        {
            for (; shop.GetStoreStoneVideoCount(box.Id) < box.AdCount; shop.AddStoreStoneVideoCount(box.Id)) DrawStone(box);
            for (; money.CheckMoney(box.ExchangeId, 1); money.CostMoney(box.ExchangeId, 1, ItemTransactionPlacement.stone_store)) DrawStone(box);
        }
        RewardVideoManager videos = RewardVideoManager.Instance;
        foreach (EquipStore.Data box in EquipStore.Keys.Select(static id => EquipStore.Get(id)!))
        {
            for (; videos.StoreEquipVideoCount < box.AdCount; videos.AddStoreEquipVideoCount()) DrawPiece(box);
            for (; money.CheckMoney(box.ExchangeId, 1); money.CostMoney(box.ExchangeId, 1, ItemTransactionPlacement.equip_store)) DrawPiece(box);
        }
    }

    static void DrawStone(StoneStore.Data box) => stones.AddStone(new StoneData(UIStoreStoneBox.Draw(box), 1));

    /// <summary>For a part that is still bare, if the box has one.</summary>
    static void DrawPiece(EquipStore.Data box)
    {
        RandomData prize = (ShopManager.GetEquipStoreReward(box, false, pieces.GetEquipNoPartList([])) ?? ShopManager.GetEquipStoreReward(box, false, []))!;
        if (prize.type == RandomType.Equip) pieces.AddNewEquip(EquipData.GetEquipByTemplateId(prize.id));
        else money.AddMoney(prize.id, prize.num, ItemTransactionPlacement.equip_store);
    }
}
