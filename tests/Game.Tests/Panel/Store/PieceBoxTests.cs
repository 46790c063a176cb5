using ConfigData;
using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

/// <summary>The two boxes of pieces in the store.</summary>
public sealed class PieceBoxTests : PanelWorld
{
    const int PlainTicket = 34;

    static EquipManager Equips => EquipManager.Instance;
    static RewardVideoManager Counts => RewardVideoManager.Instance;

    [Fact]
    public void Every_tenth_draw_of_the_main_box_is_purple()
    {
        AccountManager.Instance.NoToggleCostGemNotice = true;
        Counts.StoreEquipMainCount = 5;
        Own((int)MoneyType.Gem, 1000);
        Press("equip1", "btnMainTen");
        Assert.Equal((20, 2, 5), (Equips.equipDatas.Count, Equips.GetEquipDatas().Count(static equip => equip.quality == EQuality.Quality4), Counts.StoreEquipMainCount));
        Assert.Equal(10, MoneyManager.Instance.GetMoneyNum(MoneyType.Gem));
    }

    /// <summary>A beginner's first draw gives a part that he lacks, and ten tickets are ten draws.</summary>
    [Fact]
    public void The_second_box_starts_with_a_missing_part()
    {
        foreach (int template in (int[])[101, 201, 301, 401, 501]) Equips.AddNewEquip(EquipData.GetEquipByTemplateId(template));
        Own(PlainTicket, 13);
        Press("equip2", "btnMainOne");
        Assert.Equal(EEquipPart.Shoes, Equips.GetEquipData(6)!.Part);
        Assert.Equal((3, 10), (MoneyManager.Instance.GetMoneyNum(PlainTicket), Counts.StoreEquipNormalCount));

        // A touch explains a piece above all that he has got, and lets him change nothing.
        Game.Host.Run(3);
        List<MButton> buttons = [];
        Part<UICommonReward>("goListRoot").GetAllBelow(buttons);
        buttons.Find(static button => button.Name == "btnClick" && button.Owner.IsActive)!.Click();
        Game.Host.Run(0.3);
        Assert.True(Panels.IsForeFrontPanel(typeof(UIEquipInfo)));
        Assert.False(Part<UIEquipInfo>("go_tools").IsActive);
    }

    [Fact]
    public void A_new_piece_is_put_on_and_raised_with_two_taps()
    {
        EquipData helmet = EquipData.GetEquipByTemplateId(102);
        Equips.AddNewEquip(helmet);
        Own((int)MoneyType.Gold, 700);
        float attack = NumericalManager.Instance.Atk;
        Panels.OpenPanelSync<UIEquipDetail>(helmet);
        Part<UIEquipDetail>("btn_quickUpgrade").Get<MButton>()!.Click();
        Part<UIEquipDetail>("btn_dressed").Get<MButton>()!.Click();
        Assert.Equal((3, 100, attack + helmet.Atk), (helmet.level, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold), NumericalManager.Instance.Atk));
        Assert.False(Panels.IsPanelOpen<UIEquipDetail>());
    }

    /// <summary>He would merge it away: the one that he has raised has the larger number.</summary>
    [Fact]
    public void A_better_piece_tells_what_it_will_be_in_place_of_the_worn_one()
    {
        EquipData plain = EquipData.GetEquipByTemplateId(102), better = EquipData.GetEquipByTemplateId(104);
        foreach (EquipData piece in (EquipData[])[plain, better]) Equips.AddNewEquip(piece);
        Equips.DressedEquip(plain.id);
        (plain.level, plain.tier) = (15, 3);
        Panels.OpenPanelSync<UIEquipDetail>(better);
        int inTheBag = better.Atk;
        Assert.Equal($"Attack +{inTheBag} <color=#00FF00>+{EquipUpgrade.Get(2)!.Atk - EquipUpgrade.Get(1)!.Atk}</color>", TextOf<UIEquipDetail>("txt_atk"));
        string promised = TextOf<UIEquipDetail>("txt_worn");
        Assert.True(IsGreen());
        Part<UIEquipDetail>("btn_dressed").Get<MButton>()!.Click();
        Assert.Equal($"Put on: level 15, attack +{better.Atk}", promised);
        Assert.True(better.Atk > inTheBag);
        Panels.OpenPanelSync<UIEquipDetail>(better);
        Assert.False(Part<UIEquipDetail>("txt_worn").IsOn);
        Panels.ClosePanel<UIEquipDetail>();
        // The other way round he would lose by it.
        Panels.OpenPanelSync<UIEquipDetail>(plain);
        Assert.False(IsGreen());
        promised = TextOf<UIEquipDetail>("txt_worn");
        Equips.DressedEquip(plain.id);
        Assert.Equal($"Put on: level 15, attack +{plain.Atk}", promised);

        static bool IsGreen() => Part<UIEquipDetail>("txt_worn").Get<Engine.UI.Text>()!.Color is var color && color.G > color.R;
    }

    static void Press(string box, string button) => Panels.OpenPanelSync<UIStore>()!.PanelObj!.FindBelow(box)!.FindBelow(button)!.Get<MButton>()!.Click();

    static void Own(int id, int num) => MoneyManager.Instance.AddMoney(id, num - MoneyManager.Instance.GetMoneyNum(id), ItemTransactionPlacement.gm);
}
