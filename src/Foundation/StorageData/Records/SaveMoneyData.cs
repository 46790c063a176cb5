using Quelto.Norvek.Storage;

/// <summary>How much the player has of every currency and item.</summary>
[StorageObject("SaveMoneyData", false, false)]
public sealed class SaveMoneyData : SaveBaseData<SaveMoneyData>
{
    public Dictionary<int, int> moneys = [];

    public override void InitFromDefaults()
    {
        moneys = [];
    }
}
