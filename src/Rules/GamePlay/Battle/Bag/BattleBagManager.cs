using ConfigData;

namespace GamePlay.Battle;

/// <summary>Questions about battle items.</summary>
public static class BattleBagManager
{
    public static bool IsKeyMoney(int battleMoneyId) => (EBattleMoneyId)battleMoneyId is >= EBattleMoneyId.Key1 and <= EBattleMoneyId.Key4;

    /// <summary>What an item is, and what it will be worth after the battle.</summary>
    public static string GetBattleMoneyDesc(int id)
    {
        BattleMoney.Data row = BattleMoney.Get(id)!;
        string text = Utils.GetLanguage(row.Desc!);
        return string.IsNullOrEmpty(row.Desc2)
            ? text
            : text + Utils.FormatLanguage(row.Desc2, row.ExchangeNum, Utils.GetLanguage(MoneyConfig.Get(row.ExchangeID)!.Name!));
    }
}
