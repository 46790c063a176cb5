/*
 * Answers questions about battle items by bare int id, as static methods without state.
 */
namespace GamePlay.Battle;

/// <summary>Questions about battle items.</summary>
public static class BattleBagManager
{
    public static bool IsKeyMoney(int battleMoneyId) => throw new NotImplementedException();
    public static string GetBattleMoneyDesc(int id) => throw new NotImplementedException();
}
