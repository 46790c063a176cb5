using System.Globalization;

namespace Playthrough;

/// <summary>What the player is asked to do.</summary>
/// <param name="Chapter">The chapter to fight through. From the second on it has just opened for a hero who has lived through the days before.</param>
/// <param name="LastChapter">All chapters up to this one as well.</param>
/// <param name="Seed">The first battle's seed; each further one counts it up.</param>
/// <param name="Day">So many days he has lived, and fights in the chapter as he is on that evening.</param>
/// <param name="Family">Which ten people take turns at that.</param>
/// <param name="Diary">Instead of fighting he tells what he has bought on each of these days.</param>
/// <param name="Level">A new player of that level instead, with the parts and weapons that he usually has by then.</param>
/// <param name="Careless">He never dodges and never steps back.</param>
/// <param name="Revives">He gets up again when he has fallen. Without it he plays with one life, as balance is measured.</param>
/// <param name="Spends">Between battles he takes and spends whatever he can, by the game's rules and without a tap, as on a first evening.</param>
/// <param name="Drive">He gets into whatever he can drive, first of all.</param>
/// <param name="Only">Plays with the keys alone, or with the mouse alone.</param>
/// <param name="Weapon">Weapon whose cards he takes before all others; the battle offers it at the first chance.</param>
/// <param name="Battles">How many battles, one after another in one process.</param>
/// <param name="Players">How many people, one after another, each with saves of his own.</param>
/// <param name="Cores">They all play in processes of their own, so many at once, and a table tells how it went.</param>
/// <param name="Tour">Looks around in the lobby instead of fighting, and uses each feature that is open at his level.</param>
/// <param name="Marks">On the tour he follows the red marks instead: behind each there has to be something to take or to do.</param>
/// <param name="Match">Fights a match against generated opponents instead of a chapter.</param>
/// <param name="TapAtRandom">Taps at random through all screens, then looks whether the game still plays.</param>
/// <param name="Seconds">How long he taps at random, or after how long he gives up a battle.</param>
/// <param name="Rate">Frames a second, as the player's machine has them.</param>
/// <param name="Speed">How fast the battles go, as he can set and buy it.</param>
/// <param name="Date">The day on which he begins, for what comes only at some time of the year.</param>
/// <param name="Shots">A folder for pictures: one every few seconds, and one of each screen.</param>
/// <param name="Film">Seconds of the battle, from the first to the second one: with Shots there is a picture of each tenth, side by side.</param>
/// <param name="Sound">A ".wav" file for what one would hear.</param>
/// <param name="Window">Plays in the window at real speed and with sound; without pictures then.</param>
/// <param name="Data">A folder whose saves he goes on with; without one he is a new player.</param>
/// <param name="Account">"backend" for one at an account server.</param>
/// <param name="BackendHost">That server's address, unless it is the usual one.</param>
/// <param name="GamesPlayer">His name at his platform. He signs in by it first, and so finds his progress in each data folder.</param>
/// <param name="Frames">Tells the longest frames of each battle, or of a tour, and what they were busy with.</param>
/// <param name="Screen">The shape of the logical screen.</param>
/// <param name="Shape">Width by height of the window, as "16:9"; without one it shows the screen alone.</param>
/// <param name="Language">What his device speaks, as "de-DE".</param>
sealed record Options(
    int Chapter = 1, int LastChapter = 1, int Seed = 1, int Day = 0, int Family = 0, bool Diary = false, int Level = 1, bool Careless = false, bool Revives = false, bool Spends = false, bool Drive = false, Tools Only = Tools.Both, int Weapon = 0, int Battles = 1, int Players = 1, int Cores = 0, bool Tour = false, bool Marks = false, bool Match = false, bool TapAtRandom = false, int Seconds = 0, int Rate = 60, float Speed = 1, DateTime? Date = null, string? Shots = null, (float From, float To) Film = default, string? Sound = null,
    bool Window = false, string? Data = null, string Account = "local", string? BackendHost = null, string? GamesPlayer = null, bool Frames = false, string Screen = "9:16", float Shape = 0, string? Language = null)
{
    /// <summary>From this level on there are matches.</summary>
    const int MatchLevel = 12;

    public const string Usage = "usage: Playthrough [--chapter N | N-N] [--seed N] [--day N [--diary]] [--family N] [--level N] [--careless] [--revives] [--spends] [--drive] [--only keys|mouse] [--weapon N] [--battles N] [--players N [--cores N]] [--tour | --marks | --match | --tap-at-random] [--seconds N] [--rate N] [--speed 1|1.5|2] [--date YYYY-MM-DD] [--shots DIR [--film N-N] | --window] [--sound FILE]"
        + " [--data DIR] [--account local|backend] [--backend-host ADDRESS] [--games-player NAME] [--frames] [--screen 9:16|9:20|3:4] [--window-shape N:N] [--language NAME]"
        + "\nIn the window one player fights in one chapter, with no --sound, --date or --language.";

    /// <summary>What he asks the game for.</summary>
    public string[] Settings =>
    [
        "--chapter", $"{Chapter}", "--adverts", "none", "--account", Account, "--screen", Screen,
        .. BackendHost == null ? (string[])[] : ["--backend-host", BackendHost],
        .. GamesPlayer == null ? (string[])[] : ["--games-player", GamesPlayer],
    ];

    /// <summary>The seconds that were asked for, or as many as are usual.</summary>
    public int Limit => Seconds > 0 ? Seconds : TapAtRandom ? 600 : 900;

    /// <summary>He isn't new: he has come as far as this chapter, or lived for so long, by himself.</summary>
    public bool HasPast => (Chapter > 1 || Day > 0) && Level == 1 && Data == null && !Tour && !TapAtRandom && Account == "local";

    /// <summary>The picture of each frame is worked out, though nobody sees it. No battle depends on that, and without it they take less than half the time.</summary>
    public bool Draws => Frames || Tour || TapAtRandom;

    /// <summary>A process has one window, with the clock and the language of the machine.</summary>
    bool FitsWindow => (Shots ?? Sound ?? Language) == null && Date == null && Players == 1 && Chapter == LastChapter;

    /// <summary>Null when something in the arguments is not understood.</summary>
    public static Options? Parse(string[] args)
    {
        Options options = new();
        for (int i = 0; i < args.Length; i++)
        {
            Options? switched = args[i] switch
            {
                "--marks" => options with { Tour = true, Marks = true },
                "--tour" => options with { Tour = true },
                "--match" => options with { Match = true },
                "--diary" => options with { Diary = true },
                "--tap-at-random" => options with { TapAtRandom = true },
                "--careless" => options with { Careless = true },
                "--revives" => options with { Revives = true },
                "--spends" => options with { Spends = true },
                "--drive" => options with { Drive = true },
                "--window" => options with { Window = true },
                "--frames" => options with { Frames = true },
                _ => null,
            };
            if (switched != null)
            {
                options = switched;
                continue;
            }
            if (i + 1 >= args.Length) return null;
            string name = args[i++];
            Options? named = name switch
            {
                "--chapter" when args[i].Split('-') is [var first, var last] && int.TryParse(first, out int from) && int.TryParse(last, out int to) => options with { Chapter = from, LastChapter = to },
                "--date" when DateTime.TryParse(args[i], CultureInfo.InvariantCulture, out DateTime date) => options with { Date = date },
                "--only" when Enum.TryParse(args[i], true, out Tools only) => options with { Only = only },
                "--speed" when float.TryParse(args[i], CultureInfo.InvariantCulture, out float speed) && speed > 0 => options with { Speed = speed },
                "--shots" => options with { Shots = args[i] },
                "--film" when args[i].Split('-') is [var first, var last] && float.TryParse(first, CultureInfo.InvariantCulture, out float from)
                    && float.TryParse(last, CultureInfo.InvariantCulture, out float to) => options with { Film = (from, to) },
                "--sound" => options with { Sound = args[i] },
                "--data" => options with { Data = args[i] },
                "--account" => options with { Account = args[i] },
                "--backend-host" => options with { BackendHost = args[i] },
                "--screen" => options with { Screen = args[i] },
                "--window-shape" when args[i].Split(':') is [var width, var height] && float.TryParse(width, CultureInfo.InvariantCulture, out float x)
                    && float.TryParse(height, CultureInfo.InvariantCulture, out float y) => options with { Shape = x / y },
                "--language" => options with { Language = args[i] },
                "--games-player" => options with { GamesPlayer = args[i] },
                _ => null,
            };
            if (named != null)
            {
                options = named;
                continue;
            }
            if (!int.TryParse(args[i], CultureInfo.InvariantCulture, out int number)) return null;
            switch (name)
            {
                case "--chapter": options = options with { Chapter = number, LastChapter = number }; break;
                case "--seed": options = options with { Seed = number }; break;
                case "--day": options = options with { Day = number }; break;
                case "--family": options = options with { Family = number }; break;
                case "--level": options = options with { Level = number }; break;
                case "--weapon": options = options with { Weapon = number }; break;
                case "--battles": options = options with { Battles = number }; break;
                case "--players": options = options with { Players = number }; break;
                case "--cores": options = options with { Cores = number }; break;
                case "--rate" when number > 0: options = options with { Rate = number }; break;
                case "--seconds": options = options with { Seconds = number }; break;
                default: return null;
            }
        }
        if (options.Match && !options.HasPast) options = options with { Level = Math.Max(options.Level, MatchLevel) };
        return options.Window && !options.FitsWindow || options.Diary && options.Day < 1 ? null : options;
    }
}
