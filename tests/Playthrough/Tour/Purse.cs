using GamePlay.Manager;

namespace Playthrough;

/// <summary>What somebody has, to be compared later with what the screens have promised him since.</summary>
sealed class Purse
{
    readonly Dictionary<int, int> before = new(MoneyManager.Instance.moneys);

    /// <summary>What has come since, and what has gone; power also comes by itself.</summary>
    Dictionary<int, int> Changes => MoneyManager.Instance.moneys.Keys.Where(static id => id != (int)MoneyType.Power)
        .Select(id => (Id: id, Change: MoneyManager.Instance.GetMoneyNum(id) - before.GetValueOrDefault(id)))
        .Where(static money => money.Change != 0).ToDictionary();

    /// <summary>Just this has changed, and nothing else.</summary>
    public bool HasGot(params IEnumerable<(int Id, int Num)> promised) =>
        promised.GroupBy(static money => money.Id).Select(static one => (one.Key, one.Sum(static money => money.Num)))
            .Where(static money => money.Item2 != 0).ToHashSet()
            .SetEquals(Changes.Select(static money => (money.Key, money.Value)));
}
