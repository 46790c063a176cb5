using Quelto.Norvek.Storage;

namespace FrameWork;

// Games that have made way for another one: their copies stay beside the user's saves.
public static partial class LocalSaveService
{
    const string AsideExtension = ".before";

    // Lies in a copy until the game that goes on has got what was claimed in this one.
    const string OpenClaimsFileName = "claims.open";

    /// <summary>Keeps the records of a game that another one has taken the place of.</summary>
    /// <param name="userId">Whose game it is.</param>
    /// <param name="records">All that it holds.</param>
    /// <param name="isLaterMoment">The last copy is an earlier moment of the same game, and makes room.</param>
    public static void KeepReplaced(string userId, Dictionary<Type, IStorageObject> records, bool isLaterMoment = false)
    {
        string name = GetUserDir(userId) + AsideExtension;
        string copy = (isLaterMoment ? NamesAside(name).Where(Directory.Exists).MaxBy(Directory.GetLastWriteTimeUtc) : null) ?? FreeName(name);
        SaveAllToLocal(Path.GetFileName(copy), records);
        try { File.WriteAllBytes(Path.Combine(copy, OpenClaimsFileName), []); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            DLog.LogError($"[LocalSaveService] KeepReplaced failed: {exception.Message}");
        }
    }

    /// <summary>What the player owned in games that made way, as long as the game that goes on hasn't got what he had claimed and paid there.</summary>
    public static IEnumerable<(SaveMoneyData Money, SavePurchaseData Purchases)> FindOpenPurses(string userId) => FindOpenClaims(userId)
        .Select(static file => Path.GetFileName(Path.GetDirectoryName(file)))
        .Select(static copy => (Load<SaveMoneyData>(copy), Load<SavePurchaseData>(copy)));

    /// <summary>Forgets a user's claims in a game that was put aside: what he had claimed there is in the files of the one that goes on.</summary>
    public static void CloseClaims(string userId)
    {
        foreach (string file in FindOpenClaims(userId)) File.Delete(file);
    }

    static T Load<T>(string? copy) where T : class, IStorageObject, new() => (T?)LoadFromLocal(copy, typeof(T)) ?? new();

    static string[] FindOpenClaims(string userId) =>
        [.. NamesAside(GetUserDir(userId) + AsideExtension).Select(static copy => Path.Combine(copy, OpenClaimsFileName)).Where(File.Exists)];

    /// <summary>Nothing that somebody may still want is deleted.</summary>
    static void PutAside(string folder, string target)
    {
        if (Directory.EnumerateFiles(folder).All(static file => file.EndsWith(BaselineExtension, StringComparison.Ordinal)))
        {
            Directory.Delete(folder, true);
            return;
        }
        string copy = FreeName(target);
        Directory.Move(folder, copy);
        Directory.SetLastWriteTimeUtc(copy, DateTime.UtcNow);
    }

    static string FreeName(string folder)
    {
        string[] names = NamesAside(folder);
        if (Array.Find(names, static name => !Directory.Exists(name)) is { } free) return free;
        string oldest = names.MinBy(Directory.GetLastWriteTimeUtc)!;
        Directory.Delete(oldest, true);
        return oldest;
    }

    /// <summary>The last three copies stay.</summary>
    static string[] NamesAside(string folder) => [folder, folder + "2", folder + "3"];
}
