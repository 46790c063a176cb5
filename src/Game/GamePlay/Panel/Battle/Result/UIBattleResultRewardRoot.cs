using ConfigData;
using Engine.Animation;
using Engine.Tweens;
using Engine.UI.Layouts;

namespace GamePlay.Panel;

/// <summary>The rewards of a battle. They are the player's once he takes them.</summary>
public sealed class UIBattleResultRewardRoot : UIItemBase
{
    const float FLY_DURATION = 0.8f, FLY_INTERVAL = 0.05f, NUM_CHANGE = 1, DoubleInterval = 0.1f;

    /// <summary>The most cells that get flying icons, and the most icons that fly for one reward.</summary>
    const int FLY_ANIM_ITEM_COUNT_MAX = 10;

    /// <summary>The rows for which the frame has room: a third makes it higher.</summary>
    const int FullRows = 2;

    readonly List<UIBattleResultRewardItem> itemList = [];
    readonly Dictionary<int, UIBattleResultRewardItem> moneyItemDic = [];

    /// <summary>In the order in which they came.</summary>
    readonly OrderedDictionary<int, int> moneyCountDic = [];
    readonly List<StoneData> stoneList = [];
    readonly List<WeaponModData> modList = [];
    readonly Queue<UIMoneyIcon> cacheFlyItemList = new();
    [Child("goRewardGroup")] GridLayout goGridLayout = null!;
    [Child] UIItemGroupLogic<UIBattleResultRewardItem> goRewardGroup = null!;
    [Child] UIItemGroupLogic<UIMoneyIcon> goFlyGroup = null!;

    /// <summary>Lets a reward come; returns the seconds that this takes beyond the flight of one icon.</summary>
    public float GetReward(FlyData plan)
    {
        bool canFly = itemList.Count < FLY_ANIM_ITEM_COUNT_MAX;
        switch (plan.data.type)
        {
            case EItemType.Money:
                return GetMoney(plan, plan.data.Get<MoneyData>()!, canFly);
            case EItemType.Stone:
                StoneData stone = plan.data.Get<StoneData>()!;
                stoneList.Add(stone);
                UIBattleResultRewardItem stoneCell = AddCell();
                stoneCell.SetStone(stone);
                Come(stoneCell, plan, canFly ? 1 : 0);
                return 0;
            case EItemType.WeaponMod:
                WeaponModData mod = plan.data.Get<WeaponModData>()!;
                modList.Add(mod);
                UIBattleResultRewardItem modCell = AddCell();
                modCell.SetWeaponMod(mod, goGridLayout.CellSize);
                Come(modCell, plan, canFly ? 1 : 0);
                return 0;
            default:
                return 0;
        }
    }

    /// <summary>Marks what is doubled: only money is.</summary>
    public void ShowDouble()
    {
        for (int i = 0; i < itemList.Count; i++)
            if (itemList[i].MoneyItem != null) StartSingleTimer(i * DoubleInterval, itemList[i].ShowDouble);
    }

    /// <summary>Gives the player what he sees.</summary>
    public void GetAllReward(bool isDouble, List<int> survivors)
    {
        foreach ((int id, int count) in moneyCountDic) MoneyManager.Instance.AddMoney(id, isDouble ? 2 * count : count, ItemTransactionPlacement.battle_result);
        if (survivors.Count > 0) SurvivorManager.Instance.SurvivorUnlock(survivors);
        foreach (WeaponModData mod in modList)
        {
            WeaponManager.Instance.UnlockMod(mod.modId);
            if (mod.isAdvanced) ModTaskManager.Instance.ReduceModTaskRemainByModId(mod.modId, 1);
        }
        StoneManager.Instance.AddStone(stoneList);
    }

    float GetMoney(FlyData plan, MoneyData money, bool canFly)
    {
        if (!moneyItemDic.TryGetValue(money.id, out UIBattleResultRewardItem? cell))
        {
            moneyItemDic[money.id] = cell = AddCell();
            cell.SetMoney(new(money.id, 0), goGridLayout.CellSize);
        }
        // It counts at once, and shows when it has landed: nothing is lost to whoever takes his rewards early.
        int sum = moneyCountDic[money.id] = moneyCountDic.GetValueOrDefault(money.id) + money.num;
        if (!canFly || plan.item == null)
        {
            Come(cell, plan, 0);
            cell.MoneyItem!.ChangeNum(sum, NUM_CHANGE);
            return 1;
        }
        bool isPiece = MoneyConfig.Get(money.id)!.Type == EMoneyType.WeaponPiece;
        int icons = isPiece ? money.num : Math.Min(money.num, FLY_ANIM_ITEM_COUNT_MAX);
        Come(cell, plan, icons);
        StartSingleTimer(plan.delayTime + FLY_DURATION, () => cell.MoneyItem!.ChangeNum(sum, NUM_CHANGE));
        return icons * FLY_INTERVAL;
    }

    UIBattleResultRewardItem AddCell()
    {
        UIBattleResultRewardItem cell = goRewardGroup.AddItem();
        cell.SetActive(false);
        itemList.Add(cell);
        // The frame has room for two rows; a third makes it higher.
        if (itemList.Count > FullRows * goGridLayout.Columns && itemList.Count % goGridLayout.Columns == 1)
            RectTrans.Height += goGridLayout.CellSize.Y + goGridLayout.Spacing.Y;
        return cell;
    }

    /// <summary>Shows a cell when its time has come, with so many icons that fly to it.</summary>
    void Come(UIBattleResultRewardItem cell, FlyData plan, int icons)
    {
        if (icons == 0 || plan.item == null)
        {
            StartSingleTimer(plan.delayTime, () => cell.SetActive(true));
            return;
        }
        Vector2 from = plan.item.ItemObj!.Position;
        for (int i = 0; i < icons; i++) StartSingleTimer(plan.delayTime + i * FLY_INTERVAL, () => FlyIcon(cell, from));
    }

    void FlyIcon(UIBattleResultRewardItem cell, Vector2 from)
    {
        cell.SetActive(true);
        UIMoneyIcon icon = cacheFlyItemList.TryDequeue(out UIMoneyIcon? idle) ? idle : goFlyGroup.AddItem();
        if (cell.IsAdvanced) icon.SetAdvancedIcon(cell.GetIconPath());
        else icon.SetCommonIcon(cell.GetIconPath());
        // The cell may be new: it has its place only then.
        Layout.Now();
        SceneObject thing = icon.ItemObj!;
        icon.SetActive(true);
        thing.Position = from;
        thing.LocalScale = new(0.4f);
        Tween.Sequence(thing).Then(Tween.Scale(thing, 0.8f, 0.24f)).Then(Tween.Scale(thing, 0.6f, 0.24f));
        // Rewards that come meanwhile push the cell aside.
        Vector2 bend = new(cell.GetFlyPos().X + Dice.Looks.Float(0, 2), from.Y + Dice.Looks.Float(0, 1));
        Tween.Value(thing, 0, 1, FLY_DURATION, way => thing.Position = Utils.Bezier2(from, bend, cell.GetFlyPos(), way)).Ease(Ease.Linear).OnComplete(() =>
        {
            icon.SetActive(false);
            cacheFlyItemList.Enqueue(icon);
        });
        AudioMgr.Instance.PlaySound("fly");
    }
}
