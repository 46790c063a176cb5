using ConfigData;
using Structure;

namespace Game.Tests.Managers;

/// <summary>Pieces that the hero wears: what they are worth, and what becomes of them.</summary>
public sealed class PieceTests : IDisposable
{
    const int Gold = 2, SpareHelmet = 100001;

    readonly Session session = new();
    readonly EquipManager equips = EquipManager.Instance;
    readonly MoneyManager money = MoneyManager.Instance;

    public void Dispose() => session.Dispose();

    [Fact]
    public void A_piece_counts_in_the_heros_attack_as_long_as_he_wears_it()
    {
        int bare = equips.GetAllPartAtk();
        EquipData helmet = Add(103), gloves = Add(301);
        float attack = NumericalManager.Instance.Atk;
        equips.DressedEquip(helmet.id);
        equips.DressedEquip(gloves.id);
        Assert.Equal((bare + helmet.Atk + gloves.Atk, attack + helmet.Atk + gloves.Atk), (equips.GetAllPartAtk(), NumericalManager.Instance.Atk));
        equips.RemoveEquip(helmet.id);
        equips.UndressedEquip(gloves.id);
        Assert.Equal((bare, attack), (equips.GetAllPartAtk(), NumericalManager.Instance.Atk));
        Assert.Equal(helmet.id, Add(402).id);
    }

    [Theory]
    [InlineData(5, 1, 1, 1, 5, 1)] // the old one had more levels: they stay on the part
    [InlineData(15, 2, 1, 1, 15, 2)] // beyond the first tier they take it along
    [InlineData(3, 1, 7, 2, 7, 2)]
    [InlineData(5, 2, 5, 1, 5, 1)] // a tier alone changes nothing
    public void A_new_piece_takes_over_the_higher_level(int oldLevel, int oldTier, int newLevel, int newTier, int level, int tier)
    {
        EquipData old = Add(101), piece = Add(104);
        (old.level, old.tier, piece.level, piece.tier) = (oldLevel, oldTier, newLevel, newTier);
        equips.DressedEquip(old.id);
        equips.DressedEquip(piece.id);
        Assert.Equal((level, tier, oldLevel + newLevel), (piece.level, piece.tier, piece.level + old.level));
        Assert.Equal([old], equips.GetUndressedEquipDatas());
    }

    /// <summary>All that was paid comes back, whether the piece is set back or melted into another.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Levels_are_refunded_to_the_last_coin(bool merges)
    {
        EquipData target = Add(101), piece = Add(101);
        Own(Gold, 100_000);
        while (piece.tier < piece.MaxTier)
        {
            while (piece.CheckLevelUpByTier()) piece.LevelUp(true);
            piece.TierUp();
        }
        int paid = Enumerable.Range(1, 6).Sum(static level => EquipUpgrade.Get(level)!.MoneyNum) + 8000;
        Assert.Equal((7, 100_000 - paid), (piece.level, money.GetMoneyNum(Gold)));
        if (merges) target.ImproveQuality([piece.id, Add(101).id]);
        else
        {
            money.AddMoney(piece.GetLevelDownMaterial(), ItemTransactionPlacement.level_down);
            piece.LowerLevel();
        }
        Assert.Equal(100_000, money.GetMoneyNum(Gold));
    }

    [Fact]
    public void A_merge_takes_equal_pieces_of_the_part_or_what_stands_in_for_them()
    {
        EquipData target = Add(101), equal = Add(101);
        Add(102);
        Add(201);
        Own(SpareHelmet, 1);
        Assert.Equal([equal], equips.FilterEquips(equips.GetEquipDatas(), target.id, []));
        Assert.Single(equips.FilterMaterials(EquipManager.GetEquipMaterialDatas(), target.id, []));
        Assert.Empty(equips.FilterMaterials(EquipManager.GetEquipMaterialDatas(), target.id, [SpareHelmet]));
        Assert.True(target.CheckUpQuality());
        target.ImproveQuality([equal.id, SpareHelmet]);
        Assert.Equal((EQuality.Quality2, 0, 3), (target.quality, money.GetMoneyNum(SpareHelmet), equips.equipDatas.Count));
    }

    [Theory, InlineData(1, false), InlineData(2, true)]
    public void Spare_parts_alone_do_for_a_merge(int count, bool isEnough)
    {
        EquipData target = Add(101);
        Own(SpareHelmet, count);
        Assert.Equal(isEnough, target.CheckUpQuality());
    }

    [Fact]
    public void A_merge_spares_pieces_that_are_half_a_quality_ahead()
    {
        EquipData target = Add(104), equal = Add(104), ahead = Add(104);
        ahead.ImproveQuality([Add(104).id]);
        Assert.Equal([equal], equips.FilterEquips(equips.GetEquipDatas(), target.id, []));
        Assert.Empty(equips.FilterEquips(equips.GetEquipDatas(), ahead.id, []));
    }

    [Theory]
    [InlineData("101 101", "1 1")]
    [InlineData("101 101 101", "2")]
    [InlineData("101 101 101 101 101 101", "2 2")]
    [InlineData("101 101 101 101 101 101 102", "3")] // the last one takes those that have just been raised
    [InlineData("104 104 104", "4 4 4")] // what is rare is left to the player
    public void Merging_all_raises_every_piece_for_which_there_are_enough(string templates, string qualities)
    {
        foreach (string template in templates.Split(' ')) Add(int.Parse(template, System.Globalization.CultureInfo.InvariantCulture));
        equips.AutoMergeEquip();
        Assert.Equal(qualities, string.Join(' ', equips.GetEquipDatas().Select(static equip => (int)equip.quality)));
    }

    [Fact]
    public void Merging_all_leaves_no_part_of_the_hero_bare()
    {
        EquipData raised = Add(101), worn = Add(101);
        Add(101);
        worn.level = 5;
        equips.DressedEquip(worn.id);
        int attack = equips.GetAllPartAtk();
        equips.AutoMergeEquip();
        Assert.Equal([raised], equips.GetDressedEquipDatas());
        Assert.Equal(5, raised.level);
        Assert.True(equips.GetAllPartAtk() > attack);
    }

    [Theory]
    [InlineData(1, false), InlineData(1, true), InlineData(2, false)]
    public void Boxes_keep_to_the_odds_that_they_show(int box, bool must)
    {
        const int Draws = 10_000;
        Dice.Play.Seed(box);
        Dictionary<EQuality, int> drawn = [];
        for (int i = 0; i < Draws; i++)
        {
            RandomData prize = ShopManager.GetEquipStoreReward(EquipStore.Get(box)!, must, [])!;
            EQuality quality = prize.type == RandomType.Equip ? (EQuality)EquipTemplate.Get(prize.id)!.Quality : MoneyConfig.Get(prize.id)!.Quality;
            drawn[quality] = drawn.GetValueOrDefault(quality) + 1;
        }
        foreach (GachaInfoData.Data line in ShopManager.GetGachaInfoData(10 + box).Where(line => line.NameArgs != null == must))
            Assert.Equal(float.Parse(line.Ratio!.TrimEnd('%'), System.Globalization.CultureInfo.InvariantCulture), 100f * drawn.GetValueOrDefault(line.Quality) / Draws, 1.2f);
    }

    EquipData Add(int template)
    {
        EquipData piece = EquipData.GetEquipByTemplateId(template);
        equips.AddNewEquip(piece);
        return piece;
    }

    void Own(int id, int num) => money.AddMoney(id, num - money.GetMoneyNum(id), ItemTransactionPlacement.gm);
}
