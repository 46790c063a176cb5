using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using Backend.Tests.SignIn;
using Quelto.Plimsa.Core.Extensions;

namespace Online.Tests.Schedules;

/// <summary>
/// Two devices and two players of the platform, who link their accounts, go over, sign out and delete, while the server forgets sessions and the line is as bad
/// as it can be. Now and then a device dies in the middle of it. Nobody is ever deleted, linked or replaced but the one whose game is on the screen, only what
/// the server has done is told as done, and to each game leads a way.
/// </summary>
sealed class AccountSchedule : IDisposable
{
    const int AtOnce = 6, Steps = 16;

    const int WaitForServerMs = 300, MostTries = 10;

    /// <summary>Games from this mark on have begun while the devices were watched. Nobody has got far in them.</summary>
    const int FirstBegun = 1000;

    /// <summary>In lines of its log.</summary>
    const int LongestLife = 50;

    static readonly string[] Players = ["nova", "mira"];

    static readonly string[] Calls =
    [
        "AuthenticateDevice", "SessionRefresh", "GetCode", "AuthenticateGoogleWithCode", "LinkGoogleWithCode", "DeleteAccount", "GetAccount", "UnlinkDeviceV2",
        "OnSessionInit", "SyncedStorageSynchronize", "SyncedStorageCompleteSync", "SyncedStoragePutObjectsAtomic",
    ];

    // Where a device dies: at a line of its log, or before it writes who plays here, or who is signed in.
    static readonly string[] Ends = [AccountDevice.Here, "preferences.json", "keychain.dat"];

    // What a virus scanner or a backup may hold while a device does something.
    static readonly string[] Held = [.. new[] { "TestData", "SaveGuideData" }.Select(static key => key.ToSha1() + ".dat"), "changes.set", ".owner"];

    // To start a program takes longer than to play in it.
    static readonly ConcurrentBag<DeviceProcess> Idle = [];

    readonly Home home = new(TimeSpan.FromSeconds(3));
    readonly Line[] lines;
    readonly string[] folders;
    readonly DeviceProcess[] devices;
    readonly Sight[] seen = new Sight[2];
    readonly string[] players = ["nova", "nova"];
    readonly List<string> story = [];

    // The account whose game each device showed last, and the mark of that game.
    readonly string[] shown = ["", ""];
    readonly int[] shownMarks = new int[2];

    // Somebody else has signed in at the platform since the device has gone over: then it may go back to its own game.
    readonly bool[] hasNewPlayer = new bool[2];

    // What a device was about to do when it died, be it several times in a row. Nobody has read how it ended.
    readonly string?[] lastOrder = new string?[2];
    int deaths;

    // The marks of games that have begun since a device was started last. Lower ones come from its disk or the cloud.
    readonly int[] firstMarks = new int[2];

    // All games that were on a screen, by their marks, whose they were, and who has one in the cloud.
    readonly HashSet<int> games = [];
    readonly HashSet<string> owned = [], stored = [];

    // Two players may each keep the game of an account that is gone.
    readonly HashSet<(int, string)> kept = [];

    // The game that each account has in the cloud, and what may take its place because the player has said so.
    readonly Dictionary<string, int> saved = [];
    readonly HashSet<(int, string)> chosen = [];

    // Accounts that are gone, on which device somebody has wanted it, and whether he has played on since.
    readonly Dictionary<(int Device, string User), bool> deleted = [];

    // Whose deletion each device has asked for without an answer. His other device may be quicker.
    readonly string?[] awaited = new string?[2];

    // The account to which each game belongs, by its mark.
    readonly Dictionary<int, string> owners = [];
    Dictionary<string, string?> users = [];
    bool hasFailed;

    /// <summary>What a device shows, and what its player has been told since the last look.</summary>
    readonly record struct Sight(string User, int Mark, bool IsInCloud, string[] Told)
    {
        public bool IsOpen => Mark > 0;

        public static Sight Read(string answer) => answer.Split(' ') is [var user, var mark, var isInCloud, var told]
            ? new(user, int.Parse(mark), bool.Parse(isInCloud), told.Split(',', StringSplitOptions.RemoveEmptyEntries))
            : throw new InvalidOperationException(answer);

        public bool Has(string told) => Array.IndexOf(Told, told) >= 0;
    }

    AccountSchedule()
    {
        (lines, folders) = ([new(home.Address), new(home.Address)], [home.GameFolder, home.GameFolder + "2"]);
        devices = [TakeDevice(), TakeDevice()];
    }

    static DeviceProcess TakeDevice() => Idle.TryTake(out DeviceProcess? device) ? device : new("account-device");

    public static async Task<bool> RunMany(int count, int firstSeed)
    {
        bool isFine = await Many.RunAsync(count, firstSeed, AtOnce, static seed => Run(seed));
        EndDevices();
        return isFine;
    }

    public static void EndDevices()
    {
        while (Idle.TryTake(out DeviceProcess? device)) device.Dispose();
    }

    /// <summary>Null when all went well.</summary>
    public static string? Run(int seed, int steps = Steps)
    {
        using AccountSchedule schedule = new();
        try
        {
            schedule.Play(new(seed), steps);
            return null;
        }
        catch (InvalidOperationException failure)
        {
            schedule.hasFailed = true;
            string logs = schedule.home.KeepLogs($"kestrune-accounts-{seed}");
            return $"{failure.Message} The logs are in {logs}.\n  {string.Join("\n  ", schedule.story)}";
        }
    }

    void Play(Random random, int steps)
    {
        players[1] = Players[random.Next(2)];
        for (int device = 0; device < 2; device++)
        {
            Introduce(device);
            Tell(device, $"make {AccountDevice.FirstMark + device}");
            Tell(device, "start " + players[device]);
        }
        if (players[0] == players[1] && random.Next(2) == 0) BeginAnew(random.Next(2) == 0 ? "yes" : "no");
        for (int step = 0; step < steps; step++)
        {
            int device = random.Next(2);
            string answer = random.Next(3) > 0 ? "yes" : "no";
            string call = Calls[random.Next(Calls.Length)];
            int what = random.Next(20), number = random.Next(1, 9);
            if (what < 3) Disturb($"{number} times {call} fails", () => home.Faults.Fail(call, number));
            else if (what < 5) Disturb($"the next answer to {call} is lost", () => home.Faults.LoseAnswer(call));
            else if (what == 5) Disturb($"{call} is silent", () => home.Faults.Silence(call, TimeSpan.FromSeconds(2 * number)));
            else if (what == 6) Disturb($"line {device}", () => lines[device].IsCut = !lines[device].IsCut);
            else if (what < 9) Disturb("the server forgets all sessions", ForgetSessions);
            else if (what == 9) MendLine();
            else
            {
                string order = !seen[device].IsOpen ? Start(device, random.Next(5) == 0) : what switch
                {
                    < 13 => "link " + answer,
                    13 => (number < 5 ? "leave back " : "leave google ") + answer,
                    < 16 => "delete " + answer,
                    16 => "end",
                    17 => $"wait {number * 10}",
                    18 => "earn",
                    _ => "buy",
                };
                if (what is 14 or 15 && number < 3) Disturb("nobody hears of a deletion", HushDeletion);
                // Most is deleted at a sign-out.
                bool isHeld = random.Next(what == 13 ? 2 : 6) == 0;
                if (random.Next(3) > 0) Tell(device, isHeld ? $"hold {Held[random.Next(Held.Length)]} {order}" : order);
                else if (random.Next(3) == 0) DieAfter(device, order, call);
                else Die(device, order, random.Next(1, LongestLife), Ends[random.Next(Ends.Length)]);
            }
        }
        Finish();
    }

    /// <summary>He plays on both devices, deletes his account on one and links another game there. Then the other one wakes up.</summary>
    void BeginAnew(string answer)
    {
        Tell(0, "link yes");
        Tell(1, "link yes");
        int old = seen[1].Mark;
        Tell(1, "end");
        foreach (string order in (string[])["delete", "start " + players[0], "settle", "link", "settle"]) Tell(0, order);
        int wanted = answer == "yes" ? old : seen[0].Mark;
        Tell(1, $"start {players[1]} {answer}");
        for (int device = 1; device >= 0; device--)
        {
            Tell(device, "settle " + answer);
            if (seen[device].Mark != wanted) throw new InvalidOperationException($"He wants to go on with game {wanted}.");
        }
    }

    /// <summary>On a good line each device comes back to the game that was on its screen, and the cloud holds it.</summary>
    void Finish()
    {
        MendLine();
        for (int round = 0; round < 4; round++)
        {
            int device = round % 2;
            if (!seen[device].IsOpen) Tell(device, Start(device, false));
            // Somebody who has no game yet sees nothing before the server has answered, which may take long on a busy machine.
            for (int tries = 0; tries == 0 || seen[device].Has("stuck") && tries < MostTries; tries++) Tell(device, "settle");
            if (!users.ContainsKey(seen[device].User)) throw new InvalidOperationException("The server doesn't know who is on the screen.");
        }
        for (int device = 0; device < 2; device++) Tell(device, "end");
        string identities = string.Concat(folders.Select(static folder => File.ReadAllText(Path.Combine(folder, "quelto_identity.json"))));
        foreach (string user in owned.Where(users.ContainsKey))
        {
            bool hasWay = users[user] != null || Array.Exists(home.DevicesOf(user), identities.Contains);
            if (!hasWay) throw new InvalidOperationException($"No way leads to the game of {user} any more.");
        }
    }

    void Introduce(int device)
    {
        firstMarks[device] = FirstBegun * (device + 1) + 50 * deaths;
        devices[device].Tell($"home {folders[device]} {lines[device].Address} {firstMarks[device]}");
    }

    string Start(int device, bool changesPlayer)
    {
        if (changesPlayer)
        {
            players[device] = Players[1 - Array.IndexOf(Players, players[device])];
            hasNewPlayer[device] = true;
        }
        return "start " + players[device];
    }

    void Disturb(string what, Action disturb)
    {
        story.Add(what);
        disturb();
    }

    /// <summary>The server carries it out, and nobody can be signed in after that.</summary>
    void HushDeletion()
    {
        home.Faults.LoseAnswer("DeleteAccount");
        foreach (string call in (string[])["AuthenticateDevice", "GetCode"]) home.Faults.Fail(call, 9999);
    }

    void ForgetSessions()
    {
        home.Faults.Clear();
        home.ForgetSessions();
    }

    void MendLine() => Disturb("the line is good", () =>
    {
        home.Faults.Clear();
        foreach (Line line in lines) line.IsCut = false;
    });

    /// <summary>The server does what the device has asked for, but it never hears of it.</summary>
    void DieAfter(int device, string order, string call)
    {
        story.Add($"the next one dies with the answer to {call}");
        DeviceProcess doomed = devices[device];
        Lock turn = new();
        bool isOver = false;
        home.Answering = done =>
        {
            if (!done.Contains($"/{call}:", StringComparison.Ordinal)) return;
            lock (turn)
                if (!isOver) doomed.Kill();
        };
        Tell(device, order, true);
        home.Answering = null;
        lock (turn) isOver = true;
        // It may have done all and told so just before its end.
        if (devices[device] == doomed && doomed.HasEnded) Tell(device, "wait 0", true);
    }

    void Die(int device, string order, int life, string end)
    {
        story.Add($"the next one dies after {life} lines, {end}");
        Tell(device, $"die {life} {end} {order}", true);
    }

    void Tell(int device, string order, bool mayDie = false)
    {
        string answer = devices[device].Tell(order);
        story.Add($"   {device}: {order} -> {answer}");
        if (order.Split(' ', 4) is ["die", _, _, var said]) order = said;
        if (order.Split(' ', 3) is ["hold", _, var wanted]) order = wanted;
        if (mayDie && answer == DeviceProcess.Ended) answer = Replace(device, order);
        if (answer[0] == '!') throw new InvalidOperationException("An error.");
        Sight before = seen[device], now = seen[device] = Sight.Read(answer);
        Check(device, order, before, now);
        // Without the server he can't even begin.
        if (now.Has("stuck")) MendLine();
    }

    /// <summary>The player takes another process with the same files. Gives the answer of one that is closed.</summary>
    string Replace(int device, string order)
    {
        home.Answering = null;
        devices[device].Dispose();
        devices[device] = TakeDevice();
        lastOrder[device] ??= order;
        deaths++;
        Introduce(device);
        // What it has still sent comes to its end, too.
        Thread.Sleep(WaitForServerMs);
        return $"{FindUser(device)} 0 False ";
    }

    /// <summary>Who has died in his first session hasn't told yet as whom he was signed in.</summary>
    string FindUser(int device) =>
        (string?)JsonNode.Parse(File.ReadAllText(Path.Combine(folders[device], "preferences.json")))!["norvek.storage.userId"] ?? GameSaveManager.Nobody;

    void Check(int device, string order, Sight before, Sight now)
    {
        var held = home.Users("TestData");
        if (order.Split(' ')[0] is "earn" or "buy" or "settle")
            foreach (var wish in deleted.Keys.Where(wish => wish.Device == device).ToArray()) deleted[wish] = true;
        // Some come and go between two looks.
        foreach (string gone in users.Keys.Append(now.User).Where(user => !held.ContainsKey(user) && (users.ContainsKey(user) || !owned.Contains(user))))
        {
            bool isWanted = order.StartsWith("delete", StringComparison.Ordinal) && (gone == before.User || gone == now.User);
            // Another device may have its game there whose saves are still on their way. It is asked which one goes on.
            bool isJoined = !stored.Contains(gone) && (now.Has("joined") || lastOrder[device] != null);
            if (owned.Contains(gone) && !isWanted && !isJoined) throw new InvalidOperationException($"{gone} was deleted, and {before.User} was on the screen.");
            if (isWanted) deleted[(device, gone)] = false;
        }
        string doomed = IsNobody(before.User) ? now.User : before.User;
        if (now.Has("deleted") && held.ContainsKey(doomed)) throw new InvalidOperationException("The deletion is told as done, and isn't.");
        if (now.Has("linked") && held.GetValueOrDefault(now.User).Player != players[device]) throw new InvalidOperationException("The link is told as done, and isn't.");
        foreach ((string user, (string? player, _)) in held)
        {
            if (player == null || !users.TryGetValue(user, out string? known) || known == player) continue;
            if (user != before.User && user != now.User || player != players[device])
                throw new InvalidOperationException($"{user} was linked with {player}, and {before.User} was on the screen.");
        }
        // The new account in which he keeps his game may have made way at once for the one that his platform's player has.
        if (now.Has("kept")) kept.UnionWith(held.Keys.Where(user => !users.ContainsKey(user)).Append(now.User).Select(user => (now.Mark, user)));
        users = held.ToDictionary(static one => one.Key, static one => one.Value.Player);

        bool hasHadOne = !IsNobody(now.User) && (shown[device] == now.User || stored.Contains(now.User));
        if (now.Has("replaced")) chosen.Add((now.Mark, now.User));
        foreach ((string user, (_, var record)) in held)
        {
            int mark = (int)(record?.Fields.GetValueOrDefault("b")?.NumberValue ?? 0);
            CheckOwner(user, mark);
            if (mark < AccountDevice.FirstMark) continue;
            stored.Add(user);
            // What a device that has died was told, nobody knows. A game that has hardly begun makes way for one that comes late.
            if (deaths == 0 && saved.TryGetValue(user, out int last) && last is > 0 and < FirstBegun && last != mark && !chosen.Contains((mark, user)))
                throw new InvalidOperationException($"Game {last} of {user} was replaced by {mark}, and nobody wanted it.");
            saved[user] = mark;
        }
        if (now.Has("deleted")) shown[device] = users.ContainsKey(now.User) ? now.User : "";
        if (!now.IsOpen || now.Has("stuck")) return;
        if (now.IsInCloud) CheckOwner(now.User, now.Mark);
        if (!IsNobody(now.User)) owned.Add(now.User);
        bool hasBegun = games.Add(now.Mark) && now.Mark >= firstMarks[device];
        if (hasBegun && hasHadOne && !now.Has("anew")) throw new InvalidOperationException($"{now.User} has had a game, and begins anew.");
        CheckScreen(device, order, now);
        (lastOrder[device], awaited[device]) = (null, now.Has("awaits") ? now.User : null);
    }

    /// <summary>A game may come to another account only from one that is gone.</summary>
    void CheckOwner(string user, int mark)
    {
        if (mark < AccountDevice.FirstMark) return;
        if (owners.TryGetValue(mark, out string? owner) && owner != user && users.ContainsKey(owner) && !kept.Contains((mark, user)))
            throw new InvalidOperationException($"Game {mark} of {owner} has come to {user}.");
        owners[mark] = user;
    }

    /// <summary>He hasn't got an account yet.</summary>
    static bool IsNobody(string user) => user is "" or "local" or "default";

    /// <summary>Another account's game comes only when the player wants it, or has nothing to lose.</summary>
    void CheckScreen(int device, string order, Sight now)
    {
        (string last, int lastMark) = (shown[device], shownMarks[device]);
        (shown[device], shownMarks[device]) = (now.User, now.Mark);
        if (IsNobody(last) || last == now.User) return;
        bool isAsked = now.Has("kept") || now.Has("anew");
        if (isAsked && users.ContainsKey(last)) throw new InvalidOperationException($"The player was told that the server doesn't know {last}, and it does.");
        bool isGone = deleted.TryGetValue((device, last), out bool hasPlayedOn);
        if (isAsked && isGone && !hasPlayedOn)
            throw new InvalidOperationException($"The player was asked whether to keep the game of {last}, whom he has deleted.");
        bool mayHaveChanged = lastOrder[device] is { } died && (!users.ContainsKey(last) || died.Split(' ')[0] is "link" or "leave");
        // His account is gone, and his other device has brought this very game to the new one, or he has hardly begun here.
        bool losesNothing = !users.ContainsKey(last) && (lastMark == now.Mark || lastMark >= FirstBegun);
        bool isWanted = now.Has("linked") || isAsked || isGone || awaited[device] == last || order.StartsWith("leave", StringComparison.Ordinal)
            || hasNewPlayer[device] || mayHaveChanged || losesNothing;
        if (!isWanted) throw new InvalidOperationException($"The game of {now.User} has taken the place of {last}'s.");
        hasNewPlayer[device] = false;
    }

    public void Dispose()
    {
        foreach (DeviceProcess device in devices)
        {
            if (hasFailed) device.Dispose();
            else Idle.Add(device);
        }
        foreach (Line line in lines) line.Dispose();
        home.Dispose();
    }
}
