using System.Globalization;
using Quelto.Norvek.Storage;

namespace FrameWork;

// Files that can't be read: nobody overwrites them, and the player hears when something is lost with them.
public static partial class LocalSaveService
{
    /// <summary>Some record had files, but none that could be read.</summary>
    public static bool HasLostRecords { get; set; }

    internal static void KeepAside(string file)
    {
        try { File.Move(file, string.Create(CultureInfo.InvariantCulture, $"{file}.{App.Now:yyyyMMdd-HHmmss}{DamagedExtension}"), true); }
        catch (Exception exception) { DLog.LogError($"[LocalSaveService] KeepAside failed: {exception.Message}"); }
    }

    /// <summary>The file may be whole, but can't be read now.</summary>
    internal static bool IsRefusal(Exception exception) => exception is IOException or UnauthorizedAccessException;

    static IStorageObject? TryLoadFile(string path, Type type, string failure, ref bool isDamaged, ref Exception? refusal)
    {
        if (!File.Exists(path)) return null;
        try
        {
            if (Try(() => File.ReadAllBytes(path) is { Length: > 0 } bytes ? DeserializeSaveData(Decipher(bytes), type) : null, failure) is { } record) return record;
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
        catch (Exception exception) when (IsRefusal(exception)) { return false; }
    }
}
