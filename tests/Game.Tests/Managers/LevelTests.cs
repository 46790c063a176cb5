/*
 * Checks what the account's level, season score and skins bring, and how features open. The tests
 * change the loaded configuration tables in place, then act through the managers and read the
 * results from AccountManager, MoneyManager or the list of features waiting to be announced. A
 * table must be changed before the step that reads it.
 */
using ConfigData;

namespace Game.Tests.Managers;

public sealed class LevelTests : IDisposable
{
    readonly Session session = new();
    /// <summary>
    /// Initialisers run in order, so the session has started before the account is read.
    /// </summary>
    readonly AccountManager account = AccountManager.Instance;

    public void Dispose() => session.Dispose();

    [Fact]
    public void Experience_becomes_levels_each_with_its_reward_up_to_the_last()
    {
        List<object> heard = [];
        MessageCenter.Register(MessageConst.UIPlayerExpUp, args => heard.Add(args[0]));
        int gold = Constants.PLAYER_LV_UP_REWARD_MONEY.Find(gift => gift.id == 2)!.num;

        MoneyManager.Instance.AddMoney(MoneyType.Exp, 35, ItemTransactionPlacement.battle_result);
        // The first two levels cost 30 together, which leaves 5 of the 35 and pays the reward
        // twice.
        Assert.Equal((3, 5, 2 * gold), (account.PlayerLv, account.PlayerExp, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold)));
        Assert.Equal(5 / 30f, account.PlayerExpRate);
        // Setting the value it already has sends no message: the list still holds one entry, the
        // 35 that were added and not the 5 left over.
        account.PlayerExp = 5;
        Assert.Equal([35], heard);

        // With 5 already there, the first of these sums is beyond an int. At the last level
        // experience stops at the largest number instead of wrapping round.
        MoneyManager.Instance.AddMoney(MoneyType.Exp, int.MaxValue, ItemTransactionPlacement.gm);
        MoneyManager.Instance.AddMoney(MoneyType.Exp, int.MaxValue, ItemTransactionPlacement.gm);
        Assert.Equal((PlayerLevelup.Count, int.MaxValue), (account.PlayerLv, account.PlayerExp));
    }

    /// <summary>No lobby is open here: the player is on his way into a battle.</summary>
    [Fact]
    public void A_level_that_the_lobby_could_not_show_waits_for_it()
    {
        account.PlayerLv = 2;
        Assert.False(account.PlayerShowLvUp);
        session.Host.Run(1.1);
        Assert.True(account.PlayerShowLvUp);
    }

    [Fact]
    public void Half_a_score_goes_to_the_even_neighbour_in_the_new_season()
    {
        Global.Info!.InheritanceSeasonPlayerScoreDelta = 0.5f;
        // Constants takes its values from Global.Info here, so the new factor has to be set first.
        Constants.Init();
        // Halves go to the even number: 2.5 becomes 2, 3.5 becomes 4 and 1.5 becomes 2.
        Assert.Equal([2, 4, 2], ((int[])[5, 7, 3]).Select(score =>
        {
            account.Score = score;
            account.InheritanceSeason();
            return account.Score;
        }));
    }

    [Fact]
    public void Features_open_with_levels_and_chapters_and_wait_to_be_announced()
    {
        foreach (EFunction feature in FunctionUnlock.Keys) FunctionUnlock.Get(feature)!.HasUnlock = false;
        FunctionUnlock.Get(EFunction.Store)!.ParamArgs1 = [4];
        FunctionUnlock.Get(EFunction.Store)!.HasUnlock = true;
        FunctionUnlock.Data patrol = FunctionUnlock.Get(EFunction.Patrol)!;
        (patrol.ParamArgs1, patrol.Param2, patrol.ParamArgs2, patrol.HasUnlock) = ([4], EParamType.Chapter, [1], true);
        Assert.Equal("", FunctionUnlockWrapper.GetUnlockDesc(EFunction.Collect));
        Assert.NotEqual("", FunctionUnlockWrapper.GetUnlockDesc(EFunction.Store));

        account.PlayerLv = 4;
        // Level 4 is enough for Store. Patrol also needs chapter 1 behind the player, so it opens
        // on the move to chapter 2, and its clock starts at that moment.
        ChapterManager.Instance.ChangeChapter(1);
        Assert.Equal([EFunction.Store], Announced());
        Assert.Equal(0, PowerManager.Instance.PatrolStartTime);
        ChapterManager.Instance.ChangeChapter(2);
        Assert.Equal([EFunction.Store, EFunction.Patrol], Announced());
        Assert.Equal(Utils.GetTime(), PowerManager.Instance.PatrolStartTime);

        Assert.False(FunctionUnlockWrapper.Check(EParamType.CostMoney, [0]));
        Assert.True(FunctionUnlockWrapper.IsFuncShow(EFunction.None));

        // Other features open at these levels, too.
        static IEnumerable<EFunction> Announced() => FunctionUnlockWrapper.waitShowUnlockList.Where(static feature => feature is EFunction.Store or EFunction.Patrol);
    }

    [Fact]
    public void Suits_and_weapon_skins_give_cards_and_numbers_from_the_day_they_are_owned()
    {
        SkinSuit.Get(1)!.BattleLearnIds = [101, 102, 103];
        account.UnlockSkinStar[1] = 1;
        Assert.Equal([101, 102], account.GetSkinLearnIds(1)!);
        account.UnlockSkinStar[1] = 5;
        Assert.Equal([101, 102, 103], account.GetSkinLearnIds(1)!);
        account.UnlockSkinStar[4] = account.UnlockSkinStar[7] = account.UnlockSkinStar[8] = 5;
        CommonProperty all = account.GetAllSkinProperty();
        Assert.Equal(
            (SkinStar.Get((1, 5))!.Hp + SkinStar.Get((4, 5))!.Hp, 0.03f, SkinStar.Get((4, 5))!.Atk, SkinStar.Get((7, 5))!.SeriesDmgDelta[0], SkinStar.Get((8, 5))!.Crit),
            (all.Hp, all.CritRatio, all.Atk, all.seriesAtk[ESeriesType.ELE], all.Crit));

        WeaponSkin.Get(100)!.Crit = 0.5f;
        WeaponSkin.Get(100)!.ChooseId = [7, 8];
        Assert.Equal(0, account.GetAllWeaponSkinCrit());
        // This call changes state: before it no weapon skin counts, after it skin 100 is worn and
        // gives its crit and both cards. Its place between the two checks matters.
        Assert.Equal(100, account.GetWeaponSkinId(EWeaponType.MACHINE_GUN));
        Assert.Equal((0.5f, 2), (account.GetAllWeaponSkinCrit(), account.GetAllDressWeaponSkinChooseIds().Count));
    }
}
