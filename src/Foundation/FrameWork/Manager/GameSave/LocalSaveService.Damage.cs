using System.Globalization;
using Quelto.Norvek.Storage;

namespace FrameWork;

// Files that can't be read: nobody overwrites them, and the player hears when something is lost with them.
public static partial class LocalSaveService
{
    /// <summary>What a disk says of a place that it can't read any more: EIO, and on Windows its errors 23, 1117 and 1392.</summary>
    static readonly int[] DiskErrors = [5, unchecked((int)0x80070017), unchecked((int)0x8007045D), unchecked((int)0x80070570)];

    /// <summary>Some record had files, but none that could be read.</summary>
    public static bool HasLostRecords { get; set; }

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
