namespace Game.Tests.Saves;

/// <summary>Saves two records over and over, in a process of its own. Tells what it found at its start, then each save that is complete.</summary>
static class EndlessSaver
{
    const string User = "u1";
    const int Currencies = 300;

    public static void Run(string folder)
    {
        using GameWorld world = new(folder);
        SaveMoneyData money = (SaveMoneyData?)LocalSaveService.LoadFromLocal(User, typeof(SaveMoneyData)) ?? new();
        ServerAccountData account = (ServerAccountData?)LocalSaveService.LoadFromLocal(User, typeof(ServerAccountData)) ?? new();
        int number = money.moneys.GetValueOrDefault(1);
        if (money.moneys.Count is not (0 or Currencies) || money.moneys.Values.Any(one => one != number)) Console.WriteLine("money is torn");
        Console.WriteLine($"money {number}");
        Console.WriteLine($"account {account.playerExp}");
        while (true)
        {
            number++;
            for (int id = 1; id <= Currencies; id++) money.moneys[id] = number;
            LocalSaveService.SaveToLocal(User, typeof(SaveMoneyData), money);
            Console.WriteLine($"money {number}");
            account.playerExp++;
            LocalSaveService.SaveToLocal(User, typeof(ServerAccountData), account);
            Console.WriteLine($"account {account.playerExp}");
        }
    }
}
