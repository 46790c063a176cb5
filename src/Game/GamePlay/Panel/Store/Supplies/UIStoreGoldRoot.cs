using ConfigData;

namespace GamePlay.Panel;

/// <summary>The shelf with gold.</summary>
public sealed class UIStoreGoldRoot : UIStoreRoot
{
    [Child] UIItemGroupLogic<UIStoreGoldItem> itemGroup = null!;

    public void Init()
    {
        itemGroup.ClearAllItem();
        foreach (int id in GoldStore.Keys) itemGroup.AddItem().SetData(GoldStore.Get(id)!);
    }

    public override void Refresh() => itemGroup.Refresh();
}
