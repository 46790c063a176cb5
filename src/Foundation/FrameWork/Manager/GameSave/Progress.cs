using Quelto.Norvek.Storage;

namespace FrameWork;

/// <summary>
/// How far a player's game has come. Of two that were played apart, on two devices, the one that he has chosen goes on, all of it, else the one
/// that is further: first the chapter counts, then the level, then how much was played. Whoever has to choose asks here.
/// </summary>
public readonly record struct Progress(int Choices, int Chapter, int Level, long Played) : IComparable<Progress>
{
    static readonly Progress NewGame = new(0, 0, 1, 0);

    /// <summary>
    /// Where both are equal, nobody has played since they last met, and this device keeps its own; only one on which nobody has ever played takes
    /// the cloud's. A record that this device has lost counts as in the cloud, but then it can't say how much was played.
    /// </summary>
    public static bool IsCloudAhead(IReadOnlyDictionary<Type, IStorageObject> device, IReadOnlyDictionary<Type, IStorageObject> cloud)
    {
        Progress here = Of(device, cloud), there = Of(cloud);
        return there.CompareTo(here) > 0 || there == here && here.Played == 0;
    }

    /// <summary>Whether something is lost when the device's game makes way: somebody has played it since device and cloud last agreed.</summary>
    public static bool HasNews(IReadOnlyDictionary<Type, IStorageObject> device) => HasNews(device, device);

    /// <summary>
    /// Whether something is lost when the cloud's game makes way. What this installation has sent there itself is an earlier moment of the device's.
    /// </summary>
    public static bool HasNews(IReadOnlyDictionary<Type, IStorageObject> cloud, IReadOnlyDictionary<Type, IStorageObject> device)
    {
        IStorageObject? guide = cloud.GetValueOrDefault(typeof(GuideData)), agreed = device.GetValueOrDefault(typeof(GuideData));
        if (guide != null && (SyncedStorageSerializer.IsAncestor(guide, agreed) || cloud != device && !string.IsNullOrEmpty(guide.InstallationId)))
            return false;
        return Of(cloud).CompareTo(NewGame) > 0;
    }

    /// <summary>The player has two battles behind him at most.</summary>
    public bool HasJustBegun => this is { Choices: 0, Chapter: <= 1, Level: <= 2 };

    public int CompareTo(Progress other) => (Choices, Chapter, Level, Played).CompareTo((other.Choices, other.Chapter, other.Level, other.Played));

    public static Progress Of(IReadOnlyDictionary<Type, IStorageObject> game) => Of(game, game);

    /// <summary>Each chapter that was won counts, also the last one, after which there is no next yet.</summary>
    static Progress Of(IReadOnlyDictionary<Type, IStorageObject> game, IReadOnlyDictionary<Type, IStorageObject> cloud) => new(
        Find<GuideData>(game, cloud)?.choices ?? 0, Find<SaveChapterData>(game, cloud) is { } chapters ? chapters.chapterId + chapters.hiddenNum : 0,
        Find<ServerAccountData>(game, cloud)?.playerLv ?? 0, Find<GuideData>(game, game)?.played ?? 0);

    static T? Find<T>(IReadOnlyDictionary<Type, IStorageObject> game, IReadOnlyDictionary<Type, IStorageObject> other) where T : class, IStorageObject =>
        (T?)(game.GetValueOrDefault(typeof(T)) ?? other.GetValueOrDefault(typeof(T)));
}
