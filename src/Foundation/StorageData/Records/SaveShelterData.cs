using Quelto.Norvek.Storage;

/// <summary>The shelter's rooms.</summary>
[StorageObject("SaveShelterData", false, false)]
public sealed class SaveShelterData : SaveBaseData<SaveShelterData>, IHasStamps
{
    public Dictionary<int, int> shelterLv = [];
    public Dictionary<int, long> shelterGetTime = []; // Unix seconds
    public Dictionary<int, long> shelterUpgradeStartTime = []; // Unix seconds; 0 when nothing is built
    public Dictionary<int, bool> shelterUpgradeWatchAd = [];
    public int conditionRewardId = 1;
    public float onlineTime; // seconds towards the next reward

    public void SetBackStamps(DateTime now, long seconds)
    {
        Stamps.SetBack(shelterGetTime, seconds);
        Stamps.SetBack(shelterUpgradeStartTime, seconds);
    }
}
