using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Quelto.Norvek.Storage;

namespace FrameWork;

// Writing: the records become text on the main thread, all in one moment; the disk works beside the game.
public static partial class LocalSaveService
{
    // What the files hold: most records are the same at the next tick and need no file work.
    static readonly Dictionary<string, string> LastWritten = [];

    // The record at hand as text. It only becomes a string when there is something new in it.
    static readonly StringBuilder Draft = new();
    static readonly JsonSerializer Serializer = JsonSerializer.CreateDefault(SaveJson.ForFiles);
    static JsonTextWriter? draftWriter;

    const double SecondsBetweenWarnings = 180;

    static Task writing = Task.CompletedTask;
    static (string Folder, Dictionary<string, string> Records)? underway;
    static double warnedAt;

    /// <summary>The records could not be written: the disk may be full. Raised again every few minutes until a write succeeds.</summary>
    public static event Action? Failed;

    /// <summary>The last write has failed: what was played since then is in no file.</summary>
    public static bool IsFailing { get; private set; }

    public static bool IsWriting => !writing.IsCompleted;

    /// <summary>Writes one record by itself.</summary>
    public static void SaveToLocal(string? userId, Type type, IStorageObject? data)
    {
        if (data != null) SaveAllToLocal(userId, new Dictionary<Type, IStorageObject> { [type] = data });
    }

    /// <summary>Writes those records that have changed. They count together: a game that is killed finds all of them or none.</summary>
    /// <param name="userId">Whose records they are.</param>
    /// <param name="records">The records as they are now.</param>
    /// <param name="goesOn">The game doesn't wait for the disk, which may take longer than a frame.</param>
    public static void SaveAllToLocal(string? userId, Dictionary<Type, IStorageObject> records, bool goesOn = false)
    {
        Finish();
        string folder = GetUserDir(userId);
        Dictionary<string, string>? changed = null;
        foreach ((Type type, IStorageObject record) in records)
        {
            string main = MainFile(folder, type);
            try
            {
                Write(record);
                if (!LastWritten.TryGetValue(main, out string? last) || !Draft.Equals(last) || !File.Exists(main))
                    (changed ??= [])[type.Name] = Draft.ToString();
            }
            catch (JsonException exception)
            {
                // It has stopped in the middle of the record.
                draftWriter = null;
                OnFailed(type.Name, exception);
            }
        }
        if (changed == null) return;
        underway = (folder, changed);
        writing = Task.Run(() => SaveSet.Write(folder, changed));
        if (goesOn) App.FinishFirst(writing);
        else Finish();
    }

    /// <summary>Waits for the files that are still being written. What failed is written again with the next set.</summary>
    public static void Finish()
    {
        if (underway is not var (folder, records)) return;
        underway = null;
        string names = string.Join(", ", records.Keys);
        try
        {
            writing.GetAwaiter().GetResult();
            foreach ((string name, string text) in records) LastWritten[Path.Combine(folder, name + SaveExtension)] = text;
            IsFailing = false;
            DLog.Log("[LocalSaveService] SaveToLocal success for " + names);
        }
        catch (Exception exception)
        {
            // Some of them may have come to their files all the same.
            foreach (string name in records.Keys) LastWritten.Remove(Path.Combine(folder, name + SaveExtension));
            OnFailed(names, exception);
        }
    }

    static void OnFailed(string names, Exception exception)
    {
        DLog.LogError($"[LocalSaveService] SaveToLocal failed for {names}: {exception.Message}");
        // Another game's time may have gone further.
        if (IsFailing && Time.Elapsed - warnedAt is >= 0 and < SecondsBetweenWarnings) return;
        (IsFailing, warnedAt) = (true, Time.Elapsed);
        Failed?.Invoke();
    }

    static string ToText(IStorageObject record)
    {
        Write(record);
        return Draft.ToString();
    }

    static void Write(IStorageObject record)
    {
        Draft.Clear();
        draftWriter ??= new(new StringWriter(Draft, CultureInfo.InvariantCulture));
        Serializer.Serialize(draftWriter, record);
    }
}
