using ConfigData;
using Structure;

namespace Game.Tests.Managers;

/// <summary>How a player comes by his pets, and what they cost him over time.</summary>
public sealed class PetManagerTests : IDisposable
{
    const int Gold = 2, Moth = 1, Hound = 2;

    /// <summary>Days on which somebody who plays each day gets to the next chapter.</summary>
    static readonly int[] ChapterDays = [1, 1, 2, 4, 5, 7, 9];

    readonly Session session;

    public PetManagerTests()
    {
        ABConfig.petABConfig = new() { Open = true, UnlockLv = 4 };
        session = new();
    }

    static PetManager Pets => PetManager.Instance;

    public void Dispose()
    {
        session.Dispose();
        ABConfig.petABConfig = new();
    }

    [Fact]
    public void The_first_pet_is_there_after_the_first_evening()
    {
        Assert.False(FunctionUnlockMgr.Instance.IsUnlock(EFunction.Pet) || Pets.UpPet(Moth));
        for (int battle = 0; battle < 10; battle++) MoneyManager.Instance.AddMoney(MoneyType.Exp, Constants.BATTLE_ADD_PLAYER_EXP_PREFAB, ItemTransactionPlacement.gm);
        Assert.True(FunctionUnlockMgr.Instance.IsUnlock(EFunction.Pet) && Pets.UpPet(Moth));
        session.Restart();
        Assert.Equal([Moth], Pets.GetSeatedPetData().Select(static pet => pet.id));
    }

    /// <summary>Whatever the machine brings: what he summons for nothing, and what the chapters' chests hold, is enough.</summary>
    [Fact]
    public void A_step_for_it_can_be_had_every_other_day_of_a_fortnight()
    {
        for (int seed = 1; seed <= 30; seed++)
        {
            Dice.Play.Seed(seed);
            Pets.PetDataDict[Moth] = new() { id = Moth, lv = 1, quality = EQuality.Quality3 };
            MoneyManager.Instance.moneys.Clear();
            MoneyManager.Instance.AddMoney(Gold, 3000, ItemTransactionPlacement.gm);
            for (int day = 1; day <= 14; day++)
            {
                for (int chapter = 1; chapter <= ChapterDays.Length; chapter++)
                    if (ChapterDays[chapter - 1] == day && ChapterChest.Get(chapter) is { } chest)
                        Give(chest.Reward1Ids.Zip(chest.Reward1Num, static (id, num) => new MoneyData(id, num)));
                Give(PetManager.GetPetReward(1, false));
                if (day % 2 == 0) Assert.True(Improve(), $"seed {seed}, day {day}");
            }
        }
    }

    /// <summary>With 33 parts of the 30 that the hound takes; the toad is still to come.</summary>
    [Fact]
    public void Parts_of_a_pet_that_is_there_come_as_souls()
    {
        const int Soul = 13, HoundParts = 5002, ToadParts = 5003;
        MoneyManager money = MoneyManager.Instance;
        Give([new(HoundParts, 33)]);
        Assert.True(Pets.UnlockPet(Hound));
        Assert.Equal((0, 3), (money.GetMoneyNum(HoundParts), money.GetMoneyNum(Soul)));
        CommonRewardData reward = MoneyManager.ExchangeRewards([HoundParts, ToadParts, Soul], [5, 5, 1]);
        Assert.Equal([(Soul, 6), (ToadParts, 5)], reward.moneyList.Select(static one => (one.id, one.num)));
        Assert.All(Pets.GetUnlockPet(), static pet => Assert.Equal(Soul, pet.GetQualityUpMoney()[0].id));

        // Saves from before this had parts without a use.
        money.AddMoney(HoundParts, 7, ItemTransactionPlacement.gm);
        session.Restart();
        Assert.Equal((0, 10), (MoneyManager.Instance.GetMoneyNum(HoundParts), MoneyManager.Instance.GetMoneyNum(Soul)));
    }

    [Fact]
    public void A_summon_keeps_to_the_odds_that_it_shows()
    {
        const int Draws = 100_000, Odds = 3;
        Dice.Play.Seed(1);
        List<MoneyData> drawn = PetManager.GetPetReward(Draws, false);
        foreach ((GachaInfoData.Data line, Int3 prize) in ShopManager.GetGachaInfoData(Odds).Zip(Constants.PetSummonReward))
            Assert.Equal(float.Parse(line.Ratio!.TrimEnd('%'), System.Globalization.CultureInfo.InvariantCulture), 100f * drawn.Count(one => one.id == prize.x) / Draws, 0.6f);
    }

    [Fact]
    public void A_step_of_quality_that_an_update_has_taken_away_begins_anew()
    {
        Pets.PetDataDict[Moth] = new() { id = Moth, lv = 9, quality = EQuality.Quality4, qualityLv = 3 };
        Pets.PetDataDict[Hound] = new() { id = Hound, lv = 2, quality = EQuality.Quality4, qualityLv = 2 };
        Pets.Save();
        session.Restart();
        Assert.Equal([(9, EQuality.Quality3, 0), (2, EQuality.Quality4, 2)], Pets.GetUnlockPet().Select(static pet => (pet.lv, pet.quality, pet.qualityLv)));
    }

    /// <summary>The cheaper way first.</summary>
    static bool Improve()
    {
        PetData pet = Pets.PetDataDict[Moth];
        return pet.CanQualityUp() ? Pets.UpQualityPet(Moth) : pet.CanLvUp() && Pets.UpgradePet(Moth);
    }

    static void Give(IEnumerable<MoneyData> rewards) => MoneyManager.Instance.AddMoney([.. rewards], ItemTransactionPlacement.gm);
}
