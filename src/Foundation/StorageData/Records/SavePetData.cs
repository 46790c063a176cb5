using ConfigData;
using Quelto.Norvek.Storage;

namespace Structure;

/// <summary>The player's pets, and the pet lottery.</summary>
[StorageObject("SavePetData", false, false)]
public sealed class SavePetData : SaveBaseData<SavePetData>, IHasStamps
{
    public Dictionary<int, PetData> petDataDict = [];
    public List<int> petUsedDict = []; // pets in their seats, -1 for an empty one
    public int rv_count; // pets called by video today
    public int lotteryPassPoint; // one for each day of the lottery: the level of its passes
    public long lotteryPassPointDay; // when the last of them came: a midnight, in Unix seconds
    public bool hideSummonRed; // the player wants no red dot for pets that he could call
    public bool skipSummonAnim;
    public int petLotteryLuckyValue; // draws since the last grand prize
    public int petLotteryTotalNum; // draws in this lottery
    public List<int> petLotteryClaimedPoints = []; // presents for many draws that were claimed

    public void SetBackStamps(DateTime now, long seconds) => lotteryPassPointDay = Math.Min(lotteryPassPointDay, seconds);

    public override void InitFromDefaults()
    {
        DLog.Log("SavePetData Init");
        EnsureDefaultPets();
    }

    /// <summary>Gives the pets that everybody starts with, also those that came with an update; true when one was missing.</summary>
    public bool EnsureDefaultPets()
    {
        if (Pet.Count == 0)
        {
            DLog.LogWarning("[SavePetData] EnsureDefaultPets 时 Pet 配置表为空");
            return false;
        }
        bool isAdded = false;
        foreach (int id in Pet.Keys)
        {
            Pet.Data row = Pet.Get(id)!;
            if (row.UnlockType == 0) isAdded |= petDataDict.TryAdd(row.Id, new() { id = row.Id, lv = 1, quality = row.InitQuality });
        }
        return isAdded;
    }
}
