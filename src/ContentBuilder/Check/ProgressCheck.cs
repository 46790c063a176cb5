/*
 * Tests the tables behind the player's growth: levels, prices, equipment, shelter rooms, weapons
 * and skins. Run calls one method per subject and then looks at Quality itself. The methods share
 * no state and hand nothing to one another, so a new check can stand anywhere among them. A row
 * that breaks a rule is reported through Content, and the checking goes on, so one run can show
 * many mistakes.
 */
using ConfigData;

namespace ContentBuilder.Check;

/// <summary>What the player builds up between battles.</summary>
static class ProgressCheck
{
    public static void Run(Content content)
    {
        CheckOrder(content);
        CheckPrices(content);
        CheckPieces(content);
        CheckShelter(content);
        CheckWeaponsAndSkins(content);
        foreach (Quality.Data quality in content.Rows<Quality.Data>().Where(quality => quality.Quality > 0))
            content.Unless(quality, quality.StoneMergeCount > 1, "StoneMergeCount must be above 1, or merging never ends");
    }

    /// <summary>
    /// Two of the lists that InOrder returns get a further test here. The other three are dropped,
    /// so InOrder has to do its own checking when it is called, not when somebody walks through its
    /// result.
    /// </summary>
    static void CheckOrder(Content content)
    {
        foreach (PlayerLevelup.Data level in ChapterCheck.InOrder<PlayerLevelup.Data>(content, 1)) content.Positive(level, level.Exp);
        ChapterCheck.InOrder<SecondMoneyValue.Data>(content, 1);
        ChapterCheck.InOrder<ShelterConditionReward.Data>(content, 1);
        ChapterCheck.InOrder<WeaponSupplyGroup.Data>(content, 0);
        foreach (PvpDiffTemplate.Data template in ChapterCheck.InOrder<PvpDiffTemplate.Data>(content, 1))
            content.Unless(template, template.GroupIds.Length > 0, "it names no line-up");
    }

    /// <summary>Each part of a price is tested alone, so none may come twice. Steps are taken by one tap, and gems never go without a question.</summary>
    static void CheckPrices(Content content)
    {
        // Ids of 0 or below are unused places in a price and go first, or two empty places would
        // count as a money named twice. [3, 0, 0] becomes [3] and passes; [3, 0, 3] becomes [3,
        // 3], has one distinct id for two entries and is reported.
        void Check(Row row, IEnumerable<int> moneyIds)
        {
            int[] ids = [.. moneyIds.Where(static id => id > 0)];
            content.Unless(row, ids.Distinct().Count() == ids.Length, "its price names a money twice");
            content.Unless(row, !ids.Contains((int)MoneyType.Gem), "it can't cost gems: the player isn't asked before he takes this step");
        }

        foreach (PartLevel.Data level in content.Rows<PartLevel.Data>()) Check(level, level.CostIds);
        foreach (ShelterLv.Data level in content.Rows<ShelterLv.Data>()) Check(level, level.MoneyIds);
        foreach (PetLevel.Data level in content.Rows<PetLevel.Data>()) Check(level, level.UpgradeMoney.Select(money => money.x));
        // All that is put into one call counts as one price: a money that stands in both
        // QualityMoney and UnlockMoney is reported as named twice.
        foreach (Pet.Data pet in content.Rows<Pet.Data>()) Check(pet, [pet.QualityMoney, .. pet.UnlockMoney.Select(money => money.x)]);
        foreach (WeaponLevel.Data level in content.Rows<WeaponLevel.Data>()) Check(level, [level.Cost1.x, level.Cost2.x]);
        foreach (EquipStage.Data stage in content.Rows<EquipStage.Data>()) Check(stage, [stage.MoneyId]);
        foreach (Global.Data settings in content.Rows<Global.Data>()) Check(settings, [settings.PetSummonMoney.x, settings.PetLotteryCostMoney.x]);
        foreach (EquipUpgrade.Data level in content.Rows<EquipUpgrade.Data>()) Check(level, [level.MoneyId, level.MoneyId2]);
        foreach (QualityUpgrade.Data step in content.Rows<QualityUpgrade.Data>())
        {
            content.Unless(step, step.SplitMaterials.All(id => id > 100000), "SplitMaterials must be above 100000, or they are taken for pieces of equipment");
            content.Unless(step, step.Num <= 2, "a merge has room for 2 materials");
            // A Split of 0 passes at any level; any other Split needs a Level of at least 1.
            content.Unless(step, step.Split == 0 || step.Level > 0, "the first step of a quality can't be taken apart: it would give materials without end");
        }
    }

    /// <summary>Whatever a piece of equipment can become has its row.</summary>
    static void CheckPieces(Content content)
    {
        // DefaultIfEmpty turns a table without rows into a maximum of 0, where Max alone would
        // throw, and the loop then ends at once. With MaxLevel 20 and 40 in the table, the levels
        // 40 down to 1 need a row.
        for (int level = content.Rows<EquipStage.Data>().Select(static stage => stage.MaxLevel).DefaultIfEmpty().Max(); level > 0; level--)
            content.Require<EquipUpgrade.Data>(level, "pieces rise to this level");
        // The key is the pair of quality and level. A NextQuality of 0 ends the chain and asks for
        // no row.
        foreach (QualityUpgrade.Data step in content.Rows<QualityUpgrade.Data>().Where(static step => step.NextQuality > 0))
            content.Require<QualityUpgrade.Data>((step.NextQuality, step.NextLevel), "pieces are merged into this quality");
    }

    static void CheckShelter(Content content)
    {
        int highest = 0;
        foreach (var room in content.Rows<ShelterUnlock.Data>().GroupBy(row => row.Id))
        {
            // Compares Lv with the place of the row in its group, so the rows must also stand in
            // rising order: 0, 1, 3 fails at the third row, and 0, 2, 1 fails at the second.
            content.Unless(room.First(), room.Select((row, level) => row.Lv == level).All(right => right),
                "the levels of a room must rise from 0 without a gap");
            // ShelterLv is looked up by level alone, for all rooms together, so the highest level
            // of any room decides how many rows it needs.
            highest = Math.Max(highest, room.Max(row => row.Lv));
            foreach (ShelterUnlock.Data row in room) content.Unless(row, row.FixDoor is 0 or >= 0.5f, "FixDoor must be 0 or at least 0.5");
            // Passes when no row of the room names a money, or when all rows above level 0 do.
            // Level 0 may go without one in either case.
            content.Unless(room.First(), room.All(row => row.MoneyId == 0) || room.All(row => row.Lv == 0 || row.MoneyId > 0),
                "a room with an income earns from level 1 on");
        }
        for (int level = 1; level <= highest; level++) content.Require<ShelterLv.Data>(level, "a room of the shelter has this level");
    }

    static void CheckWeaponsAndSkins(Content content)
    {
        foreach (Weapon.Data weapon in content.Rows<Weapon.Data>())
        {
            content.Unless(weapon, Enum.IsDefined((EWeaponType)weapon.WeaponId), "EWeaponType has no member for it");
            // The levels keep the order of the table and aren't sorted, so 2, 1 fails just as 1,
            // 2, 4 does. The test of the length is needed because no levels at all would equal an
            // empty range.
            int[] levels = [.. content.Rows<WeaponLevel.Data>().Where(row => row.WeaponId == weapon.WeaponId).Select(row => row.Level)];
            content.Unless(weapon, levels.Length > 0 && levels.SequenceEqual(Enumerable.Range(1, levels.Length)),
                "WeaponLevel must have its levels from 1 without a gap");
            content.Unless(weapon, content.Find<WeaponSkin.Data>(weapon.DefaultSkin) is { Crit: 0 }, "its DefaultSkin must be there and give no Crit");
            foreach (EWeaponProperty property in weapon.ShowProperties) CheckProperty(content, weapon, property);
        }
        CheckWeaponLevels(content);
        foreach (SkinSuit.Data suit in content.Rows<SkinSuit.Data>())
            for (int star = 0; star <= 5; star++)
                if (content.Require<SkinStar.Data>((suit.Id, star), "each suit has the stars 0 to 5") is { } row)
                    content.Unless(row, star == 5 || row.CostMoney.Length > 0, "the next star has no price");
        foreach (WeaponMod.Data mod in content.Rows<WeaponMod.Data>())
            content.Unless(mod, content.Rows<Weapon.Data>().Any(weapon => weapon.Mods.Contains(mod.ID)), "no weapon lists it in its Mods");
    }

    /// <summary>
    /// Follows the weapon to its skill, which has the same id, and from there to the bullet or the
    /// summoner. Where a link is missing, null fails the pattern, so a broken chain is reported
    /// like an empty list. Properties not named here pass untested.
    /// </summary>
    static void CheckProperty(Content content, Weapon.Data weapon, EWeaponProperty property)
    {
        Skill.Data? skill = content.Find<Skill.Data>(weapon.WeaponId);
        Bullet.Data? bullet = content.Find<Bullet.Data>(skill?.BulletKeyId ?? 0);
        if (property is EWeaponProperty.BombRange or EWeaponProperty.BombAttack)
            content.Unless(weapon, bullet is { BombIds.Length: > 0 }, "it shows the size or damage of a blast and has none");
        if (property == EWeaponProperty.TrapAttack) content.Unless(weapon, bullet is { TrapIds.Length: > 0 }, "it shows the damage of a trap and has none");
        if (property == EWeaponProperty.LifeTime)
            content.Unless(weapon, content.Find<Summoner.Data>(skill?.SummonerKeyId ?? 0) is { CharIds.Length: > 0 }, "it shows how long helpers stay and calls none");
    }

    /// <summary>A level costs pieces of its own weapon. It announces the cards that need it, and no others.</summary>
    static void CheckWeaponLevels(Content content)
    {
        foreach (WeaponLevel.Data level in content.Rows<WeaponLevel.Data>())
        {
            content.Unless(level, content.Find<MoneyConfig.Data>(level.Cost1.x) is { Type: EMoneyType.WeaponPiece } pieces && pieces.WeaponId == level.WeaponId,
                "Cost1 must ask for pieces of this weapon, a row of MoneyConfig");
            IEnumerable<BattleLearn.Data> unlocked = content.Rows<BattleLearn.Data>().Where(card => card.WeaponLv == level.Level && card.GroupType == level.WeaponId);
            int[] cards = [.. unlocked.Select(static card => card.ID)];
            // Both sides are sorted, so their order doesn't matter, but a card named twice does:
            // 7, 5 matches the cards 5 and 7, while 5, 5, 7 doesn't. A level that unlocks no card
            // needs an empty UnlockLearn1.
            content.Unless(level, cards.Order().SequenceEqual(level.UnlockLearn1.Order()),
                $"UnlockLearn1 must name the cards with this WeaponLv: {string.Join(", ", cards)}");
            foreach (int card in cards)
                content.Unless(level, content.Find<BattleLearn.Data>(card)!.Quality >= EQuality.Quality3,
                    $"there is no picture for the news of card {card}, whose quality is below 3");
        }
    }
}
