using Quelto.Norvek.Storage;

/// <summary>The shelter's rooms, and its chain of small presents.</summary>
[StorageObject("SaveShelterData", false, false)]
public sealed class SaveShelterData : SaveBaseData<SaveShelterData>, IHasStamps
{
    public Dictionary<int, int> shelterLv = [];
    public Dictionary<int, long> shelterGetTime = []; // up to here a room's earnings were taken, in Unix seconds
    public Dictionary<int, long> shelterUpgradeStartTime = []; // Unix seconds; 0 when nothing is built
    public Dictionary<int, bool> shelterUpgradeWatchAd = []; // a video has shortened the building
    public int conditionRewardId = 1; // the next present
    public float onlineTime; // seconds of play towards it

    public void SetBackStamps(DateTime now, long seconds)
    {
        Stamps.SetBack(shelterGetTime, seconds);
        Stamps.SetBack(shelterUpgradeStartTime, seconds);
    }
}
