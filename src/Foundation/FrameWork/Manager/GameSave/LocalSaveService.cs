using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Quelto.Norvek.Storage;

namespace FrameWork;

/// <summary>
/// The save files: a folder for each user, an enciphered file for each record class, with a backup of the version before it and
/// the content that the record had when it was new. Only moving a folder can throw; everything else logs and goes on.
/// </summary>
public static class LocalSaveService
{
    const string SaveExtension = ".dat";
    const string TemporaryExtension = ".dat.tmp";
    const string BackupExtension = ".dat.bak";
    const string BaselineExtension = ".baseline";
    const string LegacySaveExtension = ".json";
    const string MetaFileName = "meta.json";

    static readonly HashSet<char> InvalidFileNameChars = [.. Path.GetInvalidFileNameChars(), '/', ':', '\\'];

    // Files whose main copy was unreadable: their backup is the only good one, and the next save must leave it alone.
    static readonly HashSet<string> DamagedMainFiles = [];

    // What this process wrote last: most records are the same at the next tick and need no file work.
    static readonly Dictionary<string, string> LastWritten = [];

    // The record at hand as text. It only becomes a string when there is something new in it.
    static readonly StringBuilder Draft = new();
    static readonly JsonSerializer Serializer = JsonSerializer.CreateDefault(SaveJson.ForFiles);
    static JsonTextWriter? draftWriter;

    // Nearly always it is the same user's folder again, and the same files in it.
    static (string Data, string? UserId, string Path) lastDir;
    static readonly Dictionary<Type, string> MainFiles = [];

    static Task writing = Task.CompletedTask;
    static readonly ConcurrentQueue<(string Main, Type Type, Exception? Failure)> Results = new();
    static bool isFailing;

    /// <summary>A record could not be written: the disk may be full. Raised once until a write succeeds again.</summary>
    public static event Action? Failed;

    static string RootPath => Path.Combine(App.DataFolder, "LocalSaves");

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
        return Directory.Exists(folder) && (Directory.EnumerateFiles(folder, "*" + SaveExtension).Any()
            || Directory.EnumerateFiles(folder, "*" + LegacySaveExtension).Any(file => !Path.GetFileName(file).Equals(MetaFileName, StringComparison.OrdinalIgnoreCase)));
    }

    public static Dictionary<Type, IStorageObject> LoadAllFromLocal(string? userId, IEnumerable<Type> types)
    {
        Dictionary<Type, IStorageObject> found = [];
        foreach (Type type in types)
            if (LoadFromLocal(userId, type) is { } record) found[type] = record;
        return found;
    }

    /// <summary>The record from its main file, else from the backup, else from the text file of older releases.</summary>
    public static IStorageObject? LoadFromLocal(string? userId, Type type)
    {
        Finish();
        string folder = GetUserDir(userId), main = MainFile(folder, type), backup = Path.Combine(folder, type.Name + BackupExtension);
        DamagedMainFiles.Remove(main);
        LastWritten.Remove(main);
        if (Try(() => TryLoadFile(main, type), $"[LocalSaveService] LoadFromLocal failed for {type.Name}: ") is { } record) return record;
        if (Try(() => TryLoadFile(backup, type), $"[LocalSaveService] LoadFromLocal backup failed for {type.Name}: ") is { } older)
        {
            DLog.LogWarning($"[LocalSaveService] {type.Name} 主存档缺失或损坏，已从备份恢复: {backup}");
            DamagedMainFiles.Add(main);
            return older;
        }
        IStorageObject? legacy = Try(() => TryLoadLegacyTextFile(Path.Combine(folder, type.Name + LegacySaveExtension), type), $"[LocalSaveService] LoadFromLocal legacy failed for {type.Name}: ");
        if (legacy != null) DLog.Log($"[LocalSaveService] {type.Name} 从旧格式 .json 存档读取（将随下次保存升级为 .dat）");
        return legacy;
    }

    /// <summary>Writes beside the main file and then takes its place, so that a whole record is there at every moment.</summary>
    /// <param name="userId">Whose record it is.</param>
    /// <param name="type">The record's class.</param>
    /// <param name="data">The record as it is now.</param>
    /// <param name="goesOn">The game doesn't wait for the disk, which may take longer than a frame.</param>
    public static void SaveToLocal(string? userId, Type type, IStorageObject? data, bool goesOn = false)
    {
        if (data == null) return;
        if (goesOn) TakeResults();
        else Finish();
        string main = "";
        try
        {
            string folder = GetUserDir(userId);
            main = MainFile(folder, type);
            Draft.Clear();
            draftWriter ??= new(new StringWriter(Draft, CultureInfo.InvariantCulture));
            Serializer.Serialize(draftWriter, data);
            if (LastWritten.TryGetValue(main, out string? last) && Draft.Equals(last) && File.Exists(main)) return;
            string json = LastWritten[main] = Draft.ToString();
            bool isDamaged = DamagedMainFiles.Contains(main);
            if (goesOn)
            {
                WriteLater(folder, type, json, isDamaged);
                return;
            }
            Write(folder, type, json, isDamaged);
            OnWritten(main, type);
        }
        catch (Exception exception)
        {
            OnFailed(main, type, exception);
        }
    }

    /// <summary>Waits for the files that are still being written.</summary>
    public static void Finish()
    {
        writing.Wait();
        TakeResults();
    }

    /// <summary>Remembers what a class looks like before anybody has played; written once.</summary>
    public static void SaveDefaultBaseline(string? userId, Type type, string contentJson)
    {
        string file = Path.Combine(GetUserDir(userId), type.Name + BaselineExtension);
        if (File.Exists(file)) return;
        try
        {
            Directory.CreateDirectory(GetUserDir(userId));
            File.WriteAllBytes(file, AESCryptUtils.EncryptS2B(contentJson, EncryptKey));
        }
        catch (Exception exception)
        {
            DLog.LogError($"[LocalSaveService] SaveDefaultBaseline failed for {type.Name}: {exception.Message}");
        }
    }

    public static string? LoadDefaultBaseline(string? userId, Type type)
    {
        string file = Path.Combine(GetUserDir(userId), type.Name + BaselineExtension);
        return Try(() => ReadBytes(file) is { } bytes ? AESCryptUtils.DecryptB2S(bytes, EncryptKey) : null, $"[LocalSaveService] LoadDefaultBaseline failed for {type.Name}: ");
    }

    /// <summary>Moves saves to another user's folder. Files that stand there already win.</summary>
    public static void MigrateUserDir(string? fromUserId, string? toUserId)
    {
        if (string.IsNullOrEmpty(toUserId)) return;
        Finish();
        string source = GetUserDir(fromUserId), destination = GetUserDir(toUserId);
        if (source == destination || !Directory.Exists(source)) return;
        if (!Directory.Exists(destination))
        {
            Directory.Move(source, destination);
        }
        else
        {
            foreach (string pattern in (string[])["*" + SaveExtension, "*" + LegacySaveExtension, "*" + BaselineExtension])
                foreach (string file in Directory.GetFiles(source, pattern))
                    if (Path.Combine(destination, Path.GetFileName(file)) is var target && !File.Exists(target)) File.Move(file, target);
            Directory.Delete(source, true);
        }
        DLog.Log($"[LocalSaveService] Migrated local saves: {fromUserId ?? "(empty)"} → {toUserId}");
    }

    public static void DeleteAccountLocal(string? userId)
    {
        Finish();
        try
        {
            if (!Directory.Exists(GetUserDir(userId))) return;
            Directory.Delete(GetUserDir(userId), true);
            DLog.Log("[LocalSaveService] Deleted local saves for user " + userId);
        }
        catch (Exception exception)
        {
            DLog.LogError("[LocalSaveService] DeleteAccountLocal failed: " + exception.Message);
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

    static void WriteLater(string folder, Type type, string json, bool isDamaged)
    {
        string main = MainFile(folder, type);
        // One after the other, as they came.
        writing = writing.ContinueWith(_ =>
        {
            Exception? failure = null;
            try { Write(folder, type, json, isDamaged); }
            catch (Exception exception) { failure = exception; }
            Results.Enqueue((main, type, failure));
        }, TaskScheduler.Default);
        App.FinishFirst(writing);
    }

    /// <summary>How the writes have ended that nobody waited for. A failed one is tried again with the next save.</summary>
    static void TakeResults()
    {
        while (Results.TryDequeue(out (string Main, Type Type, Exception? Failure) write))
        {
            if (write.Failure == null) OnWritten(write.Main, write.Type);
            else OnFailed(write.Main, write.Type, write.Failure);
        }
    }

    static void Write(string folder, Type type, string json, bool isDamaged)
    {
        string main = Path.Combine(folder, type.Name + SaveExtension), temporary = Path.Combine(folder, type.Name + TemporaryExtension);
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(temporary, AESCryptUtils.EncryptS2B(json, EncryptKey));
        // The old main file becomes the backup.
        if (File.Exists(main) && !isDamaged) File.Replace(temporary, main, Path.Combine(folder, type.Name + BackupExtension));
        else File.Move(temporary, main, true);
    }

    static void OnWritten(string main, Type type)
    {
        DamagedMainFiles.Remove(main);
        isFailing = false;
        DLog.Log("[LocalSaveService] SaveToLocal success for " + type.Name);
    }

    static void OnFailed(string main, Type type, Exception exception)
    {
        LastWritten.Remove(main);
        // It may have stopped in the middle of a record.
        draftWriter = null;
        DLog.LogError($"[LocalSaveService] SaveToLocal failed for {type.Name}: {exception.Message}");
        if (isFailing) return;
        isFailing = true;
        Failed?.Invoke();
    }

    static IStorageObject? TryLoadFile(string path, Type type) => ReadBytes(path) is { } bytes ? DeserializeSaveData(AESCryptUtils.DecryptB2S(bytes, EncryptKey), type) : null;

    static IStorageObject? TryLoadLegacyTextFile(string path, Type type)
    {
        if (!File.Exists(path) || File.ReadAllText(path) is not { } text || string.IsNullOrWhiteSpace(text)) return null;
        return DeserializeSaveData(text.TrimStart().StartsWith('{') ? text : AESCryptUtils.DecryptS2S(text, EncryptKey), type);
    }

    static byte[]? ReadBytes(string path) => File.Exists(path) && File.ReadAllBytes(path) is { Length: > 0 } bytes ? bytes : null;

    /// <summary>
    /// A stored record keeps its values, also when the cloud has never seen it and its sequence still says "default": the
    /// values of a first play are only for records that are new.
    /// </summary>
    static IStorageObject? DeserializeSaveData(string json, Type type)
    {
        if (!SaveJson.IsRecordOf(type, json)) throw new InvalidDataException("the file holds another record");
        if (JsonConvert.DeserializeObject(json, type) is not IStorageObject record) return null;
        if (record.Sequence == 0) record.Sequence = 2;
        if (!record.IsDefault) record.OnLoaded();
        return record;
    }

    static T? Try<T>(Func<T?> read, string failure) where T : class
    {
        try { return read(); }
        catch (Exception exception)
        {
            DLog.LogError(failure + exception.Message);
            return null;
        }
    }
}
