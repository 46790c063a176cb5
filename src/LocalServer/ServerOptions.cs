using LocalServer.Calls;
using LocalServer.Store;

namespace LocalServer;

public sealed record ServerOptions
{
    /// <summary>The folder of the server's one file.</summary>
    public required string Data { get; init; }

    /// <summary>What the game has to show before anybody is signed in.</summary>
    public required string Key { get; init; }

    /// <summary>0 takes any free port.</summary>
    public int Port { get; init; }

    /// <summary>Allows the calls that change things for everybody, or for others.</summary>
    public bool Debug { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Where a version that has to be updated finds the new one.</summary>
    public string UpdateUrl { get; init; } = "";

    /// <summary>What can be bought through the server; the game's own store doesn't ask it.</summary>
    public IReadOnlyList<Product> Products { get; init; } = [];

    /// <summary>Keys of saved objects that every player may read.</summary>
    public IReadOnlySet<string> PublicKeys { get; init; } = new HashSet<string>();

    /// <summary>Live events that are on for nobody, as "daily_rewards".</summary>
    public ISet<string> ClosedFeatures { get; } = new HashSet<string>();

    /// <summary>How long one installation may synchronise while the others wait.</summary>
    public TimeSpan SyncLock { get; init; } = TimeSpan.FromSeconds(15);

    /// <summary>How long a call waits when another program, such as a backup, has locked the server's file. Whole seconds.</summary>
    public TimeSpan FileLock { get; init; } = TimeSpan.FromSeconds(5);

    /// <summary>Troubles to come, for tests.</summary>
    public Faults Faults { get; } = new();

    /// <summary>Takes a line for each call: its name and how it ended.</summary>
    public Action<string> Log { get; init; } = static _ => { };

    /// <summary>Delivers an e-mail with a code. The code must not reach a log.</summary>
    public Action<Mail> Send { get; init; } = static _ => { };
}

public sealed record Mail(string Address, string Code);
