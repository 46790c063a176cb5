using Quelto.Norvek.Storage;

/// <summary>Advertising videos that the player has watched for rewards, and what they count for.</summary>
[StorageObject("SaveRewardVideoData", false, false)]
public sealed class SaveRewardVideoData : SaveBaseData<SaveRewardVideoData>
{
    public int storeFacilityVideoCount; // for boxes of shelter pieces, today
    public int storeEquipVideoCount; // for boxes of equipment, today
    public int storeEquipMainCount; // draws from the main box of equipment since the last sure prize
    public int storeEquipNormalCount; // draws from the ordinary box of equipment, ever
    public int viewVideoCount; // ever
    public int viewInterstitialCount; // adverts that came by themselves
    public int interstitialSkipShowCount; // how often the notice before such an advert was closed today
    public bool anyIap; // the player has ever paid
    public int firstIapChapter = -1; // -1 before the first purchase
    public int todayRvCount;
    public int todayRvDoorCount; // to open doors in battles
    public int extReqRvCount; // how often the player has asked for more videos today
}
