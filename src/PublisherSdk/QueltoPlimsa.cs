using Quelto.Plimsa.Internal.Tune;

/// <summary>The game's way to its publisher: settings, adverts, purchases and analytics.</summary>
public static class QueltoPlimsa
{
    /// <summary>The item as the publisher has set it for this player; as its constructor makes it when he hasn't.</summary>
    public static T GetItemOrDefault<T>() where T : class, new() => QueltoTuneManager.GetItem<T>() ?? new();
}
