using ConfigData;
using Structure;

namespace Game.Tests.Managers;

public sealed class SkinTests : IDisposable
{
    const int Gem = 6, Cat = 2, Sprout = 3, Knight = 4, Arc = 7;

    readonly Session session = new();

    static AccountManager Account => AccountManager.Instance;

    public void Dispose() => session.Dispose();

    [Theory]
    [InlineData(Cat), InlineData(Sprout), InlineData(Knight), InlineData(Arc)]
    public void An_outfit_waits_to_be_unlocked_from_its_condition_on(int skin)
    {
        SkinSuit.Data row = SkinSuit.Get(skin)!;
        Reach(row, row.UnlockType == AccountManager.SkinForMoney ? row.UnlockMoney.y - 1 : row.UnlockParam - 1);
        Assert.False(Account.CheckSkinWaitUnlock(skin));
        Reach(row, row.UnlockType == AccountManager.SkinForMoney ? row.UnlockMoney.y : row.UnlockParam);
        Assert.True(Account.CheckSkinWaitUnlock([1, skin]) && Account.OnCheckSkinUnlock());
        Account.UnlockSkin(skin);
        Assert.False(Account.CheckSkinWaitUnlock(skin));
        Assert.Equal((skin, skin, 0), (Account.SkinDressed, Account.SkillDressed, Account.GetSkinStar(skin)));
    }

    [Fact]
    public void Stars_rise_to_five_and_stay_when_the_outfit_is_given_again()
    {
        Account.UnlockSkin(Sprout);
        float before = NumericalManager.Instance.Hp;
        for (int star = 0; star < Account.GetSkinMaxStar(Sprout); star++)
        {
            MoneyData cost = AccountManager.GetSkinStarCost(Sprout);
            Assert.False(Account.CheckSkinMaxStar(Sprout) || Account.CheckSkinUpgrade(Sprout));
            MoneyManager.Instance.AddMoney(cost.id, cost.num, ItemTransactionPlacement.gm);
            Assert.True(Account.CheckSkinUpgrade(Sprout));
            MoneyManager.Instance.CostMoney(cost.id, cost.num, ItemTransactionPlacement.skin_star);
            Account.UpgradeSkinStar(Sprout);
        }
        Assert.Equal(before + SkinStar.Get((Sprout, 5))!.Hp, NumericalManager.Instance.Hp);
        MoneyManager.Instance.AddMoney(Gem, 9999, ItemTransactionPlacement.gm);
        Account.UnlockSkin(Sprout);
        session.Restart();
        Assert.True(Account.CheckSkinMaxStar(Sprout));
        Assert.False(Account.CheckSkinUpgrade(Sprout));
    }

    [Fact]
    public void The_festivals_head_goes_on_only_where_it_was_exchanged()
    {
        Account.SetSkinUseType(1, AccountManager.SKIN_USE_HALLOWEEN);
        Assert.Equal((true, 0), (Account.IsHalloweenSkinLocked(1), Account.GetSkinUseType(1)));
        Account.UnlockSkinUseType(1, AccountManager.SKIN_USE_HALLOWEEN);
        Account.SetSkinUseType(1, AccountManager.SKIN_USE_HALLOWEEN);
        Assert.True(Account.IsHalloweenSkinUsed(1) && Account.IsHalloweenSkinLocked(Cat));
        Account.SetSkinUseType(1, AccountManager.SKIN_USE_NONE);
        Assert.False(Account.IsHalloweenSkinUsed(1));
    }

    [Fact]
    public void A_weapon_that_can_be_dressed_better_shows_it()
    {
        Assert.False(Account.CheckWeaponSkinWaitUnlock(EWeaponType.MACHINE_GUN));
        MoneyManager.Instance.AddMoney(Gem, 300, ItemTransactionPlacement.gm);
        Assert.True(Account.CheckWeaponSkinWaitUnlock(EWeaponType.MACHINE_GUN) && Account.OnCheckWeaponSkinUnlock());
        Assert.Equal((false, true, false), (Waits(100), Waits(101), Waits(102)));
        Account.UnlockWeaponSkin(EWeaponType.MACHINE_GUN, 101);
        Assert.Equal((101, WeaponSkin.Get(101)!.Image), (Account.GetWeaponSkinId(EWeaponType.MACHINE_GUN), WeaponManager.GetWeaponIcon(100)));
        Assert.False(Account.CheckWeaponSkinWaitUnlock(EWeaponType.MACHINE_GUN));

        static bool Waits(int skin) => Account.CheckWeaponSkinWaitUnlockSkin(EWeaponType.MACHINE_GUN, skin);
    }

    static void Reach(SkinSuit.Data row, int amount)
    {
        switch (row.UnlockType)
        {
            case AccountManager.SkinByLevel: Account.PlayerLv = amount; break;
            case AccountManager.SkinForMoney:
                MoneyManager.Instance.AddMoney(row.UnlockMoney.x, amount - MoneyManager.Instance.GetMoneyNum(row.UnlockMoney.x), ItemTransactionPlacement.gm);
                break;
            case AccountManager.SkinByVideos: while (Account.GetSkinProgressCount(row.Id) < amount) Account.AddSkinProgressCount(row.Id); break;
            default: Account.PlayDays = amount; break;
        }
    }
}
