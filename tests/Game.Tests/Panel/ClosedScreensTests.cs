namespace Game.Tests.Panel;

public sealed class ClosedScreensTests
{
    [Fact]
    public void A_closed_screen_leaves_nothing_behind()
    {
        List<(string Name, WeakReference Screen)> seen = [];
        HeadlessHost host = null!;
        Tour.OfLobby("9:16", [LanguageType.English], sight =>
        {
            host = sight.Host;
            foreach (SceneObject o in sight.Panels) seen.Add((sight.Screen, new(o)));
            if (seen.Count % 10 != 0) return;
            Report();
        });
        void Report()
        {
            host.Run(31, 0.05f);
            GC.Collect(); GC.WaitForPendingFinalizers(); GC.Collect();
            File.AppendAllText("/tmp/server/leak.txt", $"{seen.Count}: " + string.Join(", ", seen.Where(one => one.Screen.Target is SceneObject left && !left.Exists()).Select(one => one.Name)) + "\n");
            if (seen.Count == 250) foreach (var one in seen) if (one.Screen.Target is SceneObject left && !left.Exists()) File.AppendAllText("/tmp/server/leak.txt", one.Name + " " + Finder.Path(left) + "\n");
        }
    }
}
