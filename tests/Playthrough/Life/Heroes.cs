using System.Globalization;
using System.Security.Cryptography;
using Boot;
using FrameWork;
using GamePlay.Manager;

namespace Playthrough.Life;

/// <summary>
/// Heroes who have lived through the days before a chapter, each with the saves that he had when it opened. They are kept beside the
/// content for as long as content and rules stay the same.
/// </summary>
static class Heroes
{
    /// <summary>So many lives a family has; then its first hero comes again.</summary>
    const int Lives = 10;

    /// <summary>Lies beside his saves.</summary>
    const string DiaryFile = "purchases.txt";

    const int Youth = 30, LongestLife = 100;
    const string DayFormat = "yyyy-MM-dd";

    /// <summary>Heroes of other rules are forgotten when none was added for so long.</summary>
    static readonly TimeSpan Memory = TimeSpan.FromHours(1);

    static readonly DateTime Birthday = new(2026, 3, 2);

    /// <summary>Puts one's saves into a folder, and gives the day on which he left them.</summary>
    /// <param name="days">How long he has lived; 0 until the chapter opened.</param>
    /// <param name="family">Which ten heroes there are: what one family was tuned with, another one can judge.</param>
    public static DateTime Wake(string folder, int chapter, int days, int seed, int family)
    {
        string saves = Find(chapter, days, seed, family);
        SaveFolder.Copy(saves, folder);
        return DateTime.ParseExact(Path.GetFileName(saves).Split(' ')[1], DayFormat, CultureInfo.InvariantCulture);
    }

    /// <summary>What he has bought on each of so many days.</summary>
    public static string ReadDiary(int days, int seed, int family) => File.ReadAllText(Path.Combine(Find(0, days, seed, family), DiaryFile));

    static string Find(int chapter, int days, int seed, int family)
    {
        int number = family * Lives + seed % Lives;
        string life = NameLife(number, days);
        if (!Directory.Exists(life)) Live(number, days, life);
        return Directory.GetDirectories(life, $"{(days > 0 ? days : chapter)} *").Single();
    }

    static string NameLife(int number, int days) => Path.Combine(FindHome(), days > 0 ? $"{number} for {days} days" : $"{number}");

    static void Live(int number, int days, string life)
    {
        // Others may be at the same life: whoever is first has lived it.
        string draft = $"{life}.{Environment.ProcessId}", home = Path.Combine(draft, "home");
        Directory.CreateDirectory(home);
        int chapter = 1, day = days;
        // Somebody who has lived long goes on from where he was known last.
        while (day > 0 && !Directory.Exists(NameLife(number, day))) day--;
        if (day > 0) SaveFolder.Copy(Directory.GetDirectories(NameLife(number, day)).Single(), home);
        // How many chapters there are, the game knows from his first day on.
        for (; days > 0 ? day < days : day == 0 || chapter < Constants.CHAPTER_MAX && day < Youth; day++)
        {
            DateTime date = Birthday.AddDays(day);
            using Session session = new(new() { Seed = number * LongestLife + day, Data = home, Date = date });
            session.Run(async () =>
            {
                DailyPlayer player = await session.SpendDay(day, opened =>
                {
                    chapter = opened;
                    if (days == 0) Keep(chapter, date);
                });
                File.AppendAllLines(Path.Combine(home, DiaryFile), [$"Day {day + 1}", .. player.Diary]);
            });
        }
        if (days > 0) Keep(days, Birthday.AddDays(days - 1));
        Directory.Delete(home, true);
        try { Directory.Move(draft, life); }
        catch (IOException) when (Directory.Exists(life)) { Directory.Delete(draft, true); }

        void Keep(int milestone, DateTime date) =>
            SaveFolder.Copy(home, Path.Combine(draft, $"{milestone} {date.ToString(DayFormat, CultureInfo.InvariantCulture)}"));
    }

    static string FindHome()
    {
        Settings settings = Settings.Load();
        Type[] rules = [typeof(GameSaveManager), typeof(MoneyManager), typeof(GameStart), typeof(Heroes)];
        using IncrementalHash world = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string file in Directory.GetFiles(settings.Content, "*data.bundle").Order().Concat(rules.Select(static type => type.Assembly.Location)))
            world.AppendData(File.ReadAllBytes(file));
        DirectoryInfo all = Directory.CreateDirectory(Path.Combine(settings.Content, "..", "heroes"));
        string home = Path.Combine(all.FullName, Convert.ToHexString(world.GetHashAndReset())[..16]);
        foreach (DirectoryInfo old in all.GetDirectories())
            if (old.FullName != home && old.LastWriteTime < DateTime.Now - Memory) Forget(old);
        return home;
    }

    /// <summary>Others may do the same at this moment.</summary>
    static void Forget(DirectoryInfo old)
    {
        try { old.Delete(true); }
        catch (IOException) { }
    }
}
