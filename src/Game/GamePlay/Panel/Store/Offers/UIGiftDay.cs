using Engine.UI;

namespace GamePlay.Panel;

/// <summary>What a gift holds for one of its days.</summary>
public sealed class UIGiftDay : UIItemBase
{
    [Child] UICustomGroupLogic items = null!;
    [Child] Text txtDay = null!;
    [Child] SceneObject light = null!;

    public void SetData(CommonRewardData reward, int day, bool isGot, bool isOpen)
    {
        txtDay.Content = Utils.FormatLanguage("GiftDay", day);
        light.SetActive(isOpen);
        items.ClearAllItem();
        foreach (MoneyData money in reward.moneyList) items.AddItem<UICommonItem>("goMoney")!.Show(money, got: isGot);
        foreach (EquipData equip in reward.equipList) items.AddItem<UIEquipItem>("goEquip")!.SetData(equip, openDetail: true, got: isGot);
        foreach (StoneData stone in reward.stoneList) items.AddItem<UIStoneItem>("goStone")!.SetData(stone, showDetail: true, got: isGot);
    }
}
