using Quelto.Norvek.Storage;

/// <summary>Videos watched, and what they count for.</summary>
[StorageObject("SaveRewardVideoData", false, false)]
public sealed class SaveRewardVideoData : SaveBaseData<SaveRewardVideoData>
{
    public int storeFacilityVideoCount;
    public int storeEquipVideoCount;
    public int storeEquipMainCount; // draws from the main equipment box since the last sure one
    public int storeEquipNormalCount; // draws from the other equipment box since the last sure one
    public int viewVideoCount;
    public int viewInterstitialCount;
    public int interstitialSkipShowCount; // how often the notice before adverts was closed today
    public bool anyIap; // he has paid once
    public int firstIapChapter = -1; // -1 before the first purchase
    public int todayRvCount;
    public int todayRvDoorCount;
    public int extReqRvCount; // how often he has asked for more videos today
}
