using Newtonsoft.Json;
using Quelto.Norvek.Storage;

namespace FrameWork;

/// <summary>
/// The save files: a folder for each user, an enciphered file for each record class with a copy beside it, and the content that
/// the record had when it was new. Moving a folder can throw, and so can reading a file that nobody may read now; everything else logs and goes on.
/// </summary>
public static partial class LocalSaveService
{
    internal const string SaveExtension = ".dat";
    internal const string BackupExtension = ".dat.bak";
    const string TemporaryExtension = ".dat.tmp";
    const string BaselineExtension = ".baseline";
    const string LegacySaveExtension = ".json";
    const string MetaFileName = "meta.json";
    const string DamagedExtension = ".damaged";

    static readonly HashSet<char> InvalidFileNameChars = [.. Path.GetInvalidFileNameChars(), '/', ':', '\\'];

    // Nearly always it is the same user's folder again, and the same files in it.
    static (string Data, string? UserId, string Path) lastDir;
    static readonly Dictionary<Type, string> MainFiles = [];

    static string RootPath => Path.Combine(App.DataFolder, "LocalSaves");
    static string DeletedPath => Path.Combine(App.DataFolder, "DeletedSaves");

    /// <summary>The pass phrase of the save files. It never changes, or the files can't be read any more.</summary>
    public static string EncryptKey { get; set; } = "";

    public static string GetUserDir(string? userId)
    {
        if (lastDir.Path != null && lastDir.UserId == userId && lastDir.Data == App.DataFolder) return lastDir.Path;
        MainFiles.Clear();
        lastDir = (App.DataFolder, userId, Path.Combine(RootPath, string.IsNullOrEmpty(userId) ? "default" : SanitizeUserId(userId)));
        return lastDir.Path;
    }

    /// <summary>The id as a folder name. An id of dots alone would lead out of the saves.</summary>
    public static string SanitizeUserId(string userId) => userId.AsSpan().Trim('.').IsEmpty
        ? new('_', userId.Length)
        : string.Create(userId.Length, userId, static (name, id) =>
        {
            for (int i = 0; i < id.Length; i++) name[i] = InvalidFileNameChars.Contains(id[i]) ? '_' : id[i];
        });

    public static bool HasLocalData(string? userId)
    {
        Finish();
        string folder = GetUserDir(userId);
        return Directory.Exists(folder) && Directory.EnumerateFiles(folder).Select(file => Path.GetFileName(file)).Any(static name =>
            name == SaveSet.FileName || name.EndsWith(SaveExtension, StringComparison.Ordinal) || name.EndsWith(BackupExtension, StringComparison.Ordinal)
            || name.EndsWith(LegacySaveExtension, StringComparison.Ordinal) && !name.Equals(MetaFileName, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>The one user who has saves here. Null when there is none, or several.</summary>
    public static string? FindOnlyUser()
    {
        if (!Directory.Exists(RootPath)) return null;
        string[] users = [.. Directory.GetDirectories(RootPath).Select(static folder => Path.GetFileName(folder))
            .Where(static name => !name.Contains(AsideExtension, StringComparison.Ordinal) && HasLocalData(name))];
        return users is [var only] ? only : null;
    }

    public static Dictionary<Type, IStorageObject> LoadAllFromLocal(string? userId, IEnumerable<Type> types)
    {
        Dictionary<Type, IStorageObject> found = [];
        foreach (Type type in types)
            if (LoadFromLocal(userId, type) is { } record) found[type] = record;
        return found;
    }

    /// <summary>
    /// The record from the last set, else from its main file, the backup, or the text file of older releases. Throws when it is there
    /// but another program holds it, or its rights are wrong: it isn't lost, and a new one would take its place.
    /// </summary>
    public static IStorageObject? LoadFromLocal(string? userId, Type type)
    {
        Finish();
        string folder = GetUserDir(userId), main = MainFile(folder, type), backup = Path.Combine(folder, type.Name + BackupExtension), name = type.Name;
        LastWritten.Remove(main);
        string failure = $"[LocalSaveService] LoadFromLocal failed for {name}: ";
        if (Try(() => SaveSet.Read(folder)?.GetValueOrDefault(name) is { } text ? DeserializeSaveData(text, type) : null, failure) is { } newest) return newest;

        bool isDamaged = false;
        Exception? refusal = null;
        if (TryLoadFile(main, type, $"[LocalSaveService] LoadFromLocal failed for {name}: ", ref isDamaged, ref refusal) is { } record)
        {
            if (IsSame(main, backup)) LastWritten[main] = ToText(record);
            return record;
        }
        if (TryLoadFile(backup, type, $"[LocalSaveService] LoadFromLocal backup failed for {name}: ", ref isDamaged, ref refusal) is { } copy)
        {
            DLog.LogWarning($"[LocalSaveService] {name} 主存档缺失或损坏，已从备份恢复: {backup}");
            return copy;
        }
        if (refusal != null) throw new IOException(refusal.Message, refusal);
        IStorageObject? legacy = Try(() => TryLoadLegacyTextFile(Path.Combine(folder, name + LegacySaveExtension), type),
            $"[LocalSaveService] LoadFromLocal legacy failed for {name}: ");
        if (legacy != null) DLog.Log($"[LocalSaveService] {name} 从旧格式 .json 存档读取（将随下次保存升级为 .dat）");
        else HasLostRecords |= isDamaged;
        return legacy;
    }

    /// <summary>Remembers what a class looks like before anybody has played; written once.</summary>
    public static void SaveDefaultBaseline(string? userId, Type type, string contentJson)
    {
        string file = Path.Combine(GetUserDir(userId), type.Name + BaselineExtension);
        if (File.Exists(file)) return;
        try
        {
            Directory.CreateDirectory(GetUserDir(userId));
            File.WriteAllBytes(file, Encipher(contentJson));
        }
        catch (Exception exception)
        {
            DLog.LogError($"[LocalSaveService] SaveDefaultBaseline failed for {type.Name}: {exception.Message}");
        }
    }

    public static string? LoadDefaultBaseline(string? userId, Type type)
    {
        string file = Path.Combine(GetUserDir(userId), type.Name + BaselineExtension);
        return Try(() => File.Exists(file) && File.ReadAllBytes(file) is { Length: > 0 } bytes ? Decipher(bytes) : null,
            $"[LocalSaveService] LoadDefaultBaseline failed for {type.Name}: ");
    }

    /// <summary>Gives a user the saves of another one, all or none: when he has saves of his own, they win, and the others stay beside them.</summary>
    public static void MigrateUserDir(string? fromUserId, string? toUserId)
    {
        if (string.IsNullOrEmpty(toUserId)) return;
        Finish();
        string source = GetUserDir(fromUserId), destination = GetUserDir(toUserId);
        if (source == destination) return;
        foreach (string locked in LockedGames(source)) Lock(locked, destination);
        if (!Directory.Exists(source)) return;
        if (Directory.Exists(destination)) PutAside(HasLocalData(toUserId) ? source : destination, destination + AsideExtension);
        if (!Directory.Exists(destination)) Directory.Move(source, destination);
        DLog.Log($"[LocalSaveService] Migrated local saves: {fromUserId ?? "(empty)"} → {toUserId}");
    }

    /// <summary>
    /// The folder leaves its place at once: a game that is killed on the way finds all records or none. The copies of games that have made way go, too.
    /// </summary>
    public static void DeleteAccountLocal(string? userId)
    {
        Finish();
        try
        {
            string folder = GetUserDir(userId);
            FinishDeletions();
            foreach (string deleted in (string[])[folder, .. NamesAside(folder + AsideExtension), .. LockedGames(folder)])
            {
                if (!Directory.Exists(deleted)) continue;
                Directory.Move(deleted, DeletedPath);
                FinishDeletions();
            }
            DLog.Log("[LocalSaveService] Deleted local saves for user " + userId);
        }
        catch (Exception exception)
        {
            DLog.LogError("[LocalSaveService] DeleteAccountLocal failed: " + exception.Message);
        }
    }

    /// <summary>Deletes what a game that was killed on the way has left of deleted saves.</summary>
    public static void FinishDeletions()
    {
        try
        {
            if (Directory.Exists(DeletedPath)) Directory.Delete(DeletedPath, true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            DLog.LogError("[LocalSaveService] FinishDeletions failed: " + exception.Message);
        }
    }

    /// <summary>Deletes one record's files, but for its baseline.</summary>
    public static bool DeleteLocalSave(string? userId, Type? type)
    {
        if (type == null) return false;
        Finish();
        string folder = GetUserDir(userId);
        if (!Directory.Exists(folder))
        {
            DLog.LogWarning("[LocalSaveService] DeleteLocalSave: 用户目录不存在 " + folder);
            return false;
        }
        bool isDeleted = false;
        try
        {
            SaveSet.Settle(folder, type.Name);
            foreach (string extension in (string[])[SaveExtension, BackupExtension, TemporaryExtension, LegacySaveExtension])
            {
                string file = Path.Combine(folder, type.Name + extension);
                if (!File.Exists(file)) continue;
                File.Delete(file);
                isDeleted = true;
                DLog.Log("[LocalSaveService] DeleteLocalSave 已删除: " + file);
            }
            if (!isDeleted) DLog.LogWarning($"[LocalSaveService] DeleteLocalSave: 未找到 {type.Name} 的任何存档文件");
        }
        catch (Exception exception)
        {
            DLog.LogError($"[LocalSaveService] DeleteLocalSave failed for {type.Name}: {exception.Message}");
        }
        return isDeleted;
    }

    static string MainFile(string folder, Type type)
    {
        if (!MainFiles.TryGetValue(type, out string? file)) MainFiles[type] = file = Path.Combine(folder, type.Name + SaveExtension);
        return file;
    }

    static IStorageObject? TryLoadLegacyTextFile(string path, Type type)
    {
        if (!File.Exists(path) || File.ReadAllText(path) is not { } text || string.IsNullOrWhiteSpace(text)) return null;
        return DeserializeSaveData(text.TrimStart().StartsWith('{') ? text : AESCryptUtils.DecryptS2S(text, EncryptKey), type);
    }

    /// <summary>
    /// A stored record keeps its values, also when the cloud has never seen it and its sequence still says "default": the
    /// values of a first play are only for records that are new.
    /// </summary>
    static IStorageObject? DeserializeSaveData(string json, Type type)
    {
        if (!SaveJson.IsRecordOf(type, json)) throw new InvalidDataException("the file holds another record");
        if (JsonConvert.DeserializeObject(json, type, SaveJson.ForReading) is not IStorageObject record) return null;
        // A stored text without one was saved all the same, and is no new record.
        if (record.Sequence == 0) record.Sequence = GameSaveManager.FirstPlayedSequence;
        if (!record.IsDefault) record.OnLoaded();
        return record;
    }

    internal static byte[] Encipher(string text) => AESCryptUtils.EncryptS2B(text, EncryptKey);
    internal static string Decipher(byte[] bytes) => AESCryptUtils.DecryptB2S(bytes, EncryptKey);

    /// <summary>Null when the content is damaged.</summary>
    static T? Try<T>(Func<T?> read, string failure) where T : class
    {
        try { return read(); }
        catch (Exception exception) when (!IsRefusal(exception))
        {
            DLog.LogError(failure + exception.Message);
            return null;
        }
    }
}
