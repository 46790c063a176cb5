using ConfigData;

namespace GamePlay.Panel;

/// <summary>The shelf with materials.</summary>
public sealed class UIStoreMaterialRoot : UIStoreRoot
{
    [Child("MaterialList")] UIItemGroupLogic<UIStoreMaterialItem> itemGroup = null!;

    public void Init()
    {
        itemGroup.ClearAllItem();
        foreach (int id in MaterialStore.Keys) itemGroup.AddItem().SetData(MaterialStore.Get(id)!);
    }

    public override void Refresh() => itemGroup.Refresh();
}
