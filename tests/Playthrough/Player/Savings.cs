using ConfigData;
using GamePlay.Manager;

namespace Playthrough;

/// <summary>What some days of play bring: not the gear itself, but what it costs.</summary>
static class Savings
{
    const int FirstDay = 10, OtherDays = 6;

    /// <summary>What is left of a day's income for gear.</summary>
    const int Gold = 9000, Stones = 10, Pieces = 24;

    const int GreenStone = 2002;

    public static void Bring(int days)
    {
        int battles = FirstDay + OtherDays * (days - 1);
        MoneyManager money = MoneyManager.Instance;
        money.AddMoney((int)MoneyType.Exp, battles * Constants.BATTLE_ADD_PLAYER_EXP_PREFAB, default);
        money.AddMoney((int)MoneyType.Gold, days * Gold, default);
        StoneManager.Instance.AddStone(StoneManager.ExchangeStone(new OrderedDictionary<int, int> { [GreenStone] = days * Stones }));
        List<int> weapons = [.. Weapon.Keys.Where(WeaponManager.Instance.IsWeaponUnlock)];
        foreach (int weapon in weapons) money.AddMoney(WeaponLevel.Get((weapon, 1))!.Cost1.x, days * Pieces / weapons.Count, default);
    }
}
