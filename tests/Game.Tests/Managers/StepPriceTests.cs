using Structure;

namespace Game.Tests.Managers;

/// <summary>What makes the player stronger is sold by the rules themselves: whoever calls them needn't know what it costs.</summary>
public sealed class StepPriceTests : IDisposable
{
    const int Rifle = 100, Moth = 1, Hound = 2, Living = 1, SpareHelmet = 100001;

    /// <summary>The price, how to take the step, and how often it has been taken.</summary>
    static readonly Dictionary<string, Step> Steps = new()
    {
        ["weapon level"] = new(static () => Weapons.GetWeaponLevelUpCost(Rifle), static () => Weapons.WeaponLevelUp(Rifle),
            static () => Weapons.GetWeaponLevel(Rifle) - 1),
        ["slot level"] = new(static () => Gear.GetEquipPartLvUpCost(EEquipPart.Helmet), static () => Gear.PartLvUp(EEquipPart.Helmet, true),
            static () => Gear.GetPartLv(EEquipPart.Helmet)),
        ["piece level"] = new(static () => Low.GetUpCost(), static () => Low.LevelUp(true), static () => Low.level - 1),
        ["piece tier"] = new(static () => Full.GetUpCost(), static () => Full.TierUp(), static () => Full.tier - 1),
        ["merge"] = new(static () => [new(SpareHelmet, 2)], static () => Low.ImproveQuality([SpareHelmet, SpareHelmet]), static () => Low.quality - EQuality.Quality1),
        ["new pet"] = new(static () => [new(ConfigData.Pet.Get(Hound)!.UnlockMoney[0])], static () => Pets.UnlockPet(Hound),
            static () => Pets.CheckUnlock(Hound) ? 1 : 0),
        ["pet level"] = new(static () => Pets.PetDataDict[Moth].GetLvUpMoney(), static () => Pets.UpgradePet(Moth), static () => Pets.PetDataDict[Moth].lv - 1),
        ["pet quality"] = new(static () => Pets.PetDataDict[Moth].GetQualityUpMoney(), static () => Pets.UpQualityPet(Moth),
            static () => Pets.PetDataDict[Moth].qualityLv),
        ["room"] = new(static () => Rooms.GetShelterUpgradeNeedMoney(Living), static () => Rooms.ShelterUpgradeStart(Living),
            static () => Rooms.GetShelterLv(Living)),
        ["quick patrol"] = new(static () => [new(MoneyType.Power, Constants.QUICK_PATROL_COST_POWER)],
            static () => PowerManager.Instance.PatrolGetQuickReward(1), static () => PowerManager.Instance.QuickPatrolTimes),
        ["throw of the dice"] = new(static () => [new(MoneyType.Dice, 5)], static () => DiceGameManager.Instance.Roll(5),
            static () => DiceGameManager.Instance.OwedRatio / 5),
    };

    readonly Session session;

    public StepPriceTests()
    {
        ABConfig.petABConfig = new() { Open = true, UnlockLv = 4 };
        session = new();
        AccountManager.Instance.PlayerLv = 12;
        ChapterManager.Instance.ChangeChapter(2);
        Pets.PetDataDict[Moth] = new() { id = Moth, lv = 1, quality = EQuality.Quality3 };
        foreach (int template in (int[])[101, 201]) Gear.AddNewEquip(EquipData.GetEquipByTemplateId(template));
        Full.level = Full.MaxLv;
    }

    public static TheoryData<string> Names => [.. Steps.Keys];

    static MoneyManager Money => MoneyManager.Instance;
    static WeaponManager Weapons => WeaponManager.Instance;
    static EquipManager Gear => EquipManager.Instance;
    static ShelterManager Rooms => ShelterManager.Instance;
    static PetManager Pets => PetManager.Instance;
    static EquipData Low => Gear.equipDatas.Values.First();
    static EquipData Full => Gear.equipDatas.Values.Last();

    public void Dispose()
    {
        session.Dispose();
        ABConfig.petABConfig = new();
    }

    [Theory, MemberData(nameof(Names))]
    public void A_step_takes_its_whole_price_or_nothing(string name)
    {
        Step step = Steps[name];
        List<MoneyData> price = step.Price();
        Assert.Equal((0, 0), Take([]));
        foreach (MoneyData lacking in price)
        {
            List<MoneyData> purse = price.ConvertAll(money => new MoneyData(money.id, money == lacking ? money.num - 1 : money.num));
            Assert.Equal((0, price.Sum(static money => money.num) - 1), Take(purse));
        }
        foreach (MoneyData only in price.Count > 1 ? price : []) Assert.Equal((0, only.num), Take([only]));
        Assert.Equal((1, 0), Take(price));
        Assert.Equal((1, 0), Take([]));

        // How many steps he has taken by now, and what is left of all that the step costs.
        (int Taken, int Left) Take(List<MoneyData> purse)
        {
            foreach (MoneyData money in price) Money.moneys[money.id] = purse.Find(own => own.id == money.id)?.num ?? 0;
            step.Take();
            return (step.Count(), price.Sum(static money => Money.GetMoneyNum(money.id)));
        }
    }

    sealed record Step(Func<List<MoneyData>> Price, Action Take, Func<int> Count);
}
