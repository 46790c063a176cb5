/*
 * Times a full reload of the config tables and the lookup of one row, both against a package that
 * Begin builds from the JSON documents found above the program's folder. Begin has to run before
 * either benchmark and End after them: BenchmarkDotNet sees to it through the attributes, while
 * Measure calls them by hand.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using Engine.Assets;
using ExcelModule;

namespace Benchmarks;

/// <summary>Reading all config tables anew, and looking up a row.</summary>
[MemoryDiagnoser]
public class TablesBenchmark
{
    HeadlessHost host = null!;

    [GlobalSetup]
    public void Begin()
    {
        host = new();
        PackedAsset[] documents = [.. Directory.EnumerateFiles(FindDocuments(AppContext.BaseDirectory), "*.json")
            .Select(file =>
                new PackedAsset(string.Format(ExcelManager.StreamingPath, Path.GetFileNameWithoutExtension(file)), AssetKinds.Text, File.ReadAllBytes(file)))];
        PackageWriter.Write(host.DataFolder, "DefaultPackage", "1", [("data", documents)]);
        AssetLoader.FindOrCreate("DefaultPackage").Open(host.DataFolder, new PlainBundleReader());
        foreach (ITable table in Tables.All) _ = table.Count;
    }

    [GlobalCleanup]
    public void End() => host.Dispose();

    [Benchmark]
    public bool ReloadAll() => ExcelManager.Instance.ReloadAll();

    [Benchmark]
    public object? Get() => ConfigData.Skill.Get(100);

    public static IEnumerable<string> Measure()
    {
        TablesBenchmark benchmark = new();
        benchmark.Begin();
        // The time comes in microseconds, so 2500 is shown as 2.5 ms.
        yield return Quick.Line("tables.load_ms", Quick.Time(() => benchmark.ReloadAll(), 5).Microseconds / 1000, "ms");
        (double get, double getBytes) = Quick.Time(() => benchmark.Get(), 10000);
        yield return Quick.Line("tables.get_us", get, "us");
        yield return Quick.Line("tables.get_alloc", getBytes, "bytes");
        benchmark.End();
    }

    /// <summary>
    /// Climbs from folder to parent until one holds the documents. For "/a/bin/" the first step
    /// only drops the last slash. Above the root the parent is null and Path.Combine throws.
    /// </summary>
    static string FindDocuments(string folder)
    {
        string documents = Path.Combine(folder, "Assets/Bundles/ExcelData");
        return Directory.Exists(documents) ? documents : FindDocuments(Path.GetDirectoryName(folder)!);
    }
}
