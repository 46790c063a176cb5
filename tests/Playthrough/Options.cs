namespace Playthrough;

/// <summary>
/// What the player is asked to do. Each property with an <see cref="OptionAttribute"/> is an option: it gives its name ("--tap-at-random"
/// for <see cref="TapAtRandom"/>), its type says how it is read, and the usage prints the rest.
/// </summary>
sealed partial record Options
{
    /// <summary>From this level on there are matches.</summary>
    const int MatchLevel = 12;

    [Option("N or N-N", "the chapter to fight in, or the first and last one; from 2 on it has just opened for a hero who has lived through the days before")]
    public (int First, int Last) Chapter { get; init; } = (1, 1);

    [Option("N", "the first battle's seed; each further one counts it up")]
    public int Seed { get; init; } = 1;

    [Option("N", "how many battles he fights, one after another")]
    public int Battles { get; init; } = 1;

    [Option("N", "how many people play, each with saves of his own")]
    public int Players { get; init; } = 1;

    [Option("N", "they play in processes of their own, so many at once, and a table tells how they fared")]
    public int Cores { get; init; }

    [Option("N", "the hero has lived for so many days, and comes as he is on that evening")]
    public int Day { get; init; }

    [Option("N", "which ten people take turns at that: what one family was tuned with, another one can judge")]
    public int Family { get; init; }

    [Option("", "instead of fighting he tells what he has bought on each of these days, and what for")]
    public bool Diary { get; init; }

    [Option("N", "a new player of that level instead, with the parts and weapons that people usually have by then")]
    public int Level { get; init; } = 1;

    [Option("DIR", "where his saves are. In a new folder he goes on the next time; anybody else's game he plays in a copy. He fights in the newest chapter")]
    public string? Data { get; init; }

    [Option("", "he never gets out of anybody's way; without it he moves well. Whoever tunes battles measures both")]
    public bool Careless { get; init; }

    [Option("", "he gets up again when he has fallen; without it he plays with one life, as balance is measured")]
    public bool Revives { get; init; }

    [Option("", "after each battle he takes and buys what he can, by the game's rules and without a tap")]
    public bool Spends { get; init; }

    [Option("", "he gets into whatever he can drive, first of all")]
    public bool Drive { get; init; }

    [Option("keys|mouse", "he plays without the other one")]
    public Tools Only { get; init; }

    [Option("N", "the weapon whose cards he takes first; the battle offers it at the first chance")]
    public int Weapon { get; init; }

    [Option("1|1.5|2", "how fast the battles go, as a player can set and buy it")]
    public float Speed { get; init; } = 1;

    [Option("", "a match against generated opponents")]
    public bool Match { get; init; }

    [Option("", "he looks around in the lobby, and uses each feature that is open at his level")]
    public bool Tour { get; init; }

    [Option("", "he follows each red mark of the lobby until there is something to take or to do")]
    public bool Marks { get; init; }

    [Option("", "hasty taps and keys; the game must play on, and nothing comes or goes that he didn't earn or press")]
    public bool TapAtRandom { get; init; }

    [Option("N", "how long he taps at random (600), or after how long he gives up a battle (900)")]
    public int Seconds { get; init; }

    [Option("YYYY-MM-DD", "the day on which he begins, for what comes only at some time of the year")]
    public DateTime? Date { get; init; }

    [Option("DIR", "pictures: one every few seconds, one of each screen, and one of whatever looks wrong")]
    public string? Shots { get; init; }

    [Option("N-N", "with --shots: of these seconds of the battle a picture of each tenth, side by side")]
    public (float From, float To) Film { get; init; }

    [Option("FILE.wav", "records what one would hear")]
    public string? Sound { get; init; }

    [Option("", "plays before your eyes, at real speed")]
    public bool Window { get; init; }

    [Option("9:16|9:20|3:4", "the shape of the screen")]
    public string Screen { get; init; } = "9:16";

    [Option("N:N", "the shape of the window, as 16:9; without it the window shows the screen alone")]
    public (float Width, float Height) WindowShape { get; init; } = (0, 1);

    [Option("NAME", "what his device speaks, as de-DE")]
    public string? Language { get; init; }

    [Option("N", "frames a second, as a slower or faster machine has them (60)")]
    public int Rate { get; init; } = 60;

    [Option("", "tells the longest frames of each battle, or of a tour, and what they were busy with")]
    public bool Frames { get; init; }

    [Option("local|backend", "backend: with an account at a server")]
    public string Account { get; init; } = "local";

    [Option("ADDRESS", "that server, unless it is the usual one")]
    public string? BackendHost { get; init; }

    [Option("NAME", "his name at his platform; he signs in by it first, and so finds his progress in each folder")]
    public string? GamesPlayer { get; init; }

    /// <summary>What he asks the game for.</summary>
    public string[] Settings =>
    [
        "--chapter", $"{Chapter.First}", "--adverts", "none", "--account", Account, "--screen", Screen,
        .. BackendHost == null ? (string[])[] : ["--backend-host", BackendHost],
        .. GamesPlayer == null ? (string[])[] : ["--games-player", GamesPlayer],
    ];

    /// <summary>The seconds that were asked for, or as many as are usual.</summary>
    public int Limit => Seconds > 0 ? Seconds : TapAtRandom ? 600 : 900;

    /// <summary>In a new folder he doesn't begin anew: he has come as far as this chapter, or lived for so long, by himself.</summary>
    public bool HasPast => Day > 0 || Chapter.First > 1 && Level == 1 && !Tour && !TapAtRandom && Account == "local";

    /// <summary>
    /// The picture of each frame is worked out, though nobody sees it. No battle depends on that, and without it they take less than half the time.
    /// </summary>
    public bool Draws => Frames || Tour || TapAtRandom;

    /// <summary>A process has one window, with the clock and the language of the machine.</summary>
    bool FitsWindow => (Shots ?? Sound ?? Language) == null && Date == null && IsAlone;

    bool IsAlone => Players == 1 && Chapter.First == Chapter.Last;

    /// <summary>What can't be asked for together.</summary>
    string? Contradiction =>
        Battles < 1 || Players < 1 || Rate < 1 || Speed <= 0 ? "Of battles, players, frames and speed there has to be some."
        : Window && !FitsWindow ? "In the window one player fights in one chapter, with no --shots, --sound, --date or --language."
        : Diary && Day < 1 ? "--diary needs the --day up to which it tells."
        : Day > 0 && Level > 1 ? "--day is for a hero who has lived, --level for a new one."
        : Day > 0 && Tour ? "--tour uses what a day brings, and who has lived through it has taken that."
        : Data != null && !IsAlone ? "A folder of --data holds one player."
        : Data != null && Account != "local" && !SaveFolder.IsOwn(Data) ? $"{Data} is somebody else's game: his account stays his."
        : Data != null && Day > 0 && !SaveFolder.IsNew(Data) ? $"--day needs a new folder, and somebody lives in {Data}."
        : null;
}
