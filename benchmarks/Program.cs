using Benchmarks;
using BenchmarkDotNet.Running;

// "quick" prints our figures within a minute, one a line: name, value, unit. Everything else goes to BenchmarkDotNet.
switch (args)
{
    case ["quick", ..]:
        foreach (Func<IEnumerable<string>> measure in Quick.All)
            foreach (string line in measure())
                Console.WriteLine(line);
        break;
    case ["maps"]:
        foreach (string line in MapBenchmark.Measure()) Console.WriteLine(line);
        break;
    case ["busy"]:
        foreach (string line in BusyBenchmark.Explain()) Console.WriteLine(line);
        break;
    case ["new-player", var data]: StartBenchmark.MakePlayer(data); break;
    case ["start", var data]: StartBenchmark.Start(data); break;
    default: BenchmarkSwitcher.FromAssembly(typeof(Quick).Assembly).Run(args); break;
}
