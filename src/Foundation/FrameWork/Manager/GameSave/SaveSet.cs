using Newtonsoft.Json;

namespace FrameWork;

/// <summary>
/// The records that have changed up to one moment. On disk they are one file first, so that either all of them count or none, and
/// go from there into the files of the single records. What is still in the set is newer than those: a game was killed on the way, or
/// another program has a record's file open.
/// </summary>
static class SaveSet
{
    public const string FileName = "changes.set";

    /// <summary>Texts of records by the names of their classes. They are safe when this returns, wherever they have come to.</summary>
    public static void Write(string folder, Dictionary<string, string> records)
    {
        Directory.CreateDirectory(folder);
        Dictionary<string, string> all = Read(folder) ?? [];
        foreach ((string name, string text) in records) all[name] = text;
        WriteSet(folder, all);
        Distribute(folder, all);
    }

    /// <summary>Brings what an earlier game has left in a set to its place.</summary>
    /// <param name="folder">The user's.</param>
    /// <param name="forgotten">This record is left out.</param>
    public static void Settle(string folder, string forgotten)
    {
        if (Read(folder) is not { } earlier) return;
        if (earlier.Remove(forgotten)) WriteSet(folder, earlier);
        Distribute(folder, earlier);
    }

    /// <summary>Null when all records are in their files.</summary>
    public static Dictionary<string, string>? Read(string folder)
    {
        string file = Path.Combine(folder, FileName);
        if (!File.Exists(file)) return null;
        try { return JsonConvert.DeserializeObject<Dictionary<string, string>>(LocalSaveService.Decipher(File.ReadAllBytes(file))); }
        catch (Exception exception) when (!LocalSaveService.IsRefusal(exception))
        {
            DLog.LogError($"[LocalSaveService] {FileName}: {exception.Message}");
            LocalSaveService.KeepAside(file);
            return null;
        }
    }

    static void WriteSet(string folder, Dictionary<string, string> records) =>
        WholeFile.Write(Path.Combine(folder, FileName), LocalSaveService.Encipher(JsonConvert.SerializeObject(records)));

    static void Distribute(string folder, Dictionary<string, string> records)
    {
        bool isDone = true;
        foreach ((string name, string text) in records)
        {
            string main = Path.Combine(folder, name + LocalSaveService.SaveExtension);
            try
            {
                WholeFile.Write(main, LocalSaveService.Encipher(text));
                // Both copies are of the same moment: where the main file is damaged, the backup agrees with the other records.
                File.Copy(main, Path.Combine(folder, name + LocalSaveService.BackupExtension), true);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                DLog.LogWarning($"[LocalSaveService] {name} stays in {FileName}: {exception.Message}");
                isDone = false;
            }
        }
        if (!isDone) return;
        // If another program has it open, it stays, and says what the files say. The next set takes its place.
        try { File.Delete(Path.Combine(folder, FileName)); }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            DLog.LogWarning($"[LocalSaveService] {FileName} stays for now: {exception.Message}");
        }
    }
}
