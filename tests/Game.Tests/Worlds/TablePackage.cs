using System.Reflection;
using System.Text;
using ConfigData;
using Engine.Assets;

namespace Game.Tests.Worlds;

/// <summary>The engine with a content package that holds nothing but tables: those that the test ships, or our own.</summary>
sealed class TablePackage : IDisposable
{
    readonly HeadlessHost host;

    public TablePackage(HeadlessHost? host = null)
    {
        this.host = host ?? new();
        ExcelManager.Instance.ClearLoadFailure();
    }

    /// <summary>Warnings and errors since the start.</summary>
    public string[] Log => [.. host.Lines.Where(static line => line.Level != LogLevel.Info).Select(static line => line.Text)];

    /// <summary>Our own content.</summary>
    public static string Assets { get; } = FindAssets(AppContext.BaseDirectory);

    /// <summary>Leaves every table empty, as before the first package.</summary>
    public void Dispose()
    {
        host.Dispose();
        foreach (ITable table in Tables.All) table.Reload();
    }

    /// <summary>Makes the package ready, with the documents of these tables.</summary>
    public void Ship(params (string Table, string Text)[] documents)
    {
        PackedAsset[] assets = [.. documents.Select(document => new PackedAsset(
            string.Format(ExcelManager.StreamingPath, $"Excel{document.Table}Data"), AssetKinds.Text, Encoding.UTF8.GetBytes(document.Text)))];
        AssetPackage package = AssetLoader.FindOrCreate("DefaultPackage");
        // Windows replaces no file that is open.
        package.Close();
        PackageWriter.Write(host.DataFolder, package.Name, "1", [("data", assets)]);
        package.Open(host.DataFolder, new PlainBundleReader());
    }

    /// <summary>Makes the package ready with our own documents, and reads all tables anew.</summary>
    public void ShipOurs()
    {
        Ship([.. Tables.All.Select(table => (table.Name, File.ReadAllText(Path.Combine(Assets, $"Bundles/ExcelData/Excel{table.Name}Data.json"))))]);
        ReadAll();
    }

    /// <summary>Reads all tables from the package that is open now.</summary>
    public static void ReadAll()
    {
        foreach (ITable table in Tables.All) table.Reload();
        // This row outlives a reload, with what the last test has changed in it.
        foreach (FieldInfo column in typeof(Global.Data).GetFields()) column.SetValue(Global.Info, column.GetValue(Global.Get(0)));
        ExcelManager.Instance.ClearLoadFailure();
    }

    static string FindAssets(string folder) =>
        Directory.Exists(Path.Combine(folder, "Assets")) ? Path.Combine(folder, "Assets") : FindAssets(Path.GetDirectoryName(folder)!);
}
