using ConfigData;

namespace Game.Tests.Saves;

/// <summary>
/// Earns, buys and levels up without end, in a process of its own. Tells how many steps it found at its start, and after every few
/// seconds of play how many of them must be on disk by now.
/// </summary>
static class EndlessSaver
{
    const int Exp = 3, Gold = 50, Piece = 4001, Weapon = 100;

    /// <summary>No save may be older than this.</summary>
    const double Seconds = 3, Step = 0.5;

    static MoneyManager Money => MoneyManager.Instance;
    static TestManager Steps => TestManager.Instance;

    public static void Run(string folder)
    {
        try
        {
            using Session session = new(folder);
            if (Steps.A == 1) Steps.B = Money.GetMoneyNum(MoneyType.Gold);
            Console.WriteLine(FindMistake() ?? $"{Steps.A}");
            while (true)
            {
                int steps = Steps.A;
                for (double left = Seconds; left > 0; left -= Step)
                {
                    Play();
                    session.Host.Run(Step);
                }
                LocalSaveService.Finish();
                Console.WriteLine(steps);
            }
        }
        catch (IOException exception)
        {
            Console.WriteLine(exception.Message);
        }
    }

    static void Play()
    {
        Steps.A++;
        Money.AddMoney(MoneyType.Exp, Exp, ItemTransactionPlacement.battle_result);
        Money.AddMoney(MoneyType.Gold, Gold, ItemTransactionPlacement.battle_result);
        Money.AddMoney(Piece, 1, ItemTransactionPlacement.battle_result);
        WeaponManager weapons = WeaponManager.Instance;
        (Int2 pieces, Int2 gold) = weapons.GetWeaponLevelProgress(Weapon);
        if (!weapons.IsWeaponMaxLevel(Weapon) && pieces.x >= pieces.y && gold.x >= gold.y) weapons.WeaponLevelUp(Weapon);
    }

    /// <summary>Four records have to agree: steps, experience, weapons and money.</summary>
    static string? FindMistake()
    {
        int level = AccountManager.Instance.PlayerLv, weapon = WeaponManager.Instance.GetWeaponLevel(Weapon), played = Steps.A - 1;
        int exp = AccountManager.Instance.PlayerExp + Enumerable.Range(1, level - 1).Sum(lv => PlayerLevelup.Get(lv)!.Exp);
        WeaponLevel.Data[] bought = [.. Enumerable.Range(1, weapon - 1).Select(lv => WeaponLevel.Get((Weapon, lv))!)];
        int gold = Steps.B + played * Gold + (level - 1) * Constants.PLAYER_LV_UP_REWARD_MONEY.Where(money => money.id == (int)MoneyType.Gold)
            .Sum(money => money.num) - bought.Sum(row => row.Cost2.y);
        int pieces = played - bought.Sum(row => row.Cost1.y);
        (int, int, int) expected = (played * Exp, gold, pieces), found = (exp, Money.GetMoneyNum(MoneyType.Gold), Money.GetMoneyNum(Piece));
        return expected == found ? null : $"After {played} steps, at level {level} with weapon {weapon}, experience, gold and pieces are {found}, not {expected}.";
    }
}
