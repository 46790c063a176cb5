using StoneRow = ConfigData.Stone.Data;

namespace GamePlay.Manager;

// Six sockets for each part, in sets: a socket holds a stone's id, 0 when it is empty, and less while it is locked.
public sealed partial class StoneManager
{
    /// <summary>Shows a stone on its way to a socket of its part, and calls back when it is there. False when nobody looks.</summary>
    public static Func<StoneRow, int, Action, bool>? Flight { get; set; }

    /// <summary>The set in use, from 1.</summary>
    public int StonePlan
    {
        get => GetData().stonePlan;
        set
        {
            Store(ref GetData().stonePlan, value);
            MessageCenter.Announce(MessageConst.UIStonDataChange, true);
            RedDotMgr.Instance.Refresh(EFunction.StoneUp);
        }
    }

    public Dictionary<EEquipPart, int[]> dressedStones => GetData().dressedStonesDic[StonePlan];

    /// <summary>What a socket holds. A stone that only newer content knows keeps its place, which looks empty without it.</summary>
    public int GetStone(EEquipPart part, int index) => dressedStones[part][index] is var id && (id <= 0 || Stone.ContainsKey(id)) ? id : 0;

    public int[] GetStone(EEquipPart part) => dressedStones[part];

    /// <summary>A stone that is in twice is there twice.</summary>
    public List<int> GetDressedStoneIds() => [.. dressedStones.Values.SelectMany(slots => slots).Where(id => id > 0)];

    /// <summary>Whether a part has an empty socket.</summary>
    public bool CheckStoneSlot(EEquipPart part) => dressedStones.TryGetValue(part, out int[]? slots) && slots.Contains(0);

    /// <summary>The best stone of the same kind in the sockets of its part; 0 when there is none.</summary>
    public EQuality GetStoneMaxQualityByType(int id)
    {
        if (GetStoneConfig(id) is not { } row) return 0;
        EQuality best = 0;
        foreach (int index in GetStoneTypeIndexByPart(row.Part, row.Type)) best = (EQuality)Math.Max((int)best, (int)Stone[GetStone(row.Part, index)].Quality);
        return best;
    }

    /// <summary>The first socket with a stone of this kind; -1 when there is none.</summary>
    public int GetStoneIndexByType(EEquipPart part, int type) => GetStoneTypeIndexByPart(part, type) is [int first, ..] ? first : -1;

    public List<int> GetStoneTypeIndexByPart(EEquipPart part, int type)
    {
        List<int> found = [];
        if (!dressedStones.TryGetValue(part, out int[]? slots)) return found;
        for (int i = 0; i < slots.Length; i++)
            if (Stone.TryGetValue(slots[i], out StoneRow? row) && row.Type == type) found.Add(i);
        return found;
    }

    /// <summary>Puts a stone into the first empty socket; false when there is none, or no such stone.</summary>
    public bool UpStone(int id)
    {
        if (GetStoneData(id) is not { count: > 0 })
        {
            DLog.LogFormat("不存在宝石{0}", id);
            return false;
        }
        StoneRow row = GetStoneConfig(id)!;
        int index = Array.IndexOf(GetStone(row.Part), 0);
        if (index >= 0)
        {
            GetStone(row.Part)[index] = id;
            TaskManager.Instance.DoneTaskType(ETaskType.DressedStoneCount, 1);
            Save();
            BringIn(row, index);
        }
        RedDotMgr.Instance.Refresh(EFunction.StoneUp);
        return index >= 0;
    }

    /// <summary>Puts a stone where another one is.</summary>
    /// <param name="oid">The new stone.</param>
    /// <param name="tid">The one that goes.</param>
    /// <param name="tIndex">Its socket.</param>
    public void ReplaceStone(int oid, int tid, int tIndex)
    {
        GetStone(GetStoneConfig(tid)!.Part)[tIndex] = oid;
        Save();
        BringIn(GetStoneConfig(oid)!, tIndex);
        RedDotMgr.Instance.Refresh(EFunction.StoneUp);
    }

    public void DownStone(EEquipPart part, int index)
    {
        if (index >= Constants.STONE_SLOT_UNLOCK_PRICE.Length)
        {
            DLog.Log($"要卸下宝石的索引不存在! part = {part},index = {index}");
            return;
        }
        GetStone(part)[index] = 0;
        TaskManager.Instance.DoneTaskType(ETaskType.DressedStoneCount, -1);
        Save();
        RedDotMgr.Instance.Refresh(EFunction.StoneUp);
        MessageCenter.Announce(MessageConst.StoneDataChanged, true);
        MessageCenter.Announce(MessageConst.UIStonDataChange, true);
        RedDotMgr.Instance.Refresh(EFunction.StoneMerge);
    }

    /// <summary>Opens a socket in every set. Whoever asks has paid.</summary>
    public void UnlockStoneSlot(EEquipPart part, int index)
    {
        foreach (Dictionary<EEquipPart, int[]> plan in GetData().dressedStonesDic.Values)
        {
            if (plan[part][index] >= 0)
            {
                DLog.LogFormat("{0}-{1}已经解锁过了,stone id = {2}", part, index, plan[part][index]);
                continue;
            }
            plan[part][index] = 0;
            Save();
            MessageCenter.Announce(MessageConst.StoneDataChanged, true);
        }
        RedDotMgr.Instance.Refresh(EFunction.StoneUp);
    }

    /// <summary>For developers: no stones, and all sockets as a new player has them.</summary>
    public void ResetDressedStone()
    {
        SaveStoneData data = GetData();
        data.stoneDatas.Clear();
        data.InitFromDefaults();
        Save();
    }

    /// <summary>The stone counts from the moment on when it is seen to arrive: at once, when nobody looks.</summary>
    static void BringIn(StoneRow row, int index)
    {
        if (Flight?.Invoke(row, index, Arrive) != true) Arrive();

        void Arrive()
        {
            MessageCenter.Announce(MessageConst.StoneDataChanged, true);
            MessageCenter.Announce(MessageConst.UpStoneChanged, row.Part, index, row.Quality);
            MessageCenter.Announce(MessageConst.UIStonDataChange, true);
            RedDotMgr.Instance.Refresh(EFunction.StoneMerge);
        }
    }
}
