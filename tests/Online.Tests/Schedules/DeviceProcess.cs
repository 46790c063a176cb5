using System.Diagnostics;

namespace Online.Tests.Schedules;

/// <summary>A device in a process of its own, so that two can play at once. It does what it is told, a line each time, and answers with a line.</summary>
sealed class DeviceProcess(params string[] args) : IDisposable
{
    readonly Process process = Process.Start(new ProcessStartInfo("dotnet", [typeof(DeviceProcess).Assembly.Location, .. args])
    {
        RedirectStandardInput = true,
        RedirectStandardOutput = true,
    })!;

    public void Begin(string order) => process.StandardInput.WriteLine(order);

    public string Tell(string order)
    {
        Begin(order);
        return process.StandardOutput.ReadLine() ?? "! the process has ended";
    }

    /// <summary>It is gone, whatever it was about to do.</summary>
    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }
}
