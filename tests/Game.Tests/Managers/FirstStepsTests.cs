using ConfigData;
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
        int power = money.GetMoneyNum(MoneyType.Power);
        Assert.False(WeaponManager.Instance.IsWeaponUnlock(600));

        money.AddMoney(MoneyType.Exp, PlayerLevelup.Get(1)!.Exp, ItemTransactionPlacement.battle_result);
        Assert.Equal((2, 0), (AccountManager.Instance.PlayerLv, AccountManager.Instance.PlayerExp));
        foreach (MoneyData gift in Constants.PLAYER_LV_UP_REWARD_MONEY) Assert.Equal(gift.num + (gift.id == (int)MoneyType.Power ? power : 0), money.GetMoneyNum(gift.id));
        Assert.True(WeaponManager.Instance.IsWeaponUnlock(600));

        PartLevel.Data helmet = EquipManager.Instance.GetPartLevelData(EEquipPart.Helmet, 1)!;
        money.AddMoney(MoneyType.Gold, helmet.CostNums[0], ItemTransactionPlacement.battle_result);
        float attack = NumericalManager.Instance.Atk + helmet.Atk;
        EquipManager.Instance.PartLvUp(EEquipPart.Helmet, true);
        Assert.Equal(attack, NumericalManager.Instance.Atk);
        int gold = money.GetMoneyNum(MoneyType.Gold);

        session.Restart();
        Assert.Equal((2, gold), (AccountManager.Instance.PlayerLv, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold)));
        Assert.Equal(attack, NumericalManager.Instance.Atk);
        Assert.Empty(session.Errors);
    }
}
