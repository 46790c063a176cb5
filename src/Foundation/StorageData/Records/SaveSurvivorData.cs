using Quelto.Norvek.Storage;

/// <summary>Rescued survivors and their rewards.</summary>
[StorageObject("SaveSurvivorData", false, false)]
public sealed class SaveSurvivorData : SaveBaseData<SaveSurvivorData>
{
    public Dictionary<int, bool> survivorClaimDic = []; // there once rescued, true once the reward is taken
    public Dictionary<int, bool> chapterClaimDic = []; // true once the reward for rescuing all of a chapter is taken
}
