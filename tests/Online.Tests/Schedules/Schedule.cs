using Backend.Tests.SignIn;

namespace Online.Tests.Schedules;

/// <summary>
/// Two devices of one player against a real server: they play, lose the network, die and come back. At every moment all records of a device come
/// from one battle, in the end both have the same one, and no fewer battles are behind it than behind any that was safe on a disk.
/// </summary>
sealed class Schedule : IDisposable
{
    const int AtOnce = 3, FirstBattle = 100, LongestLife = 1500;

    /// <summary>After so many tenths of a second a battle is on the disk.</summary>
    const int SavedAfter = 50;

    readonly Home home = new(TimeSpan.FromSeconds(3));
    readonly Line[] lines;
    readonly string[] folders;
    readonly DeviceProcess[] devices = new DeviceProcess[2];
    readonly bool[] isOpen = new bool[2];
    readonly int[] last = [FirstBattle, FirstBattle];
    readonly List<string> story = [];

    // How many battles are behind each one, itself included.
    readonly Dictionary<int, int> battles = new() { [FirstBattle] = 1 };
    int longest = 1;

    Schedule() => (lines, folders) = ([new(home.Address), new(home.Address)], [home.GameFolder, home.GameFolder + "2"]);

    /// <summary>Both devices have the first battle.</summary>
    void Begin()
    {
        devices[0] = Start(0);
        Tell(0, $"make {FirstBattle}", "start", "settle", "close");
        OnlineGame.AddDevice(home);
        devices[1] = Start(1);
        Tell(1, "start", "wait 50", "close");
    }

    public static Task<bool> RunMany(int count, int firstSeed) => Many.RunAsync(count, firstSeed, AtOnce, static seed => Run(seed));

    /// <summary>Null when all went well.</summary>
    public static string? Run(int seed, int steps = 24) => Run($"kestrune-schedule-{seed}", schedule => schedule.PlayAtRandom(new(seed), steps));

    /// <summary>
    /// The same with steps that somebody has written, like "0 play 101", "0 cut", "0 lose" (the next answer), "1 start". Null when both devices end
    /// with that battle.
    /// </summary>
    public static string? Run(int battle, params string[] steps) => Run("kestrune-story", schedule =>
    {
        foreach (string step in steps) schedule.Do(step[0] - '0', step[2..]);
        string found = schedule.Finish();
        if (found != $"{battle} True") throw new InvalidOperationException($"Both devices have {found}, not {battle}.");
    });

    static string? Run(string name, Action<Schedule> play)
    {
        using Schedule schedule = new();
        try
        {
            schedule.Begin();
            play(schedule);
            return null;
        }
        catch (InvalidOperationException failure)
        {
            string logs = schedule.home.KeepLogs(name);
            return $"{failure.Message} The logs are in {logs}.\n  {string.Join("\n  ", schedule.story)}";
        }
    }

    void PlayAtRandom(Random random, int steps)
    {
        int battle = FirstBattle;
        for (int step = 0; step < steps; step++)
        {
            int device = random.Next(2);
            int what = random.Next(9);
            if (what == 0) Do(device, lines[device].IsCut ? "join" : "cut");
            else if (what == 1) Kill(device, !isOpen[device] ? "start" : random.Next(3) == 0 ? "close" : "wait 50", random.Next(LongestLife));
            else if (!isOpen[device]) Tell(device, "start");
            else Tell(device, what switch
            {
                2 => "close",
                <= 5 => $"play {++battle}",
                _ => $"wait {random.Next(1, 120)}",
            });
        }
        string found = Finish();
        if (battles[last[0]] < longest) throw new InvalidOperationException($"{longest} battles were won, {battles[last[0]]} are left with {found}.");
    }

    void Do(int device, string step)
    {
        story.Add($"{device}: {step}");
        if (step == "lose") home.Faults.LoseAnswer("SyncedStoragePutObjectsAtomic");
        else if (step is "cut" or "join") lines[device].IsCut = step == "cut";
        else Tell(device, step);
    }

    /// <summary>Gives what both devices have in the end.</summary>
    string Finish()
    {
        foreach (Line line in lines) line.IsCut = false;
        // The first one may yet give way to the other. What they then have is what both have.
        string[] found = new string[3];
        for (int round = 0; round < found.Length; round++)
        {
            Tell(round % 2, "close", "start");
            found[round] = Tell(round % 2, "settle");
            Tell(round % 2, "close");
        }
        return found[1] == found[2] ? found[1] : throw new InvalidOperationException($"The devices don't agree: {found[1]}, {found[2]}.");
    }

    /// <summary>So many milliseconds after the order it is gone, whatever it was about to do.</summary>
    void Kill(int device, string order, int life)
    {
        story.Add($"   {device}: {order} -> killed after {life} ms");
        devices[device].Begin(order);
        Thread.Sleep(life);
        devices[device].Dispose();
        devices[device] = Start(device);
        isOpen[device] = false;
    }

    void Tell(int device, params string[] orders)
    {
        foreach (string order in orders) Tell(device, order);
    }

    string Tell(int device, string order)
    {
        string answer = devices[device].Tell(order);
        story.Add($"   {device}: {order} -> {answer}");
        (bool wasOpen, isOpen[device]) = (isOpen[device], answer != "-");
        if (answer[0] == '!') throw new InvalidOperationException("An error.");
        if (answer.Contains('/')) throw new InvalidOperationException("Records of different moments.");
        if (wasOpen || isOpen[device]) Count(device, order.Split(' '), answer);
        return answer;
    }

    void Count(int device, string[] order, string answer)
    {
        if (order is ["play", var number]) battles[int.Parse(number)] = battles[last[device]] + 1;
        if (answer != "-") last[device] = int.Parse(answer.Split(' ')[0]);
        if (order is ["close" or "settle"] || order is ["wait", var tenths] && int.Parse(tenths) >= SavedAfter) longest = Math.Max(longest, battles[last[device]]);
    }

    DeviceProcess Start(int device) => new("device", folders[device], lines[device].Address);

    public void Dispose()
    {
        foreach (DeviceProcess device in devices.OfType<DeviceProcess>()) device.Dispose();
        foreach (Line line in lines) line.Dispose();
        home.Dispose();
    }
}
