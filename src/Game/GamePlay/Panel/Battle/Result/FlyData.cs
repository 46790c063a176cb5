namespace GamePlay.Panel;

/// <summary>One reward on its way from a thing in the bag to its cell.</summary>
/// <param name="data">The reward.</param>
/// <param name="delayTime">Seconds until it starts.</param>
/// <param name="item">The thing that it comes from; null for what wasn't in the bag.</param>
/// <param name="isLast">The thing has nothing more to give, and goes.</param>
public readonly record struct FlyData(CommonData data, float delayTime, UIBattleResultPlacedItem? item = null, bool isLast = true);
