using System.Globalization;
using Quelto.Norvek.Storage;

namespace FrameWork;

// Files that can't be read: nobody overwrites them, and the player hears when something is lost with them.
public static partial class LocalSaveService
{
    /// <summary>What a disk says of a place that it can't read any more: EIO, and on Windows its errors 23, 1117 and 1392.</summary>
    static readonly int[] DiskErrors = [5, unchecked((int)0x80070017), unchecked((int)0x8007045D), unchecked((int)0x80070570)];

    const int CipherBlock = 16;

    /// <summary>The ending of games put aside that no key opened. They make room for no other: whoever gives the right key wants his back.</summary>
    const string LockedExtension = AsideExtension + ".locked";

    /// <summary>Some record had files, but none that could be read.</summary>
    public static bool HasLostRecords { get; set; }

    /// <summary>The user has saves, and the key opens none of them: another one may. Files that nobody may read now are no sign of it.</summary>
    public static bool IsLocked(string userId)
    {
        Finish();
        string folder = GetUserDir(userId);
        if (!Directory.Exists(folder)) return false;
        string[] files = [.. Directory.EnumerateFiles(folder).Where(static file => Path.GetFileName(file) == SaveSet.FileName
            || file.EndsWith(SaveExtension, StringComparison.Ordinal) || file.EndsWith(BackupExtension, StringComparison.Ordinal))];
        return Array.Exists(files, IsWhole) && Array.TrueForAll(files, static file =>
        {
            try { return !Decipher(File.ReadAllBytes(file)).StartsWith('{'); }
            catch (Exception exception) { return !IsRefusal(exception); }
        });
    }

    /// <summary>Whether a file isn't emptied or cut off, as after a crash: such a one no key opens.</summary>
    static bool IsWhole(string file)
    {
        try { return File.ReadAllBytes(file) is var bytes && bytes.Length % CipherBlock == 0 && bytes.AsSpan().ContainsAnyExcept((byte)0); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>Lays a user's saves that the key doesn't open beside those that he goes on with.</summary>
    public static void PutAside(string userId) => Lock(GetUserDir(userId), GetUserDir(userId));

    static void Lock(string game, string folder)
    {
        string copy = folder + LockedExtension;
        for (int number = 2; Directory.Exists(copy); number++) copy = folder + LockedExtension + number.ToString(CultureInfo.InvariantCulture);
        Directory.Move(game, copy);
    }

    /// <summary>The key opens a game that was put aside under another one: they change places.</summary>
    public static bool TakeBack(string userId)
    {
        string folder = GetUserDir(userId);
        if (Array.Find(LockedGames(folder), static copy => !IsLocked(Path.GetFileName(copy))) is not { } opened) return false;
        PutAside(userId);
        Directory.Move(opened, folder);
        DLog.Log("[LocalSaveService] The key opens " + Path.GetFileName(opened));
        return true;
    }

    static string[] LockedGames(string folder) =>
        Directory.Exists(RootPath) ? [.. Directory.EnumerateDirectories(RootPath).Where(other => other.StartsWith(folder + LockedExtension, StringComparison.Ordinal))] : [];

    internal static void KeepAside(string file)
    {
        try { File.Move(file, string.Create(CultureInfo.InvariantCulture, $"{file}.{App.Now:yyyyMMdd-HHmmss}{DamagedExtension}"), true); }
        catch (Exception exception) { DLog.LogError($"[LocalSaveService] KeepAside failed: {exception.Message}"); }
    }

    /// <summary>The file may be whole, but can't be read now. Where the disk has lost it, trying again would never help.</summary>
    internal static bool IsRefusal(Exception exception) =>
        exception is UnauthorizedAccessException || exception is IOException && !DiskErrors.Contains(exception.HResult);

    static IStorageObject? TryLoadFile(string path, Type type, string failure, ref bool isDamaged, ref Exception? refusal)
    {
        if (!File.Exists(path)) return null;
        try
        {
            IStorageObject? record = Try(() => File.ReadAllBytes(path) is { Length: > 0 } bytes ? DeserializeSaveData(Decipher(bytes), type) : null, failure);
            if (record != null) return record;
        }
        catch (Exception exception) when (IsRefusal(exception))
        {
            DLog.LogWarning(failure + exception.Message);
            refusal = exception;
            return null;
        }
        KeepAside(path);
        isDamaged = true;
        return null;
    }

    static bool IsSame(string file, string copy)
    {
        try { return File.Exists(copy) && File.ReadAllBytes(file).AsSpan().SequenceEqual(File.ReadAllBytes(copy)); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { return false; }
    }
}
