using System.Diagnostics;

namespace Online.Tests.Schedules;

/// <summary>A device in a process of its own, so that two can play at once. It does what it is told, a line each time, and answers with a line.</summary>
sealed class DeviceProcess(params string[] args) : IDisposable
{
    /// <summary>The answer of one that has died.</summary>
    public const string Ended = "! the process has ended";

    readonly Process process = Process.Start(new ProcessStartInfo("dotnet", [typeof(DeviceProcess).Assembly.Location, .. args])
    {
        RedirectStandardInput = true,
        RedirectStandardOutput = true,
    })!;

    public bool HasEnded => process.HasExited;

    public void Begin(string order) => process.StandardInput.WriteLine(order);

    public string Tell(string order)
    {
        if (HasEnded) return Ended;
        Begin(order);
        return process.StandardOutput.ReadLine() ?? Ended;
    }

    /// <summary>It is gone, whatever it was about to do.</summary>
    public void Kill()
    {
        process.Kill();
        process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        process.Dispose();
    }
}
