using System.Diagnostics;
using System.Globalization;
using Boot;
using Engine;
using Engine.Assets;
using Engine.Desktop;
using FrameWork;
using GamePlay.Panel;

namespace Benchmarks;

/// <summary>From the start of the process to the lobby of a player with saves. The time that the package bar takes to fill isn't counted.</summary>
static class StartBenchmark
{
    const int Starts = 5;

    public static IEnumerable<string> Measure()
    {
        string data = Directory.CreateTempSubdirectory("kestrune-").FullName;
        Launch("new-player", data);
        double[] times = [.. Enumerable.Range(0, Starts).Select(_ => double.Parse(Launch("start", data), CultureInfo.InvariantCulture)).Order()];
        Directory.Delete(data, true);
        yield return Quick.Line("start.first_screen_s", times[Starts / 2], "s");
    }

    /// <summary>
    /// Plays for some seconds, so that there are saves to start with. A new player comes into a battle first, and into the lobby from his second start on.
    /// </summary>
    public static void MakePlayer(string data)
    {
        Play<UIBattlePanel>(data, Settings.Load("--chapter", "1"));
        Play<UIMain>(data, Settings.Load());
    }

    /// <summary>The whole game on a real graphics device, until the lobby is there.</summary>
    public static void Start(string data)
    {
        using DesktopHost host = new(data, Settings.Load().Content, "", true);
        GameStart.Begin(Settings.Load());
        SceneObject watch = new("Watch");
        watch.Add<Watch>();
        watch.Persist();
        host.Run();
    }

    static void Play<TFirst>(string data, Settings settings) where TFirst : UIPanelBase
    {
        using HeadlessHost host = new(data, settings.Content);
        GameStart.Begin(settings);
        host.WaitFor(UIManager.Instance.IsPanelOpen<TFirst>, what: $"{typeof(TFirst).Name} opens");
        host.Run(5);
    }

    /// <summary>Runs a part of this program in a process of its own; gives the last line that it wrote.</summary>
    static string Launch(string part, string data)
    {
        ProcessStartInfo start = new("dotnet", [typeof(StartBenchmark).Assembly.Location, part, data])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        };
        using Process game = Process.Start(start)!;
        Task<string> errors = game.StandardError.ReadToEndAsync();
        string output = game.StandardOutput.ReadToEnd().TrimEnd();
        game.WaitForExit();
        if (game.ExitCode != 0) throw new InvalidOperationException($"'{part}' ended with code {game.ExitCode}:\n{output}\n{errors.Result}");
        return output.Split('\n')[^1];
    }

    sealed class Watch : Component
    {
        readonly Stopwatch bar = new();
        int framesSeen;

        protected override void OnFrame()
        {
            if (AssetLoader.Default != null) bar.Stop();
            else if (AssetLoader.Find("DefaultPackage") is { IsReady: true }) bar.Start();
            bool isThere = UIManager.Instance.IsPanelOpen<UIMain>() && UIManager.Instance.IsPanelOpen<UIBottom>();
            // The frame in which the lobby opens has yet to be drawn.
            if (!isThere || framesSeen++ == 0) return;
            Console.WriteLine(((DateTime.Now - Process.GetCurrentProcess().StartTime - bar.Elapsed).TotalSeconds).ToString(CultureInfo.InvariantCulture));
            App.Quit();
        }
    }
}
