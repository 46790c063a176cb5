namespace Engine.Assets;

/// <summary>The packages of the running game, and the loads that are on their way.</summary>
public static class AssetLoader
{
    static readonly Dictionary<string, AssetPackage> Packages = [];
    static readonly Queue<Action> Loads = new();

    /// <summary>The package that loads without a package name go to.</summary>
    public static AssetPackage? Default { get; set; }

    public static AssetPackage? Find(string name) => Packages.GetValueOrDefault(name);

    /// <summary>The package of that name, made when it isn't known yet. It still has to be opened.</summary>
    public static AssetPackage FindOrCreate(string name)
    {
        if (!Packages.TryGetValue(name, out AssetPackage? package)) Packages[name] = package = new(name);
        return package;
    }

    internal static void Enqueue(Action load) => Loads.Enqueue(load);

    internal static void FinishLoads()
    {
        while (Loads.TryDequeue(out Action? load)) load();
    }

    internal static void Reset()
    {
        Loads.Clear();
        foreach (AssetPackage package in Packages.Values) package.Close();
        Packages.Clear();
        Default = null;
    }
}
