using System.Diagnostics;
using Backend.Tests.SignIn;

namespace Online.Tests.Schedules;

/// <summary>
/// Two devices of one player that play, lose the network, die and come back, at random moments, against a real server. At every moment all records of a device
/// come from one battle, and in the end both have the same one.
/// </summary>
sealed class Schedule : IDisposable
{
    const int AtOnce = 3;

    readonly Home home = new(TimeSpan.FromSeconds(3));
    readonly Line[] lines;
    readonly Process[] devices = new Process[2];
    readonly bool[] isOpen = new bool[2];
    readonly List<string> story = [];
    readonly Random random;
    int battle = 100;

    Schedule(int seed)
    {
        random = new(seed);
        lines = [new(home.Address), new(home.Address)];
    }

    /// <summary>False when one of them failed; the log says which, and what happened in it.</summary>
    public static async Task<bool> RunMany(int count, int firstSeed)
    {
        int failed = 0;
        await Parallel.ForEachAsync(Enumerable.Range(firstSeed, count), new ParallelOptions { MaxDegreeOfParallelism = AtOnce }, (seed, _) =>
        {
            if (Run(seed) is not { } failure) return ValueTask.CompletedTask;
            Interlocked.Increment(ref failed);
            Console.WriteLine($"Schedule {seed}: {failure}");
            return ValueTask.CompletedTask;
        });
        Console.WriteLine($"{count} schedules, {failed} of them failed.");
        return failed == 0;
    }

    /// <summary>Null when all went well.</summary>
    public static string? Run(int seed, int steps = 24)
    {
        using Schedule schedule = new(seed);
        try
        {
            schedule.Play(steps);
            return null;
        }
        catch (InvalidOperationException failure)
        {
            string logs = schedule.KeepLogs(Path.Combine(Path.GetTempPath(), $"kestrune-schedule-{seed}"));
            return $"{failure.Message} The logs are in {logs}.\n  {string.Join("\n  ", schedule.story)}";
        }
    }

    string KeepLogs(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (string log in Directory.GetFiles(Path.GetDirectoryName(home.GameFolder)!, "*.log")) File.Copy(log, Path.Combine(folder, Path.GetFileName(log)), true);
        File.WriteAllLines(Path.Combine(folder, "server.log"), home.Calls);
        return folder;
    }

    void Play(int steps)
    {
        devices[0] = Start(home.GameFolder, lines[0]);
        foreach (string order in (string[])["make 100", "start", "wait 150", "close"]) Tell(0, order);
        devices[1] = Start(OnlineGame.AddDevice(home), lines[1]);
        foreach (string order in (string[])["start", "wait 50", "close"]) Tell(1, order);
        for (int step = 0; step < steps; step++)
        {
            int device = random.Next(2);
            int what = random.Next(9);
            if (what == 0)
            {
                lines[device].IsCut = !lines[device].IsCut;
                story.Add($"{device}: network {(lines[device].IsCut ? "gone" : "back")}");
            }
            else if (!isOpen[device]) Tell(device, "start");
            else Tell(device, what switch
            {
                1 => "die",
                2 => "close",
                <= 5 => $"play {++battle}",
                _ => $"wait {random.Next(1, 120)}",
            });
        }
        foreach (Line line in lines) line.IsCut = false;
        // The first one may yet give way to the other. What they then have is what both have.
        string[] found = new string[3];
        for (int round = 0; round < found.Length; round++)
        {
            Tell(round % 2, "close");
            Tell(round % 2, "start");
            found[round] = Tell(round % 2, "settle");
            Tell(round % 2, "close");
        }
        if (found[1] != found[2]) throw new InvalidOperationException($"The devices don't agree: {found[1]}, {found[2]}.");
    }

    string Tell(int device, string order)
    {
        devices[device].StandardInput.WriteLine(order);
        string answer = devices[device].StandardOutput.ReadLine() ?? "! the process has ended";
        story.Add($"{device}: {order} -> {answer}");
        isOpen[device] = answer != "-";
        if (answer[0] == '!') throw new InvalidOperationException("An error.");
        if (answer.Contains('/')) throw new InvalidOperationException("Records of different moments.");
        return answer;
    }

    static Process Start(string folder, Line line) => Process.Start(new ProcessStartInfo("dotnet", [typeof(Schedule).Assembly.Location, "device", folder, line.Address])
    {
        RedirectStandardInput = true,
        RedirectStandardOutput = true,
    })!;

    static void End(Process device)
    {
        device.Kill();
        device.WaitForExit();
    }

    public void Dispose()
    {
        foreach (Process device in devices.OfType<Process>())
        {
            End(device);
            device.Dispose();
        }
        foreach (Line line in lines) line.Dispose();
        home.Dispose();
    }
}
