using Quelto.Norvek.Storage;

/// <summary>Videos watched, and what they count for.</summary>
[StorageObject("SaveRewardVideoData", false, false)]
public sealed class SaveRewardVideoData : SaveBaseData<SaveRewardVideoData>
{
    public int storeFacilityVideoCount;
    public int storeEquipVideoCount;
    public int storeEquipMainCount;
    public int storeEquipNormalCount;
    public int viewVideoCount;
    public int viewInterstitialCount;
    public int interstitialSkipShowCount;
    public bool anyIap;
    public int firstIapChapter = -1; // -1 before the first purchase
    public int todayRvCount;
    public int todayRvDoorCount;
    public int extReqRvCount;
}
