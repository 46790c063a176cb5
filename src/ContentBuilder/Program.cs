using System.Diagnostics;
using Boot;
using ContentBuilder;
using ContentBuilder.Check;
using Engine.Templates;

// ContentBuilder ASSETS OUTPUT [strict]: builds the packages from the folder of authored content. Strictly, it has to be finished.
if (args is not [_, _] and not [_, _, "strict"])
{
    Console.Error.WriteLine("usage: ContentBuilder ASSETS OUTPUT [strict]");
    return 2;
}

Stopwatch time = Stopwatch.StartNew();
try { GameStart.Prepare(Settings.Load()); }
catch (InvalidDataException mistake)
{
    // Of all that a failed build says, `dotnet run` only shows what looks like this.
    Console.Error.WriteLine($"ContentBuilder : error SETTINGS: {mistake.Message}");
    return 1;
}
string assets = Path.GetFullPath(args[0]), output = Path.GetFullPath(args[1]);
Directory.CreateDirectory(output);
using FileStream turn = WaitForTurn(Path.Combine(output, "lock"));
BuildStamp stamp = BuildStamp.Of(assets, GameDecryption.KEY);
bool isStrict = args.Length == 3;
if (stamp.IsCurrent(output, isStrict)) return 0;

BuildStamp.Delete(output);
ContentBuild build = new(assets, output);
Content content = new(assets);
foreach (TemplateProblem problem in ContentCheck.Run(content)) build.Problems.Add(problem);
foreach (string path in content.OpenAssets) build.Problems.Add(new("Assets/open.txt", 1, $"{path} is yet to be made") { IsDraft = true });
if (content.IsReadable && !stamp.ArePacked(output))
{
    BuildStamp.DeletePacked(output);
    int before = build.Problems.All.Count;
    build.Pack(content.OpenAssets);
    if (build.Problems.All.Count == before) stamp.WritePacked(output);
}
if (content.IsReadable && !stamp.AreScreensChecked(output))
{
    build.Check();
    if (build.Problems.All.Count == 0) stamp.WriteScreensChecked(output);
}
foreach (var problem in build.Problems.All.OrderBy(problem => problem.File, StringComparer.Ordinal).ThenBy(problem => problem.Line))
    Console.Error.WriteLine($"{problem.File}({problem.Line}): {(problem.IsDraft && !isStrict ? "warning" : "error")} CONTENT: {problem.Message}");
if (build.Problems.All.Any(problem => isStrict || !problem.IsDraft)) return 1;
stamp.Write(output, build.Problems.All.Count == 0);
Console.WriteLine($"Content built in {time.Elapsed.TotalSeconds:0.0} s.");
return 0;

// Builds of several projects may ask for the content at the same time.
static FileStream WaitForTurn(string file)
{
    while (true)
    {
        try { return new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException) { Thread.Sleep(100); }
    }
}
