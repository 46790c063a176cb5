using Engine.Assets;
using Newtonsoft.Json;

namespace ExcelModule;

/// <summary>Brings the tables' documents from the asset package, and reloads every table that is in use.</summary>
public sealed class ExcelManager
{
    /// <summary>Reads a table anew from its document.</summary>
    public delegate void Reload();

    public const string StreamingPath = "Assets/Bundles/ExcelData/{0}.json";

    const string PackageName = "DefaultPackage";

    static ExcelManager? instance;

    readonly List<Reload> reloads = [];

    public static ExcelManager Instance => instance ??= new();

    public static string PersistentFolderPath => App.DataFolder + "/ExcelData";
    public static string PersistentFilePath => PersistentFolderPath + "/{0}.json";

    /// <summary>True from the first document that failed to load until <see cref="ClearLoadFailure"/>.</summary>
    public bool HasLoadFailure { get; private set; }

    static AssetPackage? ReadyPackage => AssetLoader.Find(PackageName) is { IsReady: true } package ? package : null;

    public void ClearLoadFailure() => HasLoadFailure = false;

    /// <summary>The text of a document, or the empty text when there is none to be had.</summary>
    public string LoadJson(string fileName)
    {
        try
        {
            if (ReadyPackage is not { } package)
            {
                HasLoadFailure = true;
                DLog.LogWarning($"[ExcelManager] LoadJson {fileName} 时资源包未就绪，返回空配置");
                return "";
            }
            string text = (package.Load(string.Format(StreamingPath, fileName)).Asset as TextAsset)?.Text ?? "";
            if (text != "") return text;
            DLog.LogError($"[ExcelManager] LoadJson {fileName} 资源缺失或内容为空");
        }
        catch (Exception exception)
        {
            DLog.LogError($"[ExcelManager] LoadJson {fileName} 失败: {exception.Message}");
        }
        HasLoadFailure = true;
        return "";
    }

    /// <summary>Called once by each table, when it is first used.</summary>
    public void AddReload(Reload reload) => reloads.Add(reload);

    /// <summary>Reloads all tables in use, in the order of their first use. False when the package isn't ready yet.</summary>
    public bool ReloadAll()
    {
        if (ReadyPackage == null)
        {
            DLog.LogWarning("[ExcelManager] ReloadAll 时资源包未就绪，跳过本次重载");
            return false;
        }
        // A table that is first used during the walk enters the list by itself.
        foreach (Reload reload in reloads.ToArray()) reload();
        return true;
    }

    public static int[] ArrayMerge(int[]? a, int[]? b) => Merge(a, b);

    public static float[] ArrayMerge(float[]? a, float[]? b) => Merge(a, b);

    /// <summary>A new array with the elements of both.</summary>
    public static T[] Concat<T>(T[]? a, T[]? b)
    {
        a ??= [];
        b ??= [];
        return a.Length + b.Length == 0 ? [] : [.. a, .. b];
    }

    public static T? DeepCopy<T>(T value) => JsonConvert.DeserializeObject<T>(JsonConvert.SerializeObject(value));

    public static void SaveJson(string fileName, string jsonStr)
    {
        Directory.CreateDirectory(PersistentFolderPath);
        File.WriteAllText(string.Format(PersistentFilePath, fileName), jsonStr);
    }

    /// <summary>Sums position by position; may hand back one of the two, so nobody writes into the result.</summary>
    static T[] Merge<T>(T[]? a, T[]? b) where T : INumber<T>
    {
        if (a is not { Length: > 0 }) return b ?? [];
        if (b is not { Length: > 0 }) return a;
        T[] sum = [.. a.Length > b.Length ? a : b];
        for (int i = Math.Min(a.Length, b.Length) - 1; i >= 0; i--) sum[i] = a[i] + b[i];
        return sum;
    }
}
