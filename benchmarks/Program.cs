using Benchmarks;
using BenchmarkDotNet.Running;

// "quick" prints our figures within a minute, one a line: name, value, unit. Everything else goes to BenchmarkDotNet.
if (args is not ["quick", ..])
{
    BenchmarkSwitcher.FromAssembly(typeof(Quick).Assembly).Run(args);
    return;
}
foreach (Func<IEnumerable<string>> measure in Quick.All)
    foreach (string line in measure())
        Console.WriteLine(line);
