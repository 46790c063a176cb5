using ConfigData;
using Engine.Input;
using Engine.UI;
using Engine.UI.Lists;
using GamePlay.Battle;
using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

public sealed class GearScreenTests : PanelWorld
{
    static StoneManager Stones => StoneManager.Instance;

    [Fact]
    public void The_first_gold_makes_the_hero_stronger_in_his_next_battle()
    {
        float attack = NumericalManager.Instance.Atk;
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 1000 - MoneyManager.Instance.GetMoneyNum(MoneyType.Gold), ItemTransactionPlacement.gm);
        Press<UIBottom>("ButtonEquip");
        Press<UIEquip>("btn_equippartLvUp");
        Assert.Equal("Lv. 0", TextOf<UIEquipPartLevelUp>("txtLv1"));
        Press<UIEquipPartLevelUp>("btnLvUp");
        Assert.Equal(("Lv. 1", attack + 10, 600), (TextOf<UIEquipPartLevelUp>("txtLv1"), NumericalManager.Instance.Atk, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold)));
        Press<UIEquipPartLevelUp>("btnQuickLvUp");
        Assert.Equal((attack + 20, 200), (NumericalManager.Instance.Atk, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold)));
        Assert.False(Part<UIEquipPartLevelUp>("btnQuickLvUp").IsOn);
        Press<UIEquipPartLevelUp>("btnLvUp");
        Assert.Equal("Not enough gold", TextOf<UITip>("text"));
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 1000, ItemTransactionPlacement.gm);
        Assert.True(Part<UIEquipPartLevelUp>("btnQuickLvUp").IsOn);

        Panels.ClosePanel<UIEquipPartLevelUp>();
        Press<UIBottom>("ButtonPlay");
        Press<UIMain>("btnPlay");
        Game.WaitFor<UIBattlePanel>();
        Assert.Equal(attack + 20, BattleManager.Instance.units.GetPlayerChar()!.unitNumerical.Atk);
        Assert.Empty(Game.Errors);
    }

    /// <summary>It takes nearly all that he has saved, perhaps for something else, and no gear level can be taken back.</summary>
    [Fact]
    public void The_button_that_upgrades_all_gear_tells_beforehand_what_that_takes()
    {
        MoneyManager money = MoneyManager.Instance;
        money.AddMoney(MoneyType.Gold, 5000 - money.GetMoneyNum(MoneyType.Gold), ItemTransactionPlacement.gm);
        Panels.OpenPanelSync<UIEquipPartLevelUp>();
        string price = Part<UIEquipPartLevelUp>("groupQuickCost").Children.Single(static cost => cost.IsOn).FindBelow("txtNum")!.Get<Text>()!.Content;
        Assert.Equal("Upgrade all x8", TextOf<UIEquipPartLevelUp>("txtQuickLvUp"));
        Press<UIEquipPartLevelUp>("btnQuickLvUp");
        Assert.Equal(600, money.GetMoneyNum(MoneyType.Gold));
        Assert.EndsWith($"/{FrameUtils.FormatNumber(4400)}", price);
    }

    /// <summary>A purple piece that is a step further is still worse than a golden one.</summary>
    [Theory]
    [InlineData(EQuality.Quality4, 1, false)]
    [InlineData(EQuality.Quality5, 0, false)]
    [InlineData(EQuality.Quality5, 0, true, EQuality.Quality4, 1)]
    public void The_items_are_marked_only_for_a_piece_that_makes_the_hero_stronger(
        EQuality quality, int step, bool isMarked, EQuality wornQuality = EQuality.Quality5, int wornStep = 0)
    {
        EquipManager equips = EquipManager.Instance;
        for (int i = 0; i < 2; i++) equips.AddNewEquip(EquipData.GetEquipByTemplateId(101));
        (EquipData worn, EquipData spare) = (equips.GetEquipData(1)!, equips.GetEquipData(2)!);
        (worn.quality, worn.qualityLv, worn.level, spare.quality, spare.qualityLv) = (wornQuality, wornStep, 3, quality, step);
        equips.DressedEquip(1);
        Panels.OpenPanelSync<UIEquip>();
        Assert.Equal(isMarked, Part<UIEquip>("goItemsRed").IsOn);
        equips.UndressedEquip(1);
        Assert.True(Part<UIEquip>("goItemsRed").IsOn);
    }

    [Fact]
    public void Many_levels_of_items_tell_beforehand_what_they_take()
    {
        EquipManager equips = EquipManager.Instance;
        MoneyManager money = MoneyManager.Instance;
        foreach (int template in (int[])[101, 201, 301]) equips.AddNewEquip(EquipData.GetEquipByTemplateId(template));
        for (int id = 1; id <= 2; id++) equips.DressedEquip(id);
        equips.GetEquipData(2)!.level = 3;
        money.AddMoney(MoneyType.Gold, 1000 - money.GetMoneyNum(MoneyType.Gold), ItemTransactionPlacement.gm);
        Panels.OpenPanelSync<UIEquip>(EquipSwitch.Equip);
        Assert.EndsWith($"/{FrameUtils.FormatNumber(600)}", Price<UIEquip>("groupOneKeyCost"));
        money.AddMoney(MoneyType.Gold, 4000, ItemTransactionPlacement.gm);

        // The worn ones side by side: 200 + 400, then 600, 600, 800, 800. The third of them stays as it is.
        Assert.EndsWith($"/{FrameUtils.FormatNumber(3400)}", Price<UIEquip>("groupOneKeyCost"));
        Press<UIEquip>("btn_oneKey");
        Assert.Equal((1600, 5, 5, 1), (money.GetMoneyNum(MoneyType.Gold), LevelOf(1), LevelOf(2), LevelOf(3)));
        Assert.False(Part<UIEquip>("groupOneKeyCost").IsOn);

        // One alone, as far as the money lasts.
        Panels.OpenPanelSync<UIEquipDetail>(equips.GetEquipData(3)!);
        Assert.EndsWith($"/{FrameUtils.FormatNumber(1200)}", Price<UIEquipDetail>("groupQuickCost"));
        Press<UIEquipDetail>("btn_quickUpgrade");
        Assert.Equal((400, 4), (money.GetMoneyNum(MoneyType.Gold), LevelOf(3)));
        Assert.False(Part<UIEquipDetail>("groupQuickCost").IsOn);

        static int LevelOf(int id) => EquipManager.Instance.GetEquipData(id)!.level;
        static string Price<T>(string group) where T : UIPanelBase => Part<T>(group).Children.Single(static cost => cost.IsOn).FindBelow("txtNum")!.Get<Text>()!.Content;
    }

    /// <summary>Its first level and its last hold off as much: what grows is the damage of the cards that let it strike back.</summary>
    [Theory]
    [InlineData(EWeaponType.MACHINE_GUN, "Damage")]
    [InlineData(EWeaponType.DRONE, "Damage")]
    [InlineData(EWeaponType.ARMOR, "Card damage")]
    public void The_shield_promises_no_damage_of_its_own(EWeaponType weapon, string line)
    {
        Panels.OpenPanelSync<UIWeaponInfo>(new UIWeaponInfo.OpenData { weaponId = (int)weapon, isInfo = true });
        Assert.Equal(line, Part<UIWeaponInfo>("goPropertyGroup").Children.First(static row => row.IsActive).FindBelow("txtName")!.Get<Text>()!.Content);
    }

    [Fact]
    public void The_hero_may_look_like_one_outfit_and_fight_like_another()
    {
        const int plain = 1, other = 2;
        AccountManager.Instance.UnlockSkin(other);
        Panels.OpenPanelSync<UISkinSelect>(plain);
        Part<UISkinSelect>("swSkillUsed").Get<UISwitchItem>()!.btn!.Click();
        Assert.Equal((other, plain), (AccountManager.Instance.SkinDressed, AccountManager.Instance.SkillDressed));
    }

    /// <summary>A star adds to what the outfit can do, and must not look as if it took something away. Whoever has yet to get the outfit reads what comes with it.</summary>
    [Fact]
    public void An_outfit_names_every_skill_that_it_brings_into_battle_and_the_one_that_the_next_star_adds()
    {
        const int sprout = 3;
        Panels.OpenPanelSync<UISkinSelect>(sprout);
        Assert.Equal("+400 health", TextOf<UISkinSelect>("txtSkinSkill"));
        Panels.ClosePanel<UISkinSelect>();
        AccountManager.Instance.UnlockSkinStar[sprout] = 0;
        Panels.OpenPanelSync<UISkinSelect>(sprout);
        Assert.Equal("+400 health · <color=#00FF00>+5% health after each wave</color>", TextOf<UISkinSelect>("txtSkinSkill"));
        MoneyManager.Instance.AddMoney(AccountManager.GetSkinStarCost(sprout).id, 100, ItemTransactionPlacement.gm);
        Press<UISkinSelect>("btnStar");
        Press<UIToggleBox>("btnOk");
        Assert.Equal("+400 health · +5% health after each wave", TextOf<UISkinSelect>("txtSkinSkill"));
        Assert.Empty(Game.Errors);
    }

    /// <summary>He has played the days that it asks for: nothing there may tell him to wait for another one.</summary>
    [Fact]
    public void An_outfit_that_waits_for_the_player_offers_itself()
    {
        const int cat = 2;
        AccountManager.Instance.PlayDays = SkinSuit.Get(cat)!.UnlockParam;
        Panels.OpenPanelSync<UISkinSelect>(cat);
        Assert.Equal("Unlock", TextOf<UISkinSelect>("txtUnlockTips"));
        Press<UISkinSelect>("btnUnlock");
        Assert.True(AccountManager.Instance.CheckSkinUnlock(cat));
    }

    [Fact]
    public void An_empty_socket_offers_the_stone_that_fits()
    {
        Press<UIBottom>("ButtonEquip");
        Panels.OpenPanelSync<UIEquipPart>(EEquipPart.Helmet);
        Fill<UIEquipPart>();
        Assert.Equal(Utils.GetLanguage("UIEquip4"), TextOf<UITip>("text"));
        Stones.AddStone(new StoneData(1203, 1));
        Fill<UIEquipPart>();
        Assert.Equal("Blue stone for the helmet", TextOf<UIStoneDetail>("txt_name"));
        Fill<UIStoneDetail>();
        Assert.Equal(1203, Stones.GetStone(EEquipPart.Helmet, 0));
        // He sees another one in his list, and it would be of no use there.
        Stones.AddStone(new StoneData(1203, 1));
        Fill<UIEquipPart>();
        Assert.Equal(Utils.GetLanguage("UIStoneDetailScript2"), TextOf<UITip>("text"));
        Assert.Empty(Game.Errors);

        void Fill<T>() where T : UIPanelBase
        {
            List<MButton> buttons = [];
            Panels.GetOpenPanel<T>()!.PanelObj!.GetAllBelow(buttons);
            buttons.First(static button => button.Owner is { Name: "btnFill", IsActive: true }).Click();
            Game.Host.Run(0.5);
        }
    }

    /// <summary>A stone counts when it arrives, and it arrives even when nobody is there to see it.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(0.1, true)]
    public void A_stone_flies_to_its_socket(double seconds, bool isLeft)
    {
        List<int> arrived = [];
        MessageCenter.Register(MessageConst.UpStoneChanged, args => arrived.Add((int)args[1]));
        Stones.AddStone(new StoneData(1203, 1));
        float health = NumericalManager.Instance.Hp;
        Press<UIBottom>("ButtonEquip");
        Part<UIEquip>("stoneGridList").GetBelow<MButton>()!.Click();
        Game.Host.Run(0.1);
        Assert.Equal("Blue stone for the helmet", TextOf<UIStoneDetail>("txt_name"));
        Panels.GetOpenPanel<UIStoneDetail>()!.PanelObj!.FindBelow("btn_up")!.Get<MButton>()!.Click();
        Assert.False(Panels.IsPanelOpen<UIStoneDetail>());
        Game.Host.Run(seconds);
        if (isLeft)
        {
            Assert.Empty(arrived);
            Panels.GetOpenPanel<UIBottom>()!.PanelObj!.FindBelow("ButtonPlay")!.Get<MButton>()!.Click();
        }
        Assert.Equal((health + Stone1.Get(1203)!.Hp, 0), (NumericalManager.Instance.Hp, Assert.Single(arrived)));
        Game.Host.Run(2);
        Assert.Single(arrived);
        Assert.Empty(Game.Errors);
    }

    /// <summary>Nothing can be touched, and no key works, while it happens. Whoever leaves has what he merged, and can merge more when he comes back.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Pieces_merge_before_the_players_eyes(bool stays)
    {
        EquipManager equips = EquipManager.Instance;
        for (int i = 0; i < 4; i++) equips.AddNewEquip(EquipData.GetEquipByTemplateId(101));
        Panels.OpenPanelSync<UIEquipMerge>();
        for (int i = 0; i < 3; i++)
        {
            Part<UIEquipMerge>("equipList").GetBelow<MButton>()!.Click();
            Game.Host.Run(0.6);
        }
        Press<UIEquipMerge>("btn_merge");
        Assert.True(Part<UIEquipMerge>("go_mergeEff").IsActive);
        if (!stays) Panels.ClosePanel<UIEquipMerge>();
        else Device.KeyDown(Key.Enter);
        Game.Host.Run(1);
        Assert.Equal(stays, Panels.IsPanelOpen<UICommonReward>());
        if (!stays) Panels.OpenPanelSync<UIEquipMerge>();
        Assert.False(Part<UIEquipMerge>("go_mergeEff").IsActive);
        Assert.False(Part<UIEquipMerge>("btn_merge").IsActive);
        Assert.Equal("1 2", string.Join(' ', equips.GetEquipDatas().Select(static equip => (int)equip.quality).Order()));
        Assert.Empty(Game.Errors);
    }

    /// <summary>Quick merging has nothing to do without enough pieces that aren't worn. Those that are marked can still be merged one by one.</summary>
    [Theory]
    [InlineData(3, "UIEquipMerge1")]
    [InlineData(2, "UIEquipMerge4")]
    public void Who_cant_merge_all_is_told_whether_he_can_merge_one(int pieces, string tip)
    {
        for (int i = 0; i < pieces; i++) EquipManager.Instance.AddNewEquip(EquipData.GetEquipByTemplateId(101));
        EquipManager.Instance.DressedEquip(1);
        Panels.OpenPanelSync<UIEquipMerge>();
        Press<UIEquipMerge>("btn_autoMerge");
        Assert.Equal(Utils.GetLanguage(tip), TextOf<UITip>("text"));
    }

    [Fact]
    public void Who_only_wants_to_look_at_another_set_of_stones_is_told_that_it_counts_now()
    {
        Press<UIBottom>("ButtonEquip");
        Part<UIEquip>("plan1").FindBelow("btn_open")!.Get<MButton>()!.Click();
        Game.Host.Run(0.1);
        Assert.Equal((2, "Set 2 · In use"), (Stones.StonePlan, TextOf<UITopTip>("text")));
    }

    [Fact]
    public void The_set_in_use_stands_out_also_after_a_look_at_the_items()
    {
        Press<UIBottom>("ButtonEquip");
        foreach (EquipSwitch tab in (EquipSwitch[])[EquipSwitch.Stone, EquipSwitch.Equip, EquipSwitch.Stone])
        {
            Part<UIEquip>("uiEquipSwitch").Get<UISwitch>()!.OnSelect((int)tab, false);
            Game.Host.Run(0.3);
            Assert.Equal(tab == EquipSwitch.Stone ? ["plan0"] : [],
                Enumerable.Range(0, 4).Select(static set => $"plan{set}").Where(static set => Part<UIEquip>(set).FindBelow("txt_name")!.IsActive));
        }
    }

    /// <summary>The level lies over the mark of the frame, and not everybody can tell the colours apart.</summary>
    [Fact]
    public void A_worn_piece_shows_by_a_mark_how_good_it_is()
    {
        EquipManager equips = EquipManager.Instance;
        equips.AddNewEquip(EquipData.GetEquipByTemplateId(101));
        equips.GetEquipData(1)!.quality = EQuality.Quality4;
        equips.DressedEquip(1);
        Press<UIBottom>("ButtonEquip");
        Assert.Equal([0], Enumerable.Range(0, 6).Where(static slot => Part<UIEquip>($"equipDressed{slot}").FindBelow("imgMark")!.Get<Image>()!.Enabled));
    }

    /// <summary>Or who has raised it would think that its levels are lost.</summary>
    [Fact]
    public void A_merge_shows_beforehand_that_the_levels_of_a_worn_piece_move_over()
    {
        EquipManager equips = EquipManager.Instance;
        for (int i = 0; i < 3; i++) equips.AddNewEquip(EquipData.GetEquipByTemplateId(101));
        equips.DressedEquip(1);
        equips.GetEquipData(1)!.level = 4;
        Panels.OpenPanelSync<UIEquipMerge>();
        Game.Host.Run(0.6);
        Touch(1);
        Assert.Equal("Lv. 1", Preview());
        Touch(0);
        Assert.Equal("Lv. 4", Preview());
        Touch(0);
        string promised = TextOf<UIEquipMerge>("txt_atk");
        int attack = equips.GetEquipData(2)!.Atk;
        Press<UIEquipMerge>("btn_merge");
        Assert.Equal((4, true, promised), (equips.GetEquipData(2)!.level, equips.GetEquipData(2)!.Dressed(), $"Attack +{equips.GetEquipData(2)!.Atk - attack}"));

        static string Preview() => Part<UIEquipMerge>("equip_target").FindBelow("lv")!.Get<Text>()!.Content;

        void Touch(int place)
        {
            List<MButton> pieces = [];
            Part<UIEquipMerge>("equipList").GetAllBelow(pieces);
            pieces.Where(static piece => piece.Owner.IsActive).ElementAt(place).Click();
            Game.Host.Run(0.6);
        }
    }

    [Fact]
    public void A_stone_takes_the_place_of_a_weaker_one_or_of_the_one_that_the_player_chooses()
    {
        new[] { 1202, 1103, 1303, 1403, -1, -1 }.CopyTo(Stones.GetStone(EEquipPart.Helmet), 0);
        foreach (int id in (int[])[1102, 1202, 1203, 1502, 1103, 1303, 1403]) Stones.AddStone(new StoneData(id, 1));
        Press<UIBottom>("ButtonEquip");

        PutIn(1102);
        Assert.Equal("One of this kind, as good or better, is already in", TextOf<UITip>("text"));
        Panels.OpenPanelSync<UIStoneDetail>(1203);
        Assert.Equal("Same kind: will be replaced", Part<UIStoneDetail>("slot0").FindBelow("txtSameKind")!.Get<Text>()!.Content);
        PutIn(1203);
        Assert.Equal([1203, 1103, 1303, 1403, -1, -1], Stones.GetStone(EEquipPart.Helmet));
        PutIn(1502);
        // The cloud may answer at any time.
        MessageCenter.Broadcast(MessageConst.CloudDataMerged, MessageCenter.NoArgs);
        Assert.True(Part<UIStoneDetail>("go_replace").IsActive);
        Part<UIStoneDetail>("slot2").FindBelow("btn_replace")!.Get<MButton>()!.Click();
        Assert.Equal([1203, 1103, 1502, 1403, -1, -1], Stones.GetStone(EEquipPart.Helmet));
        Assert.False(Panels.IsPanelOpen<UIStoneDetail>());
    }

    /// <summary>Whoever replaces or recasts one would give away what he can't read.</summary>
    [Fact]
    public void A_rare_stone_tells_wherever_it_is_shown_what_it_teaches_the_hero()
    {
        string revival = $"+{Stone1.Get(1205)!.Hp} health\nYou get up once more, with {BattleLearn.Get(Stone1.Get(1205)!.ChooseId)!.DescArgs[0]} health";
        Stones.AddStone(new StoneData(1205, 1));
        Stones.GetStone(EEquipPart.Helmet)[0] = 1205;
        AssertShown<UIEquipPart>(EEquipPart.Helmet);
        AssertShown<UIStoneDetail>(1205);
        AssertShown<UIStoneWashProperty>(1305);

        void AssertShown<T>(object subject) where T : UIPanelBase, new()
        {
            List<Text> texts = [];
            Panels.OpenPanelSync<T>(subject)!.PanelObj!.GetAllBelow(texts);
            Assert.Contains(revival, texts.Where(static text => text.Owner.IsOn).Select(static text => text.Content));
        }
    }

    [Fact]
    public void A_pets_talent_is_said_to_be_the_players()
    {
        Panels.OpenPanelSync<UIPetDetail>(2);
        Part<UIPetDetail>("UIPropertyItem").FindBelow("btn_self")!.Get<MButton>()!.Click();
        Game.WaitFor<UILearnPropertyPopup>();
        Assert.Equal("For you: +200 health", TextOf<UILearnPropertyPopup>("txt_desc"));
    }

    [Fact]
    public void An_outfit_for_money_tells_what_it_does()
    {
        Panels.OpenPanelSync<UIDavuvazuriGift>();
        Assert.Equal("Once, when nearly dead: immune for 4\u00A0s", TextOf<UIDavuvazuriGift>("txtSkill"));
        Assert.True(Part<UIDavuvazuriGift>("go_outfit").IsOn);

        // Support gives it: for money something else comes in its place.
        AccountManager.Instance.UnlockSkinStar[GamePlay.ABConfig.davuvazuriGiftABConfig.DavuvazuriSkinId] = 0;
        MessageCenter.Broadcast(MessageConst.CloudDataMerged, MessageCenter.NoArgs);
        Assert.False(Part<UIDavuvazuriGift>("go_outfit").IsOn);
    }

    [Fact]
    public void Who_has_too_few_stones_to_merge_is_told_how_many_it_takes()
    {
        for (int i = 0; i < 2; i++) Stones.AddStone(new StoneData(1102, 1));
        Press<UIBottom>("ButtonEquip");
        Press<UIEquip>("btn_quickMerge");
        Assert.Equal("Merging takes 3 stones of one slot and quality", TextOf<UITip>("text"));
        Stones.AddStone(new StoneData(1102, 1));
        Press<UIEquip>("btn_quickMerge");
        Assert.True(Panels.IsPanelOpen<UIStoneMerge>());
    }

    /// <summary>The list of a new set shows them all, and its sockets are empty.</summary>
    [Fact]
    public void Who_would_merge_or_recast_a_stone_of_another_set_is_told_that_it_is_in_use_there()
    {
        foreach (int id in (int[])[1105, 1205, 1305])
        {
            Stones.AddStone(new StoneData(id, 1));
            Stones.UpStone(id);
        }
        Stones.StonePlan = 2;
        Press<UIBottom>("ButtonEquip");
        Press<UIEquip>("btn_quickMerge");
        Assert.Equal("In use in another set", TextOf<UITip>("text"));
        Panels.ClosePanel<UITip>();
        Panels.OpenPanelSync<UIStoneDetail>(1205);
        Press<UIStoneDetail>("btn_wash");
        Assert.Equal("In use in another set", TextOf<UITip>("text"));
    }

    [Fact]
    public void A_merge_tells_what_will_come_out_of_it()
    {
        Stones.AddStone([new StoneData(1101, 7), new StoneData(2201, 3), new StoneData(1203, 3)]);
        Panels.OpenPanelSync<UIStoneMerge>();
        Game.Host.Run(0.1);
        List<(string?, string)> promised = [.. Part<UIStoneMerge>("gains").Children.Where(static gain => gain.IsOn)
            .Select(static gain => (gain.FindBelow("imgIcon")!.Get<Image>()!.Sprite?.Name, gain.FindBelow("txtCount")!.Get<Text>()!.Content))];
        Press<UIStoneMerge>("btn_merge");
        Assert.Equal([("StoneIcon2", "x3"), ("StoneIcon4", "x1")], promised);
        Assert.Equal((3, 1), (CountOf(EQuality.Quality2), CountOf(EQuality.Quality4)));

        static int CountOf(EQuality quality) => Stones.stoneDatas.Values.Where(stone => StoneManager.GetStoneConfig(stone.id)!.Quality == quality).Sum(static stone => stone.count);
    }

    [Fact]
    public void The_reel_stops_with_the_new_stone_in_its_middle()
    {
        Stones.AddStone(new StoneData(2205, 1));
        MoneyManager.Instance.AddMoney(MoneyType.WashStone, 10, ItemTransactionPlacement.gm);
        Panels.OpenPanelSync<UIStoneWash>(2205);
        Press<UIStoneWash>("btn_wash");
        Stone.Data washed = StoneManager.GetStoneConfig(Assert.Single(Stones.stoneDatas.Values).id)!;
        Assert.Equal((EEquipPart.Belt, EQuality.Quality5, true), (washed.Part, washed.Quality, washed.Id != 2205));
        Game.Host.Run(3);
        SceneObject reel = Part<UIStoneWash>("reel"), window = reel.Parent!;
        float middle = window.WorldMiddle();
        SceneObject line = reel.Children.Where(static line => line.IsActive).MinBy(line => MathF.Abs(line.WorldMiddle() - middle))!;
        Assert.Equal(middle, line.WorldMiddle(), 0.01f);
        Assert.Equal(ExcelUtils.GetFormatDesc(washed), line.Get<Text>()!.Content);
        Assert.True(Part<UIStoneWash>("btn_wash").IsActive);
    }

    [Fact]
    public void What_a_split_piece_gives_back_lies_in_the_list_at_once()
    {
        EquipData piece = EquipData.GetEquipByTemplateId(101);
        (piece.quality, piece.qualityLv) = QualityUpgrade.Keys.Where(static key => QualityUpgrade.Get(key)!.Split != 0)
            .Select(static key => ((EQuality)key.Item1, key.Item2)).First();
        EquipManager.Instance.AddNewEquip(piece);
        Panels.OpenPanelSync<UIEquip>(EquipSwitch.Equip);
        int before = CellsShown();
        Panels.OpenPanelSync<UIEquipLowerQuality>(piece);
        Press<UIEquipLowerQuality>("btn_lowerQuality");
        Assert.Equal(before + 1, CellsShown());

        static int CellsShown() => Part<UIEquip>("equipList").Get<GridView>()!.Count;
    }

    [Fact]
    public void A_piece_gives_back_once_what_its_levels_had_cost()
    {
        EquipData piece = EquipData.GetEquipByTemplateId(101);
        EquipManager.Instance.AddNewEquip(piece);
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 1000, ItemTransactionPlacement.gm);
        int gold = MoneyManager.Instance.GetMoneyNum(MoneyType.Gold);
        piece.LevelUp(true);
        for (int i = 0; i < 2; i++)
        {
            Panels.OpenPanelSync<UIEquipLowerQuality>(piece);
            Press<UIEquipLowerQuality>("btn_lowerQuality");
            Panels.CloseAllPanel();
        }
        Assert.Equal((1, gold), (piece.level, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold)));
    }

    [Fact]
    public void Changes_of_the_attack_add_up_until_they_are_seen()
    {
        Panels.OpenPanelSync<UIAtkUpdate>(new UIAtkUpdate.OpenData(100, 120));
        Panels.OpenPanelSync<UIAtkUpdate>(new UIAtkUpdate.OpenData(120, 150));
        Game.Host.Run(0.1);
        Assert.Equal("+50", TextOf<UIAtkUpdate>("txtDiff"));
        Panels.OpenPanelSync<UIAtkUpdate>(new UIAtkUpdate.OpenData(150, 130));
        Game.Host.Run(0.1);
        Assert.Equal("-20", TextOf<UIAtkUpdate>("txtDiff"));
        Game.Host.Run(1);
        Assert.Equal("130", TextOf<UIAtkUpdate>("txtAtk"));
        Game.Host.Run(2);
        Assert.False(Panels.IsPanelOpen<UIAtkUpdate>());
    }

    /// <summary>What he chose is all that he sees, and the button says so, though the list stood at its end.</summary>
    [Fact]
    public void A_scrolled_list_shows_what_the_filter_leaves()
    {
        ILookup<bool, int> isForBelt = StoneManager.Stone.Values.ToLookup(static stone => stone.Part == EEquipPart.Belt, static stone => stone.Id);
        foreach (int id in isForBelt[true].Take(7).Concat(isForBelt[false].Take(60))) Stones.AddStone(new StoneData(id, 1));
        Panels.OpenPanelSync<UIEquip>(EquipSwitch.Stone);
        GridView list = Part<UIEquip>("stoneGridList").Get<GridView>()!;
        list.MoveTo(list.Count);
        Game.Host.Run(0.1);
        Press<UIEquip>("btn_filter");
        Part<UIEquip>("partSelectItemLogic").Children.Where(static part => part.IsOn).ElementAt((int)EEquipPart.Belt).GetBelow<MButton>()!.Click();
        Game.Host.Run(1);
        Assert.Equal((7, 7, "Belt"), (list.Count, Enumerable.Range(0, 60).Count(index => list.ShownCell(index) != null), TextOf<UIEquip>("txt_filter")));

        for (int i = 0; i < 80; i++) EquipManager.Instance.AddNewEquip(EquipData.GetEquipByTemplateId(i < 77 ? 101 : 201));
        Panels.OpenPanelSync<UIEquipMerge>();
        list = Part<UIEquipMerge>("equipList").Get<GridView>()!;
        list.MoveTo(list.Count);
        Part<UIEquipMerge>("go_filter").Get<UISwitch>()!.OnSelect((int)EEquipPart.Belt, false);
        Game.Host.Run(1);
        Assert.Equal((3, 3), (list.Count, Enumerable.Range(0, 60).Count(index => list.ShownCell(index) != null)));
        Assert.Empty(Game.Errors);
    }

    void PutIn(int id)
    {
        Panels.OpenPanelSync<UIStoneDetail>(id);
        Press<UIStoneDetail>("btn_up");
        Game.Host.Run(1);
    }
}

file static class Places
{
    public static float WorldMiddle(this SceneObject thing) => (thing.Rect!.WorldBounds.Y + thing.Rect.WorldBounds.W) / 2;
}
