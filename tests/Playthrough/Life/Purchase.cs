using GamePlay.Manager;
using Structure;

namespace Playthrough.Life;

/// <summary>Something that he could have.</summary>
sealed record Purchase(string Name, List<MoneyData> Price, Action Buy)
{
    /// <summary>Buys it, and tells what it has cost and raised.</summary>
    public string Take() =>
        $"{Name} for {string.Join(" + ", Price.Select(static price => $"{price.num} {MoneyManager.GetMoneyName(price.id)}"))}: {Strength.Raise(Buy)}";
}
