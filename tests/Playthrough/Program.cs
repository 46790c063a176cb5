/*
 * Parses the options, then takes one path: help, diary, a run handed to Crowd, or battles played
 * here one after another. Those go through Play, which opens a session per chapter and player and
 * returns its error count. The exit code is 0 without errors, 1 with some, 2 for bad options.
 */
using Playthrough;
using Playthrough.Life;

// Plays whole battles like a person would, or looks around in the lobby, and prints a line of JSON for each.
if (args is ["--help"])
{
    Console.WriteLine(Options.Usage);
    return 0;
}

Options options;
try { options = Options.Parse(args); }
catch (ArgumentException mistake)
{
    Console.Error.WriteLine($"{mistake.Message} --help names all options.");
    return 2;
}

if (options.Diary)
{
    Console.Write(Heroes.ReadDiary(options.Day, options.Seed, options.Family));
    return 0;
}

if (options.Cores > 0) return await Crowd.Play(args, options) ? 0 : 1;

int errors = 0;
for (int chapter = options.Chapter.First; chapter <= options.Chapter.Last; chapter++)
    for (int player = 0; player < options.Players; player++)
        errors += Play(options with { Chapter = (chapter, chapter), Seed = options.Seed + player * options.Battles });
return errors > 0 ? 1 : 0;

static int Play(Options options)
{
    int errors = 0;
    using Session session = new(options);
    session.Run(async () =>
    {
        if (options.GamesPlayer != null) await session.SignIn();
        // A tour replaces the battles and counts as one error at most.
        if (options.Tour)
        {
            TourReport tour = await session.TakeTour();
            Console.WriteLine(tour);
            errors = tour.IsFine ? 0 : 1;
            return;
        }
        for (int i = 0; i < options.Battles; i++)
        {
            Report report = await (options.TapAtRandom ? session.PlayRoughly() : session.PlayBattle(options.Seed + i));
            Console.WriteLine(report);
            errors += report.Errors;
        }
    });
    return errors;
}
