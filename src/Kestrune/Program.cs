/*
 * Starts the game on the desktop: settings first, then the screen size, the host, the log and the
 * game itself, until the host's loop ends and gives the exit code.
 */
using Boot;
using Engine;
using Engine.Desktop;

const string Title = "Kestrune";
// Declared outside the try so that the catch can tell whether loading succeeded: while it is null,
// the mistake goes to the console alone.
Settings? settings = null;
try
{
    settings = Settings.Load(args);
    Screen.Choose(settings.ScreenSize.Width, settings.ScreenSize.Height);
    using DesktopHost host = new(settings.Data, settings.Content, Title, settings.Hidden);
    Log.Written += Tell;
    GameStart.Begin(settings);
    if (settings.Seconds > 0) QuitAfter(settings.Seconds);
    return host.Run();
}
catch (Exception mistake) when (mistake is InvalidDataException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(mistake.Message);
    if (settings is { Hidden: false } && mistake is not AlreadyRunningException) DesktopHost.ShowMistake(Title, mistake.Message);
    return 2;
}

// The terminal may be closed before the game, which then still has to save.
static void Tell(LogLevel level, string text)
{
    try { (level == LogLevel.Error ? Console.Error : Console.Out).WriteLine($"{level.ToString().ToLowerInvariant()}: {text}"); }
    catch (IOException) { }
}

// Returns at its first await, so the host's loop can start while the delay runs.
static async void QuitAfter(float seconds)
{
    await Task.Delay(TimeSpan.FromSeconds(seconds));
    App.Quit();
}
