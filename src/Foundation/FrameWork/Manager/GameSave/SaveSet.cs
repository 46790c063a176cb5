using Newtonsoft.Json;

namespace FrameWork;

/// <summary>
/// The records that have changed up to one moment. On disk they are one file first, so that either all of them count or none, and
/// go from there into the files of the single records. What a game that was killed has left in the set is newer than those.
/// </summary>
static class SaveSet
{
    public const string FileName = "changes.set";

    /// <summary>Texts of records by the names of their classes.</summary>
    public static void Write(string folder, Dictionary<string, string> records)
    {
        Directory.CreateDirectory(folder);
        Settle(folder);
        WholeFile.Write(Path.Combine(folder, FileName), LocalSaveService.Encipher(JsonConvert.SerializeObject(records)));
        Distribute(folder, records);
    }

    /// <summary>Brings what an earlier game or a full disk has left in a set to its place.</summary>
    public static void Settle(string folder)
    {
        if (Read(folder) is { } earlier) Distribute(folder, earlier);
    }

    /// <summary>Null when all records are in their files.</summary>
    public static Dictionary<string, string>? Read(string folder)
    {
        string file = Path.Combine(folder, FileName);
        if (!File.Exists(file)) return null;
        try { return JsonConvert.DeserializeObject<Dictionary<string, string>>(LocalSaveService.Decipher(File.ReadAllBytes(file))); }
        catch (Exception exception) when (exception is not IOException)
        {
            DLog.LogError($"[LocalSaveService] {FileName}: {exception.Message}");
            LocalSaveService.KeepAside(file);
            return null;
        }
    }

    static void Distribute(string folder, Dictionary<string, string> records)
    {
        foreach ((string name, string text) in records)
        {
            string main = Path.Combine(folder, name + LocalSaveService.SaveExtension);
            WholeFile.Write(main, LocalSaveService.Encipher(text));
            // Both copies are of the same moment: where the main file is damaged, the backup agrees with the other records.
            File.Copy(main, Path.Combine(folder, name + LocalSaveService.BackupExtension), true);
        }
        File.Delete(Path.Combine(folder, FileName));
    }
}
