using Structure;

namespace Game.Tests.Managers;

public sealed class FirstStepsTests : IDisposable
{
    readonly Session session = new();

    public void Dispose() => session.Dispose();

    [Fact]
    public void A_new_player_gains_a_level_a_weapon_and_attack_and_finds_it_all_again()
    {
        MoneyManager money = MoneyManager.Instance;
        Assert.Equal(60, money.GetMoneyNum(MoneyType.Power));
        Assert.False(WeaponManager.Instance.IsWeaponUnlock(600));

        money.AddMoney(MoneyType.Exp, 10, ItemTransactionPlacement.battle_result);
        Assert.Equal((2, 0), (AccountManager.Instance.PlayerLv, AccountManager.Instance.PlayerExp));
        foreach (MoneyData gift in Constants.PLAYER_LV_UP_REWARD_MONEY) Assert.Equal(gift.num + (gift.id == 5 ? 60 : 0), money.GetMoneyNum(gift.id));
        Assert.True(WeaponManager.Instance.IsWeaponUnlock(600));

        money.AddMoney(MoneyType.Gold, 400, ItemTransactionPlacement.battle_result);
        Assert.Equal(200, NumericalManager.Instance.Atk);
        EquipManager.Instance.PartLvUp(EEquipPart.Helmet, true);
        Assert.Equal(210, NumericalManager.Instance.Atk);
        int gold = money.GetMoneyNum(MoneyType.Gold);

        session.Restart();
        Assert.Equal((2, gold), (AccountManager.Instance.PlayerLv, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold)));
        Assert.Equal(210, NumericalManager.Instance.Atk);
        Assert.Equal(0, Engine.Log.Errors);
    }
}
