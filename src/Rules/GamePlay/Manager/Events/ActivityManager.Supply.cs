using System.Globalization;
using ConfigData;

namespace GamePlay.Manager;

// The weapon supply: open for some days, then closed, then open again with the next group of offers.
public sealed partial class ActivityManager
{
    /// <summary>The offers for one weapon: the first costs a video, the second money.</summary>
    public sealed class WeaponSupplyData(WeaponSupplyTag.Data tag)
    {
        public readonly WeaponSupplyTag.Data tag = tag;
        public readonly List<WeaponSupplyItem.Data> items = [];
    }

    public bool IsOpen => GetData().isOpen;

    /// <summary>When it last opened or closed, as a date in the form "o".</summary>
    public string? LastTime => GetData().lastTime;

    public int GroupId => WeaponSupplyGroup.Count == 0 ? 0 : GetData().groupId % WeaponSupplyGroup.Count;

    /// <summary>The midnight at which the open supply closes.</summary>
    public DateTime SupplyEnd => LastChange.Date.AddDays(Constants.WEAPON_SUPPLY_DURATION);

    /// <summary>By the clock of the place where the player was: on a journey it would be another date.</summary>
    DateTime LastChange => DateTimeOffset.Parse(LastTime!, CultureInfo.InvariantCulture).DateTime;

    /// <summary>An offer can be had once while the supply is open.</summary>
    public bool CheckGet(int id) => !GetData().gotIds.Contains(id);

    /// <summary>An offer is given once, but what was paid on two devices comes twice.</summary>
    public void GetReward(int id, bool isPaid = false)
    {
        if (!isPaid && !CheckGet(id))
        {
            DLog.LogFormat("武器补给{0}已经领取过了.", id);
            return;
        }
        GetData().gotIds.Add(id);
        Save();
        MoneyManager.Instance.Grant(new() { moneyList = CommonUtils.Int2ArrayToMoneyDataList(WeaponSupplyItem.Get(id)!.Rewards) }, ItemTransactionPlacement.weapon_supply);
        MessageCenter.Announce(MessageConst.OnWeaponSupplyActivityChange);
        RedDotMgr.Instance.Refresh(EFunction.WeaponSupply);
    }

    public static List<WeaponSupplyData> GetWeaponSupplyByGroup(int groupId)
    {
        List<WeaponSupplyData> supplies = [];
        foreach (WeaponSupplyItem.Data item in (WeaponSupplyGroup.Get(groupId)?.Items ?? []).Select(static id => WeaponSupplyItem.Get(id)!))
        {
            if (supplies.Find(known => known.tag.Id == item.Tag) is not { } supply) supplies.Add(supply = new(WeaponSupplyTag.Get(item.Tag)!));
            supply.items.Add(item);
        }
        return supplies;
    }

    bool HasWeaponSupplyRed() => IsOpen && GetWeaponSupplyByGroup(GroupId).Exists(supply => CheckGet(supply.items[0].Id));

    /// <summary>The lobby announces the supply, so it must be there.</summary>
    void OnNewFunctionUnlock(object[] args)
    {
        if (!((List<EFunction>)args[0]).Contains(EFunction.WeaponSupply)) return;
        PassSupplyDay();
        Save();
    }

    void PassSupplyDay()
    {
        if (string.IsNullOrEmpty(LastTime))
        {
            DLog.Log("没开启过,直接开");
            OpenSupply(0);
            return;
        }
        int days = (Utils.GetTimeNow().Date - LastChange.Date).Days;
        if (IsOpen && days >= Constants.WEAPON_SUPPLY_DURATION)
        {
            DLog.Log("已经开启超过7天,则关闭");
            GetData().isOpen = false;
            Stamp();
        }
        else if (!IsOpen && days >= Constants.WEAPON_SUPPLY_CD)
        {
            DLog.Log("冷却超过一天,则开启");
            OpenSupply(GroupId + 1);
        }
    }

    void OpenSupply(int group)
    {
        GetData().isOpen = true;
        GetData().groupId = group;
        GetData().gotIds.Clear();
        Stamp();
    }

    void Stamp()
    {
        GetData().lastTime = Utils.GetTimeNow().ToString("o", CultureInfo.InvariantCulture);
        MessageCenter.Announce(MessageConst.OnWeaponSupplyActivityChange);
    }
}
