using ConfigData;
using GamePlay.Panel;

namespace Game.Tests.Managers;

/// <summary>What the shipped rows promise the player is there. Exceptions stand beside each question, with their reasons.</summary>
public sealed class PromiseTests : IDisposable
{
    static readonly Dictionary<string, string> EmptyTables = new()
    {
        ["CDiff"] = "the family's rows are in its members", ["ChapterTemplate"] = "the same", ["Stone"] = "the same", ["WaveTemplate"] = "the same",
        ["dif2"] = "for the publisher's tests; without rows the factor is 1", ["dif3"] = "the same", ["dif4"] = "the same", ["dif5"] = "the same",
        ["dif6"] = "the same", ["dif7"] = "the same", ["dif8"] = "the same", ["CDifDelta"] = "the same",
        ["Chapter2"] = "the same; whoever is sent there plays the chapters of Chapter1",
        ["WaveTemplate101"] = "for developers' maps", ["WaveTemplate999"] = "the same", ["WaveTemplate9996"] = "the same", ["WaveTemplate9999"] = "the same",
        ["EquipProperty"] = "pieces have attack alone", ["FightLevelup"] = "nobody reads it", ["GachaStonePreview"] = "nobody reads it",
        ["FacilityStore"] = "nobody reads it", ["MoneyPack"] = "no screen offers these packs",
    };

    /// <summary>The rows that a feature lives on.</summary>
    static readonly Dictionary<EFunction, Func<int>> Features = new()
    {
        [EFunction.ChapterChest] = () => ChapterChest.Count, [EFunction.Equip] = () => EquipTemplate.Count, [EFunction.Weapon] = () => Weapon.Count,
        [EFunction.Patrol] = () => Chapter1.Keys.Count(static id => Chapter1.Get(id) is { PatrolIDs.Length: > 0, StoneNums.Length: > 0 }),
        [EFunction.Survivor] = () => Survivor.Count, [EFunction.VipCard] = () => VipCard.Count, [EFunction.LevelPass] = () => Pass.Count,
        [EFunction.Gift3D] = () => Gift3D.Count, [EFunction.DailyTask] = () => Tasks(ETaskSystem.DailyTask), [EFunction.ModTask] = () => ModTask.Count,
        [EFunction.Shelter] = () => Shelter.Count, [EFunction.PartLvUp] = () => PartLevel.Count, [EFunction.WeaponSupply] = () => WeaponSupplyGroup.Count,
        [EFunction.Store] = () => GoldStore.Count, [EFunction.StoreCharge] = () => Recharge.Count, [EFunction.StorePack] = () => ChapterPack.Count,
        [EFunction.StoreChapterPack] = () => ChapterPack.Count, [EFunction.StoreResource] = () => StoneStore.Count,
        [EFunction.StoreEveryDay] = () => OnShelf(EEveryPeriodType.EveryDay), [EFunction.StoreEveryWeek] = () => OnShelf(EEveryPeriodType.EveryWeek),
        [EFunction.StoreEveryMonth] = () => OnShelf(EEveryPeriodType.EveryMonth), [EFunction.StoreDailyOffer] = () => OnShelf(EEveryPeriodType.DailyOffer),
        [EFunction.Skin] = () => SkinSuit.Count, [EFunction.StoneMerge] = () => Stone1.Count, [EFunction.StoneUp] = () => Stone1.Count,
        [EFunction.LevelPassPlayerLv] = () => Steps(1), [EFunction.LevelPassChapter] = () => Steps(4), [EFunction.LevelPassPower] = () => Steps(7),
        [EFunction.PVP] = () => PvpDiffTemplate.Count, [EFunction.PVPFund] = () => Steps(12), [EFunction.WeaponSkin] = () => WeaponSkin.Count,
        [EFunction.ShelterConditionReward] = () => ShelterConditionReward.Count, [EFunction.DiceGame] = () => DiceBoard.Count,
        [EFunction.DiceTask] = () => Tasks(ETaskSystem.DiceGame), [EFunction.DiceFund] = () => Steps(10), [EFunction.Pet] = () => Pet.Count,
        [EFunction.PetLottery] = () => PetLotteryPoint.Count, [EFunction.PetLotteryPass] = () => Steps(15), [EFunction.PetLotteryTask] = () => Tasks(ETaskSystem.PetLottery),
        [EFunction.CombatSupplyBoxA] = () => CombatSupplyBox.Count, [EFunction.CombatSupplyBoxB] = () => CombatSupplyBox.Count,
        [EFunction.FestivalActivity] = () => FestivalActivity.Count, [EFunction.VersionTips] = () => VersionTips.Count,
        [EFunction.DiceShop] = () => Exchanges(EFunction.DiceShop), [EFunction.PVPShop] = () => Exchanges(EFunction.PVPShop),
        [EFunction.PetLotteryShop] = () => Exchanges(EFunction.PetLotteryShop),
        [EFunction.DiceGift] = () => Gifts(EFunction.DiceGift), [EFunction.CustomFund] = () => Gifts(EFunction.CustomFund),
        [EFunction.PetLotteryGift] = () => Gifts(EFunction.PetLotteryGift),
    };

    static readonly Dictionary<EFunction, string> FeaturesWithoutRows = new()
    {
        [EFunction.None] = "no feature", [EFunction.Main] = "the lobby itself", [EFunction.Power] = "its numbers are the game's constants",
        [EFunction.DavuvazuriGift] = "the same", [EFunction.Collect] = "locked for good", [EFunction.ActivityLottery] = "locked for good",
    };

    static readonly Dictionary<string, string> AmountsOfZero = new()
    {
        ["DiceBoard.Reward"] = "GoldNum says how many hours of patrol it pays", ["WeaponLevel.Cost1"] = "the highest level has no next one", ["WeaponLevel.Cost2"] = "the same",
    };

    /// <summary>The rows of what one can own.</summary>
    static readonly Type[] Goods = [typeof(MoneyConfig.Data), typeof(Stone.Data), typeof(EquipTemplate.Data), typeof(SkinSuit.Data)];

    readonly Session session = new();

    public void Dispose() => session.Dispose();

    [Fact]
    public void Every_table_has_rows() => Assert.Equal(EmptyTables.Keys.Order(), Tables.All.Where(static table => table.Count == 0).Select(static table => table.Name).Order());

    [Fact]
    public void Every_feature_has_rows()
    {
        EFunction[] unknown = [.. Enum.GetValues<EFunction>().Except(Features.Keys).Except(FeaturesWithoutRows.Keys)];
        Assert.True(unknown.Length == 0, $"Which rows do these features live on? Add them to the list above: {string.Join(", ", unknown)}");
        Assert.All(Features, static feature => Assert.True(feature.Value() > 0, $"{feature.Key} has nothing to offer"));
        Assert.All(FeaturesWithoutRows.Where(static feature => feature.Value == "locked for good"),
            static feature => Assert.Equal(99999, FunctionUnlock.Get(feature.Key)!.ParamArgs1[0]));
    }

    [Fact]
    public void What_the_lobby_shows_with_a_lock_is_announced_when_it_opens() =>
        Assert.All(FunctionUnlock.Keys.Select(static id => FunctionUnlock.Get(id)!).Where(static row => row.ShowParam != EParamType.None),
            static row => Assert.True(row.HasUnlock, $"{row.ID}"));

    /// <summary>Who has pets and sees a locked button "Pets" looks for his mistake.</summary>
    [Fact]
    public void No_two_features_have_one_name()
    {
        // The two crates look alike to the player.
        FunctionUnlock.Data[] rows = [.. FunctionUnlock.Keys.Select(static id => FunctionUnlock.Get(id)!)
            .Where(static row => row is { Name: not null, ID: not EFunction.CombatSupplyBoxB } && !FeaturesWithoutRows.ContainsKey(row.ID))];
        Assert.All(Enum.GetValues<LanguageType>(), language => Assert.Distinct(rows.Select(row => Utils.GetLanguageByType(row.Name!, language))));
    }

    /// <summary>Money in pairs, or as a column with ids and one with amounts behind it.</summary>
    [Fact]
    public void Whatever_money_a_row_names_comes_with_an_amount()
    {
        foreach (ITable table in Tables.All)
        {
            Column[] columns = [.. Column.Of(table.RowType)];
            for (int i = 0; i < columns.Length; i++)
            {
                if (!columns[i].Uses<KeyAttribute<MoneyConfig>>().Any() || AmountsOfZero.ContainsKey($"{table.Name}.{columns[i].Name}")) continue;
                Column? amounts = i + 1 < columns.Length && columns[i + 1].Name.Contains("Num", StringComparison.Ordinal) ? columns[i + 1] : null;
                foreach (Row row in table.Rows)
                {
                    IEnumerable<(int Id, int Num)> moneys = columns[i].Values(row).OfType<Int2>().Select(static pair => (pair.x, pair.y));
                    if (amounts != null && columns[i].Type != typeof(Int2)) moneys = columns[i].Values(row).OfType<int>().Zip(amounts.Values(row).OfType<int>());
                    Assert.All(moneys, money => Assert.True(money.Id <= 0 || money.Num > 0, $"{table.Name}.{columns[i].Name}: nothing of money {money.Id} in {row}"));
                }
            }
        }
    }

    /// <summary>Whatever the player can pay for holds money, stones, pieces or an outfit.</summary>
    [Fact]
    public void Every_price_has_its_goods()
    {
        foreach (ITable table in Tables.All.Where(static table => table.Name is not nameof(Pass))) // its goods are the steps of the pass, which have a feature each
        {
            Column[] columns = [.. Column.Of(table.RowType)], prices = [.. columns.Where(static column => column.Name is "ProductId" or "CostId")];
            if (prices.Length == 0) continue;
            foreach (Row row in table.Rows.Where(row => prices.Any(price => price.Get(row) is string { Length: > 0 } or > 0)))
                Assert.True(columns.Any(column => IsGoods(column) && column.Values(row).Any(static thing => thing is > 0 or Int2 { y: > 0 })),
                    $"{table.Name}: a price for nothing in {row}");
        }

        static bool IsGoods(Column column) => column.Name == nameof(GoldStore.Data.GoldNum)
            || (!column.Name.StartsWith("Cost", StringComparison.Ordinal) && column.Uses<KeyAttribute>().Any(static key => Array.IndexOf(Goods, key.Row) >= 0));
    }

    /// <summary>The player reads it beside his attack.</summary>
    [Fact]
    public void The_attack_comes_from_what_its_explanation_names()
    {
        string text = Utils.GetLanguageByType("UIEquip11", LanguageType.English);
        foreach ((string source, IEnumerable<float> attack) in new (string, IEnumerable<float>)[]
        {
            ("gear levels", PartLevel.Keys.Select(static id => (float)PartLevel.Get(id)!.Atk)),
            ("items", EquipUpgrade.Keys.Select(static level => (float)EquipUpgrade.Get(level)!.Atk)),
            ("stones", StoneManager.Stone.Values.Select(static stone => (float)stone.Atk)), ("outfits", SkinStar.Keys.Select(static star => (float)SkinStar.Get(star)!.Atk)),
            ("rooms", ShelterUnlock.Keys.Select(static level => (float)ShelterUnlock.Get(level)!.Atk)),
        })
            Assert.Equal((source, attack.Any(static value => value > 0)), (source, text.Contains(source, StringComparison.Ordinal)));
    }

    [Fact]
    public void No_weapon_lists_a_value_of_zero()
    {
        foreach (Weapon.Data weapon in Weapon.Keys.Select(static id => Weapon.Get(id)!))
            Assert.All(weapon.ShowProperties, property => Assert.True(Value(weapon.WeaponId, property) > 0, $"weapon {weapon.WeaponId} lists {property}"));

        static float? Value(int weapon, EWeaponProperty property) => property is EWeaponProperty.BulletAttack or EWeaponProperty.BombAttack or EWeaponProperty.TrapAttack
            ? WeaponValues.GetDamage(weapon, property, 1)
            : WeaponValues.Get(weapon, property);
    }

    /// <summary>One of them lies about in battles, the other is a mission's alone.</summary>
    [Fact]
    public void Every_weapon_has_a_mod_to_find_and_one_to_earn()
    {
        int[] found = [.. SearchPoint.Keys.Select(static id => SearchPoint.Get(id)!.WeaponModId)
            .Concat(EnemyDrop.Keys.SelectMany(static id => EnemyDrop.Get(id)!.ModPool)).Where(static id => id > 0).Distinct()];
        int[] earned = [.. ModTask.Keys.Select(static id => ModTask.Get(id)!.ModId)];
        Assert.Distinct(earned);
        foreach (Weapon.Data weapon in Weapon.Keys.Select(static id => Weapon.Get(id)!))
        {
            WeaponMod.Data[] mods = [.. weapon.Mods.Select(static id => WeaponMod.Get(id)!)];
            Assert.All(mods, mod => Assert.Equal(weapon.WeaponId, BattleLearn.Get(mod.LearnId)!.GroupType));
            Assert.All(mods, mod => Assert.Equal((!earned.Contains(mod.ID), mod.ChapterIds.Length > 0), (found.Contains(mod.MoneyId), !earned.Contains(mod.ID))));
            Assert.Equal([false, true], mods.Select(mod => earned.Contains(mod.ID)));
        }
    }

    [Fact]
    public void Foes_are_the_same_for_those_who_pay_and_those_who_dont()
    {
        Assert.All(DifDelta1.Keys, static id => Assert.Equal(DifDelta1.Get(id)!.NoIap, DifDelta1.Get(id)!.Iap));
        ABConfig.diffIap = new() { Open = true };
        try
        {
            ChapterManager.Instance.DiffIapChapterId = 5;
            Assert.Equal([1, 1, 1.05f, 1.1f], ((int[])[4, 5, 6, 7]).Select(ABConfig.diffIap.GetHpMultiplier));
        }
        finally { ABConfig.diffIap = new(); }
    }

    [Fact]
    public void A_days_presents_come_for_time_for_a_video_and_for_a_price() =>
        Assert.Equal([0, 1, 2], ShelterConditionReward.Keys.Select(static id => ShelterConditionReward.Get(id)!.Type).Distinct().Order());

    /// <summary>He gets the first ones long before he can spend them.</summary>
    [Fact]
    public void A_coupon_says_where_and_from_which_level_on_it_is_taken()
    {
        string level = $"{FunctionUnlock.Get(EFunction.StoreDailyOffer)!.ParamArgs1[0]}";
        AssertSays(MoneyConfig.Get(CouponStore.Get(1)!.CostId)!.Desc!, language => [Utils.GetLanguageByType("StoreTab2", language), level]);
    }

    /// <summary>They pay once. Who has opened them all looks for another way.</summary>
    [Fact]
    public void Nothing_comes_from_chapter_chests_alone() =>
        Assert.All(MoneyConfig.Keys.Select(static id => MoneyConfig.Get(id)!), static money => Assert.NotEqual([(int)EUIJumpType.ChapterChest], money.Obtain));

    /// <summary>The player asks where he is told to go already.</summary>
    [Fact]
    public void Who_lacks_a_card_or_a_ticket_for_pets_reads_what_brings_one()
    {
        AssertSays(MoneyConfig.Get(Constants.PetSummonMoney.id)!.Desc!, static language => [Utils.GetLanguageByType("MainShelter", language)]);
        AssertSays(MoneyConfig.Get(Constants.PetLotteryCostMoney.id)!.Obtains[0].Desc!,
            static language => [Utils.GetLanguageByType("UIDiceGame5", language), Utils.GetLanguageByType("FuncDailyTask", language)]);
    }

    /// <summary>The first thing that he reads about the shop, and no battle has any.</summary>
    [Fact]
    public void The_news_tell_where_gems_come_from()
    {
        Assert.DoesNotContain((int)MoneyType.Gem, BattleMoney.Keys.Select(static id => BattleMoney.Get(id)!.ExchangeID));
        AssertSays("News1_Text", static language => [Utils.GetLanguageByType("FuncDailyTask", language)]);
    }

    static void AssertSays(string text, Func<LanguageType, string[]> parts) => Assert.All(Enum.GetValues<LanguageType>(), language =>
        Assert.All(parts(language), part => Assert.Contains(part, Utils.GetLanguageByType(text, language), StringComparison.OrdinalIgnoreCase)));

    static int Tasks(ETaskSystem system) => ConfigData.Task.Keys.Count(id => ConfigData.Task.Get(id)!.Sys == system);
    static int OnShelf(EEveryPeriodType shelf) => EveryPeriodStore.Keys.Count(id => EveryPeriodStore.Get(id)!.StoreType == shelf);
    static int Steps(int pass) => PassPoint.Keys.Count(key => key.Type == pass);
    static int Exchanges(EFunction shop) => ExchangeStore.Keys.Count(id => ExchangeStore.Get(id)!.FuncType == shop);
    static int Gifts(EFunction list) => ActivityGift.Keys.Count(id => ActivityGift.Get(id)!.FuncType == list);
}
