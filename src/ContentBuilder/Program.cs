using System.Diagnostics;
using Boot;
using ContentBuilder;
using ContentBuilder.Check;
using Engine.Templates;

// ContentBuilder ASSETS OUTPUT: builds the packages from the folder of authored content.
if (args.Length != 2)
{
    Console.Error.WriteLine("usage: ContentBuilder ASSETS OUTPUT");
    return 2;
}

Stopwatch time = Stopwatch.StartNew();
GameStart.Prepare(Settings.Load());
string assets = Path.GetFullPath(args[0]), output = Path.GetFullPath(args[1]);
Directory.CreateDirectory(output);
using FileStream turn = WaitForTurn(Path.Combine(output, "lock"));
string stamp = BuildStamp.Of(assets, GameDecryption.KEY);
if (BuildStamp.IsCurrent(output, stamp)) return 0;

BuildStamp.Delete(output);
ContentBuild build = new(assets, output);
Content content = new(assets);
foreach (TemplateProblem problem in ContentCheck.Run(content)) build.Problems.Add(problem);
build.Run(content.OpenAssets);
foreach (var problem in build.Problems.All.OrderBy(problem => problem.File, StringComparer.Ordinal).ThenBy(problem => problem.Line))
    Console.Error.WriteLine($"{problem.File}({problem.Line}): error CONTENT: {problem.Message}");
if (build.Problems.All.Count > 0) return 1;
BuildStamp.Write(output, stamp);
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
