using Engine.Desktop;

namespace Game.Tests.Panel;

/// <summary>Takes pictures of all screens, and lists what is wrong with them.</summary>
static class Gallery
{
    const float Scale = 0.5f;

    /// <param name="folder">Where the pictures go.</param>
    /// <param name="shape">As in "9:16"; see <see cref="Tour"/>.</param>
    /// <param name="languages">Their codes, as in "en,ja".</param>
    /// <param name="names">Only screens whose names begin like this.</param>
    public static void Fill(string folder, string shape, string languages, string names)
    {
        Directory.CreateDirectory(folder);
        GameRun.MakeHost = static (data, content) => new PictureHost(data, content, Scale);
        LanguageType[] chosen = [.. Enum.GetValues<LanguageType>().Where(language => languages.Split(',').Contains(LocalizationManager.GetCountryCode(language)))];
        int count = 0;
        Tour.OfLobby(shape, chosen, Take, names);
        Tour.OfBattle(shape, chosen, Take, names);
        Console.WriteLine($"{count} pictures in {folder}");

        void Take(Sight sight)
        {
            ((PictureHost)sight.Host).SavePicture(Path.Combine(folder, $"{++count:000} {sight.Screen} {LocalizationManager.GetCountryCode(sight.Language)}.png"));
            foreach (string fault in sight.Faults) Console.WriteLine($"{sight.Language}, {sight.Screen}: {fault}");
        }
    }
}
