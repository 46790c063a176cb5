/*
 * Picks what to run from the command line: our own figures, a single benchmark, a step of the
 * start benchmark, or BenchmarkDotNet.
 */
using BenchmarkDotNet.Running;
using Benchmarks;

// Apart from quick, which ignores what follows it, a case fits just its exact number of words;
// "maps" with another word after it goes to BenchmarkDotNet.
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
    case []:
        Console.Error.WriteLine("""
            usage: dotnet run -c Release --project benchmarks --
              quick         our figures, within a minute; one a line: name, value, unit
              busy          where the time and memory of the busiest battle go, call by call
              maps          how long each building takes to load
              --filter '*'  all benchmarks, by BenchmarkDotNet, which takes all else that you type; '*Physics*' only those
            """);
        // Nothing was run, so the exit code is not 0.
        return 2;
    default: BenchmarkSwitcher.FromAssembly(typeof(Quick).Assembly).Run(args); break;
}
return 0;
