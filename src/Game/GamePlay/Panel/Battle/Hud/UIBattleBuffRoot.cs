/*
 * Keeps one item for each of the hero's buffs that has an icon. Init builds the row, and a
 * PlayerAddBuff message rebuilds it when such a buff has no item yet. Between rebuilds Update
 * passes the time on to the items, which read their buffs themselves and hide when these end.
 */
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The states that the hero is in.</summary>
public sealed class UIBattleBuffRoot : UIItemBase
{
    UIItemGroupLogic<UIBattleBuffItem> goItemGroup = null!;
    PlayerCharState player = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.PlayerAddBuff] = OnPlayerAddBuff };

    public override void Awake() => goItemGroup = GenItemGroupLogic<UIBattleBuffItem>(uiObj!.Get<UIItemGroup>()!);

    public void Init()
    {
        player = BattleManager.Instance.units.GetPlayerChar()!;
        RefreshShow();
    }

    public override void Update(float dt)
    {
        List<UIBattleBuffItem> items = goItemGroup.GetAllItem();
        for (int i = 0; i < items.Count; i++) items[i].Update(dt);
    }

    void RefreshShow()
    {
        goItemGroup.ClearAllItem();
        foreach (BuffObj buff in player.buffs.Values)
            if (!string.IsNullOrEmpty(buff.buffType.Icon)) goItemGroup.AddItem().SetBuff(buff);
    }

    /// <summary>Most buffs are new stacks of one that is shown already.</summary>
    void OnPlayerAddBuff(object[] args)
    {
        // The message carries the id of the unit that got the buff.
        if ((int)args[0] != player.Id) return;
        foreach (BuffObj buff in player.buffs.Values)
        {
            if (string.IsNullOrEmpty(buff.buffType.Icon) || IsShown(buff)) continue;
            // One rebuild takes in all buffs, so the search can end here.
            RefreshShow();
            return;
        }
    }

    /// <summary>
    /// An item that has stopped doesn't count, so a buff that comes back gets a new one.
    /// </summary>
    bool IsShown(BuffObj buff)
    {
        foreach (UIBattleBuffItem item in goItemGroup.GetAllItem())
            if (item.Shows(buff)) return true;
        return false;
    }
}
