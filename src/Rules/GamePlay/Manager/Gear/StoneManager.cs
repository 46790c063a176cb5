using StoneRow = ConfigData.Stone.Data;

namespace GamePlay.Manager;

/// <summary>The player's stones, and what those in the sockets do for him.</summary>
public sealed partial class StoneManager : SingletonMgr<StoneManager, SaveStoneData>, IBaseMgr
{
    public Dictionary<int, StoneData> stoneDatas => GetData().stoneDatas;

    /// <summary>The list's order, a <see cref="StoneSortType"/>.</summary>
    public int StoneSort { get => GetData().stoneSort; set => Store(ref GetData().stoneSort, value); }

    public void Init()
    {
        if (GetData().EnsureStoneQualityPool()) Save();
        ReadTables();
        RedDotMgr.Instance.SetCheckFunc(EFunction.StoneMerge, HasStoneMergeRed);
        RedDotMgr.Instance.SetCheckFunc(EFunction.StoneUp, HasStoneCanUpRed);
        if (!StoneFixFlag) FixCounts();
    }

    public StoneData? GetStoneData(int id) => stoneDatas.GetValueOrDefault(id);

    public void AddStone(StoneData stoneData)
    {
        // A copy: rewards are shown after they were given, and may be given again.
        if (GetStoneData(stoneData.id) is { } owned) owned.count = MoneyManager.Sum(owned.count, stoneData.count);
        else stoneDatas[stoneData.id] = new(stoneData.id, stoneData.count, true, stoneData.isLock, stoneData.noShadow);
        Save();
        RedDotMgr.Instance.Refresh(EFunction.StoneMerge);
        RedDotMgr.Instance.Refresh(EFunction.StoneUp);
    }

    public void AddStone(List<StoneData>? stones)
    {
        foreach (StoneData stone in stones ?? []) AddStone(stone);
    }

    public void MinusStone(StoneData stoneData)
    {
        if (GetStoneData(stoneData.id) is not { } owned)
        {
            DLog.LogError("没有找到对应要减少的宝石");
            return;
        }
        owned.count -= stoneData.count;
        if (owned.count < 1) stoneDatas.Remove(stoneData.id);
        Save();
        RedDotMgr.Instance.Refresh(EFunction.StoneUp);
    }

    /// <summary>The player looks at one of his stones, which is no longer new then. False when he has none of that kind.</summary>
    public bool DetailStone(int id)
    {
        if (GetStoneData(id) is not { } stone)
        {
            DLog.LogFormat("不存在宝石{0}", id);
            return false;
        }
        stone.isNew = false;
        Save();
        MessageCenter.Broadcast(MessageConst.UIStoneNewChanged, MessageCenter.NoArgs);
        return true;
    }

    /// <summary>Keeps a stone out of merging, or no longer.</summary>
    public void LockStone(int id)
    {
        stoneDatas[id].isLock = !stoneDatas[id].isLock;
        Save();
        MessageCenter.Broadcast(MessageConst.UIStoneNewChanged, MessageCenter.NoArgs);
        RedDotMgr.Instance.Refresh(EFunction.StoneMerge);
    }

    /// <summary>What the stones in the sockets add up to.</summary>
    public CommonProperty GetAllStoneProperty()
    {
        CommonProperty sum = new();
        foreach (StoneRow row in Dressed())
        {
            sum.Atk += row.Atk;
            sum.Hp += row.Hp;
            sum.CritRatio += row.CritRatio;
            sum.Crit += row.Crit;
            sum.Speed += row.Speed;
            sum.BombAtk += row.BombAtk;
            sum.TrapAtk += row.TrapAtk;
            sum.AddSeries(row.SeriesType, row.SeriesDmgDelta);
            for (int i = 0; i < row.WeaponType.Length; i++) sum.AddWeapon(row.WeaponType[i], row.WeaponDmgDelta[i]);
        }
        return sum;
    }

    /// <summary>The cards that the stones in the sockets bring into battle.</summary>
    public List<int> GetStoneChooseIds() => [.. Dressed().Select(row => row.ChooseId)];

    public void Destroy() { }

    IEnumerable<StoneRow> Dressed() => GetDressedStoneIds().Where(Stone.ContainsKey).Select(id => Stone[id]);
}
