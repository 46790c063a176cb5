using System.Reflection;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Boot;

/// <summary>
/// What can be set from outside. Later sources win: settings.json beside the program, settings.local.json in the folder where it
/// was started, then arguments such as <c>--chapter 2</c>.
/// </summary>
public sealed class Settings
{
    const string FileName = "settings.json";
    const string LocalFileName = "settings.local.json";

    /// <summary>The most seconds that a run may last: a timer holds little more.</summary>
    const int LongestRun = 2_000_000;

    static readonly JsonSerializerOptions Options = new()
    {
        PropertyNameCaseInsensitive = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowDuplicateProperties = false,
    };

    static readonly JsonNodeOptions AnyCase = new() { PropertyNameCaseInsensitive = true };

    /// <summary>What has a value of its own; the others are read from these.</summary>
    static readonly string[] Names = [.. typeof(Settings).GetProperties().Where(static setting => setting.CanWrite).Select(static setting => setting.Name)];

    /// <summary>The pass phrase of the save files. Another one can't read them.</summary>
    public string SaveKey { get; init; } = "";

    /// <summary>Scrambles the bundles of the content packages; builder and game need the same one.</summary>
    public byte PackageKey { get; init; }

    /// <summary>Where saves and preferences go; a folder of the user's own unless set.</summary>
    public string Data { get; init; } = OwnFolder();

    /// <summary>Where the content packages lie: beside the program, else where the build has put them.</summary>
    public string Content { get; init; } = FindContent();

    /// <summary>The address of a server with newer content. Without one the game plays what came with it.</summary>
    public string ContentServer { get; init; } = "";

    /// <summary>"local" keeps the account on this device, "backend" asks the account server for it.</summary>
    public string Account { get; init; } = "";

    [JsonIgnore]
    public bool UsesBackend => Account == "backend";

    /// <summary>The account server's address.</summary>
    public string BackendHost { get; init; } = "";

    /// <summary>What the account server wants to see before a player is signed in.</summary>
    public string BackendKey { get; init; } = "";

    /// <summary>By what name the player signs in at the platform's games service, which this machine only plays; nobody can without one.</summary>
    public string GamesPlayer { get; init; } = "";

    /// <summary>"test" opens the store, which takes play money and nothing else; "none" closes it.</summary>
    public string Store { get; init; } = "";

    /// <summary>"house" shows pictures of the game as adverts; with "none" a video pays at once, for tests.</summary>
    public string Adverts { get; init; } = "";

    /// <summary>What the ad network's library for context signals is started with.</summary>
    public string ContextKey { get; init; } = "";

    /// <summary>False takes the network for present without asking anybody.</summary>
    public bool NetworkCheck { get; init; }

    /// <summary>The sites that are asked, one after the other, until one answers.</summary>
    public string[] NetworkSites { get; init; } = [];

    /// <summary>The chapter in which new players begin; 0 is the first battle that teaches the game.</summary>
    public int Chapter { get; init; }

    /// <summary>F1 opens tools that change the player's progress, F2 the pages of the publisher's SDK.</summary>
    public bool Developer { get; init; }

    /// <summary>The shape of the logical screen: "9:16", "9:20" or "3:4".</summary>
    public string Screen { get; init; } = "";

    [JsonIgnore]
    public (int Width, int Height) ScreenSize => Screen switch
    {
        "9:16" => (1080, 1920),
        "9:20" => (1080, 2400),
        "3:4" => (1440, 1920),
        _ => throw new InvalidDataException($"Screen '{Screen}': expected 9:16, 9:20 or 3:4."),
    };

    /// <summary>Runs without a visible window.</summary>
    public bool Hidden { get; init; }

    /// <summary>Ends the program after so many seconds; 0 never does.</summary>
    public float Seconds { get; init; }

    /// <summary>Reads all sources. An unknown name or a wrong value is thrown with the place where it stands.</summary>
    public static Settings Load(params string[] args)
    {
        JsonObject all = new(AnyCase);
        string shipped = Path.Combine(AppContext.BaseDirectory, FileName);
        Merge(all, ReadFile(shipped), shipped);
        if (File.Exists(LocalFileName)) Merge(all, ReadFile(LocalFileName), LocalFileName);
        Merge(all, ReadArguments(args), "the arguments");
        Settings settings = all.Deserialize<Settings>(Options)!;
        if (string.IsNullOrWhiteSpace(settings.Data)) throw new InvalidDataException("There is no folder for the saves. Name one with --data.");
        if (settings.Chapter < 0) throw new InvalidDataException("Chapter: expected 0 or more.");
        if (settings.Seconds is not (>= 0 and <= LongestRun)) throw new InvalidDataException($"Seconds: expected 0 to {LongestRun}.");
        return settings;
    }

    /// <summary>
    /// The system names its folder for the data of programs only when it is there, which it isn't for a new user. Empty when he has no home, or
    /// none that he may write to.
    /// </summary>
    static string OwnFolder()
    {
        try
        {
            string system = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
            return system == "" ? "" : Path.Combine(system, "Kestrune");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException) { return ""; }
    }

    static string FindContent()
    {
        string shipped = Path.Combine(AppContext.BaseDirectory, "content");
        // A published program doesn't know the folder in which it was built.
        string? built = typeof(Settings).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().FirstOrDefault(static data => data.Key == nameof(Content))?.Value;
        return Directory.Exists(shipped) ? shipped : built ?? shipped;
    }

    static JsonObject ReadFile(string file)
    {
        try
        {
            JsonDocumentOptions comments = new() { CommentHandling = JsonCommentHandling.Skip };
            return JsonNode.Parse(File.ReadAllText(file), AnyCase, comments) as JsonObject
                ?? throw new InvalidDataException($"{file}: expected settings in braces.");
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{file}: {exception.Message}");
        }
    }

    /// <summary>Each source is checked by itself, so that a message can name it.</summary>
    static void Merge(JsonObject all, JsonObject more, string source)
    {
        try
        {
            more.Deserialize<Settings>(Options);
            foreach ((string name, JsonNode? value) in more)
            {
                if (!Names.Contains(name, StringComparer.OrdinalIgnoreCase))
                    throw new InvalidDataException($"{source}: there is no setting '{name}'. There are {string.Join(", ", Names)}.");
                all[name] = value?.DeepClone() ?? throw new InvalidDataException($"{source}: {name} has no value.");
            }
        }
        // An unknown name that stands twice is only found while the names are read.
        catch (Exception exception) when (exception is JsonException or ArgumentException) { throw new InvalidDataException($"{source}: {exception.Message}"); }
    }

    static JsonObject ReadArguments(string[] args)
    {
        JsonObject values = new(AnyCase);
        for (int i = 0; i < args.Length; i++)
        {
            if (!args[i].StartsWith("--", StringComparison.Ordinal))
                throw new InvalidDataException($"'{args[i]}' stands where an argument like --chapter is expected.");
            string name = args[i][2..].Replace("-", "");
            bool hasValue = i + 1 < args.Length && !args[i + 1].StartsWith("--", StringComparison.Ordinal);
            values[name] = !hasValue ? true : bool.TryParse(args[i + 1], out bool flag) ? flag : args[i + 1];
            if (hasValue) i++;
        }
        return values;
    }
}
