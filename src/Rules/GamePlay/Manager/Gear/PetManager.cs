using ConfigData;

namespace GamePlay.Manager;

/// <summary>The player's pets: which he has, and which of them come along into battle.</summary>
public sealed partial class PetManager : SingletonMgr<PetManager, SavePetData>, IBaseMgr
{
    const int NoPet = -1;

    public Dictionary<int, PetData> PetDataDict => GetData().petDataDict;

    /// <summary>The player's pets without those that only a newer game on his other device knows.</summary>
    IEnumerable<PetData> KnownPets => PetDataDict.Values.Where(static pet => Pet.Exist(pet.id));

    /// <summary>The pet in each seat.</summary>
    public List<int> PetUsedDict => GetData().petUsedDict;

    /// <summary>The level at which each seat opens.</summary>
    public static List<int> seatUnlockLv => Constants.PET_SEAT_UNLOCK_LV;

    public void Init()
    {
        if (GetData().EnsureDefaultPets()) Save();
        foreach (PetData pet in KnownPets) Repair(pet);
        ExchangeParts();
        RedDotMgr.Instance.SetCheckFunc(EFunction.Pet, () => ABConfig.petABConfig.Open && (IsPetRed() || IsSummonRed()));
        RedDotMgr.Instance.SetMessage(EFunction.Pet, MessageConst.PetDataChanged);
        RedDotMgr.Instance.SetMessage(EFunction.Pet, MessageConst.MoneyChanged);
        if (ABConfig.petLotteryABConfig.Open) InitLotteryDots();
    }

    public void OnPassDays(int passDays, bool sameWeek, bool sameMonth)
    {
        if (!ABConfig.petABConfig.Open) return;
        if (ABConfig.petLotteryABConfig.Open && IsPetLotteryOpen) CountLotteryDay();
        RVCount = 0;
    }

    public static int GetSeatUnlockLv(int index) => IsSeat(index) ? seatUnlockLv[index] : 0;

    public static bool SeatIsUnlock(int index) => IsSeat(index) && AccountManager.Instance.PlayerLv >= seatUnlockLv[index];

    public int GetUsedPetIdByIndex(int index) => index >= 0 && index < PetUsedDict.Count && Pet.Exist(PetUsedDict[index]) ? PetUsedDict[index] : NoPet;

    /// <summary>Below 0 when no seat is free.</summary>
    public int GetFirstEmptySeatIndex()
    {
        for (int i = 0; i < seatUnlockLv.Count; i++)
            if (SeatIsUnlock(i) && GetUsedPetIdByIndex(i) < 1) return i;
        return -1;
    }

    /// <summary>Takes a pet along from now on. False when it can't come.</summary>
    public bool UpPet(int petId)
    {
        if (!Pet.Exist(petId)) return Refuse("上阵宠物失败petId:{0}", petId);
        if (!CheckUnlock(petId)) return Refuse("上阵宠物失败petId:{0}未解锁", petId);
        if (IsUp(petId)) return Refuse("宠物上阵失败petId:{0}已使用", petId);
        int seat = GetFirstEmptySeatIndex();
        if (seat < 0)
        {
            Notice.Say(Utils.GetLanguage("UIPet13"));
            return Refuse("宠物上阵失败petId:{0}已上阵最大数量", petId);
        }
        while (PetUsedDict.Count < seatUnlockLv.Count) PetUsedDict.Add(NoPet);
        PetUsedDict[seat] = petId;
        return Changed(petId);
    }

    public bool DownPet(int petId)
    {
        if (!Pet.Exist(petId)) return Refuse("下阵宠物失败petId:{0}", petId);
        if (!IsUp(petId)) return Refuse("下阵宠物失败petId:{0}未使用", petId);
        PetUsedDict[PetUsedDict.IndexOf(petId)] = NoPet;
        return Changed(petId);
    }

    public bool IsUp(int petId) => PetUsedDict.Contains(petId);

    /// <summary>The pets that go into battle.</summary>
    public List<PetData> GetSeatedPetData() => [.. KnownPets.Where(pet => IsUp(pet.id))];

    /// <summary>Whether the player has this pet.</summary>
    public bool CheckUnlock(int petId) => Pet.Exist(petId) && PetDataDict.ContainsKey(petId);

    public PetData? GetPetData(int petId)
    {
        if (CheckUnlock(petId)) return PetDataDict[petId];
        DLog.LogFormat(Pet.Exist(petId) ? "获取宠物数据失败petId:{0}未解锁" : "获取宠物数据失败petId:{0}", petId);
        return null;
    }

    public static List<int> GetShowAllIds() => [.. Pet.Keys.Order()];

    public List<PetData> GetUnlockPet() => [.. KnownPets.OrderBy(static pet => pet.id)];

    public List<Pet.Data> GetLockPets() => [.. GetShowAllIds().Where(id => !PetDataDict.ContainsKey(id)).Select(static id => Pet.Get(id)!)];

    /// <summary>The share of its owner's attack that a pet fights with.</summary>
    public float GetPetAtkDelta(int petId) => PetDataDict[petId].GetInheritAtkRate();

    /// <summary>The attack that a pet adds by itself.</summary>
    public float GetPetAtk(int petId) => PetDataDict[petId].GetAtk();

    /// <summary>The attack of its element: all that it fires is of that one.</summary>
    public float GetPetSeriesAtk(int petId) => PetDataDict[petId].GetSeriesNum();

    /// <summary>A pet could come, or one could become better.</summary>
    public bool IsPetRed() =>
        Pet.Keys.Any(static id => ExcelUtils.CanActive(Pet.Get(id)!)) || KnownPets.Any(static pet => pet.CanLvUp() || pet.CanQualityUp());

    public void Destroy() { }

    /// <summary>Lets a pet begin at its first quality again when the table no longer has the step that it had reached.</summary>
    void Repair(PetData pet)
    {
        if (!pet.HasLostStep()) return;
        (pet.quality, pet.qualityLv) = (Pet.Get(pet.id)!.InitQuality, 0);
        Save();
        DLog.LogFormat("修正旧存档宠物失效品质档 petId:{0} ->{1}", pet.id, pet.quality);
    }

    bool Changed(int petId)
    {
        SaveImmediate();
        MessageCenter.Announce(MessageConst.PetDataChanged, petId);
        return true;
    }

    static bool IsSeat(int index) => index >= 0 && index < seatUnlockLv.Count;

    static bool Refuse(string reason, int petId)
    {
        DLog.LogFormat(reason, petId);
        return false;
    }
}
