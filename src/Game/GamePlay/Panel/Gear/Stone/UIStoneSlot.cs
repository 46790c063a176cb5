/*
 * Draws one socket of an equipment part as locked, empty or filled, and plays a flash when a
 * message says that a stone went into it. The owner sets index before it calls OnUpdate, because
 * both the lookup and the message filter depend on it.
 */
using ConfigData;

namespace GamePlay.Panel;

/// <summary>A small socket beside a slot.</summary>
public sealed class UIStoneSlot : UIItemBase
{
    public int index;

    /// <summary>What flashes when a stone comes in, by quality.</summary>
    public List<SceneObject> go_eff = [];

    [Child] SceneObject go_lock = null!;
    [Child] UIImageItem img_quality = null!;
    EEquipPart part;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.UpStoneChanged] = OnUpStoneChanged };

    public void OnUpdate(EEquipPart part)
    {
        this.part = part;
        int stone = StoneManager.Instance.GetStone(part, index);
        // The number tells three states apart: below zero is locked, zero is open but empty, above
        // zero is the stone's id.
        go_lock.SetActive(stone < 0);
        img_quality.SetActive(stone > 0);
        if (stone > 0) img_quality.SetImage(Quality.Get(StoneManager.GetStoneConfig(stone)!.Quality)!.StoneSlotIcon, true);
    }

    void OnUpStoneChanged(object[] args)
    {
        // The message reaches other sockets as well, so one that names another part or index is
        // dropped.
        if (args is not [EEquipPart part, int index, EQuality quality] || part != this.part || index != this.index) return;
        DLog.LogFormat("show up stone eff {0} {1} {2}", part, index, quality);
        // Effects are stored from quality 1 upwards, so quality 3 plays entry 2.
        go_eff[(int)quality - 1].Restart();
    }
}
