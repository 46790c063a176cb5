/*
 * Checks which log lines are written, at what level and in what form, and that logging does not
 * disturb its caller. Most tests write through the category Test.Sea and read the lines that the
 * host collected. ForgetLines comes before the calls under test, since starting the world may have
 * logged something already.
 */
using System.Net.Sockets;
using Engine;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Diagnostics;

namespace Backend.Tests.Sdk;

public sealed class LogTests : IDisposable
{
    readonly SdkWorld world = new();
    readonly LogCategory log = new LogContext("Test").GetOrCreateCategory("Sea").Reference;

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(LogVerbosity.Debug, true, true, "DIWE")]
    [InlineData(LogVerbosity.Warning, true, true, "WE")]
    [InlineData(LogVerbosity.Debug, false, true, "E")]
    [InlineData(LogVerbosity.Debug, true, false, "E")]
    public void Errors_always_pass_and_the_rest_as_it_is_wanted(LogVerbosity verbosity, bool isEnabled, bool hasRuntimeLogs, string expected)
    {
        // Both verbosities get the same value, so the result does not depend on the kind of build.
        QueltoPlimsaServices.Replace<IDiagnosticsService>(new DiagnosticsService(
            new QueltoSettings { logVerbosityDebug = verbosity, logVerbosityRelease = verbosity }));
        QueltoPlimsaServices.Get<IDiagnosticsService>().RuntimeDebugLogsEnabled = hasRuntimeLogs;
        log.Enabled = isEnabled;
        world.Host.ForgetLines();
        log.Debug("D");
        log.InfoFormat("{0}", "I");
        log.WarnTag("tag", "W");
        log.ErrorTagFormat("tag", "{0}", "E");
        // Each message is a single letter at the end of its line, so the last characters spell
        // which levels passed. Verbosity Warning gives "WE"; a disabled category or switched-off
        // runtime logs leave "E".
        Assert.Equal(expected, string.Concat(world.Lines.Select(line => line.Text[^1])));
        Assert.StartsWith("Test.Sea: [tag] ", world.Lines[^1].Text);
    }

    [Fact]
    public void A_failure_of_the_network_is_a_warning_and_all_others_are_errors()
    {
        world.Host.ForgetLines();
        // Three ways to know a passing failure: a SocketException inside another exception, a text
        // about a timeout, and a status text with the code in quotes.
        foreach (Exception passing in new[]
        {
            new InvalidOperationException("outside", new SocketException()), new Exception("Request Timeout"),
            new Exception("Status(StatusCode=\"Unavailable\")"),
        }) log.Exception(passing, "Sync failed");
        // Similar words, but in another exception type and without the quotes, must stay an error.
        log.Exception(new InvalidDataException("Status(StatusCode=Unavailable)"), "Sync failed");
        Assert.Equal([LogLevel.Warning, LogLevel.Warning, LogLevel.Warning, LogLevel.Error], world.Lines.Select(line => line.Level));
        // The mark for passing failures stands between the message and the exception; the error
        // below has none.
        Assert.StartsWith("Test.Sea: Sync failed: [transient network] System.InvalidOperationException: outside", world.Lines[0].Text);
        Assert.StartsWith("Test.Sea: Sync failed: System.IO.InvalidDataException", world.Lines[^1].Text);
    }

    [Fact]
    public void Neither_a_broken_format_nor_a_broken_adapter_disturbs_who_writes()
    {
        QueltoPlimsaServices.Get<IDiagnosticsService>().Register(new BrokenAdapter());
        // The name looks like a placeholder and must come out as it is, not be filled with the
        // first argument. Being local, this category does not reach the broken adapter.
        LogCategory braces = new("{0}", LogChannelType.Local);
        world.Host.ForgetLines();
        braces.WarnFormat("{0} of {1}", 1, 2);
        // There is no argument for {5}, so the raw format is written with the arguments in
        // brackets behind it.
        log.WarnFormat("{0} of {5}", 1);
        Assert.Equal(["{0}: 1 of 2", "Test.Sea: {0} of {5} [1]"], world.Logged(LogLevel.Warning));
        // The failure of the adapter is logged as an error and goes no further.
        Assert.Single(world.Logged(LogLevel.Error));
    }

    [Fact]
    public void A_category_without_a_name_is_a_mistake_that_is_logged()
    {
        // A blank name is replaced and reported; the constructor does not throw.
        Assert.Equal("Unknown", new LogCategory("  ", LogChannelType.All).Name);
        Assert.Contains("Category name cannot be null or whitespace", Assert.Single(world.Logged(LogLevel.Error)));
        LogContext context = new("CoreLogger");
        // Asking again for the same name gives the same category, so a change such as Enabled
        // reaches all who hold it.
        Assert.Same(context.GetOrCreateCategory("Core").Reference, context.GetOrCreateCategory("Core").Reference);
    }

    /// <summary>Only for categories that may leave the device, as Test.Sea may.</summary>
    sealed class BrokenAdapter : ILogAdapter
    {
        /// <summary>
        /// The other methods throw, so any line sent to this channel tests how a failing adapter is
        /// handled.
        /// </summary>
        public LogChannelType Channel => LogChannelType.Remote;
        public void Write(LogVerbosity level, LogCategory category, string text) => throw new NotSupportedException();
        public void WriteFormat(LogVerbosity level, LogCategory category, string format, object?[] args) => throw new NotSupportedException();
        public void Exception(LogCategory category, Exception exception) => throw new NotSupportedException();
        public void Exception(LogCategory category, Exception exception, string text) => throw new NotSupportedException();
    }
}
