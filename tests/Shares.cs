using System.Reflection;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Tests;

/// <summary>
/// Several processes run the tests of this assembly, each the next one that nobody has begun: what has begun lies as a file in the folder that the variable
/// BEGUN_TESTS names. Without it this process runs them all. Those with the trait "Long" come first, so that nobody waits for them in the end.
/// </summary>
public sealed class Shares(IMessageSink diagnostics) : XunitTestFramework(diagnostics)
{
    const string Long = "Long", Memory = "/dev/shm";
    const long Enough = 1L << 30;

    static readonly string? Begun = Environment.GetEnvironmentVariable("BEGUN_TESTS");

    /// <summary>
    /// What tests save lies in memory, where there is enough: a disk takes longer for it than the games. Games that they kill leave nothing for debuggers there.
    /// </summary>
    static Shares()
    {
        Environment.SetEnvironmentVariable("DOTNET_EnableDiagnostics", "0");
        Engine.HeadlessHost.CleansUp = false;
        if (Directory.Exists(Memory) && new DriveInfo(Memory).AvailableFreeSpace > Enough) Environment.SetEnvironmentVariable("TMPDIR", Memory);
    }

    protected override ITestFrameworkExecutor CreateExecutor(AssemblyName assembly) =>
        Begun == null ? base.CreateExecutor(assembly) : new Executor(assembly, SourceInformationProvider, DiagnosticMessageSink);

    /// <summary>What one process has to run: a test, or all of a class that prepares something for them.</summary>
    static string Piece(IXunitTestCase test) =>
        test.TestMethod.TestClass.Class.Interfaces.FirstOrDefault(static type => type.Name.Contains(nameof(IClassFixture<object>), StringComparison.Ordinal)) == null
            ? test.UniqueID : test.TestMethod.TestClass.Class.Name;

    static bool Begin(string test)
    {
        try
        {
            new FileStream(Path.Combine(Begun!, test), FileMode.CreateNew).Dispose();
            return true;
        }
        catch (IOException) when (File.Exists(Path.Combine(Begun!, test))) { return false; }
    }

    sealed class Executor(AssemblyName assembly, ISourceInformationProvider source, IMessageSink diagnostics) : XunitTestFrameworkExecutor(assembly, source, diagnostics)
    {
        protected override async void RunTestCases(IEnumerable<IXunitTestCase> cases, IMessageSink sink, ITestFrameworkExecutionOptions options)
        {
            using Runner runner = new(TestAssembly, cases, DiagnosticMessageSink, sink, options);
            await runner.RunAsync();
        }
    }

    sealed class Runner(ITestAssembly assembly, IEnumerable<IXunitTestCase> cases, IMessageSink diagnostics, IMessageSink sink, ITestFrameworkExecutionOptions options)
        : XunitTestAssemblyRunner(assembly, cases, diagnostics, sink, options)
    {
        protected override async Task<RunSummary> RunTestCollectionsAsync(IMessageBus bus, CancellationTokenSource cancel)
        {
            RunSummary all = new();
            foreach (IGrouping<string, IXunitTestCase> tests in TestCases.GroupBy(Piece).OrderByDescending(static tests => tests.Any(static test => test.Traits.ContainsKey(Long))))
                if (!cancel.IsCancellationRequested && Begin(tests.Key))
                    all.Aggregate(await RunTestCollectionAsync(bus, tests.First().TestMethod.TestClass.TestCollection, tests, cancel));
            Begin("all");
            return all;
        }
    }
}
