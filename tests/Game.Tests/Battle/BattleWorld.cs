using Boot;
using Game.Tests.Boot;
using Game.Tests.ExcelModule;
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>The real game, headless, with a new player in his first battle.</summary>
public class BattleWorld : IDisposable
{
    static readonly string ContentFolder = Path.Combine(TablePackage.Assets, "../artifacts/content");

    readonly string dataFolder = Directory.CreateTempSubdirectory("kestrune-").FullName;

    /// <param name="seed">The battle's seed.</param>
    /// <param name="chapter">The chapter.</param>
    /// <param name="waves">Without waves nobody comes.</param>
    public BattleWorld(int seed = 1, int chapter = 1, bool waves = false)
    {
        Host = new(dataFolder, ContentFolder);
        GameRun.ReadTables();
        Log.Written += (level, text) =>
        {
            if (level == LogLevel.Error) Errors.Add(text);
        };
        BattleManager.FixedSeed = seed;
        GameStart.Begin(Settings.Load("--chapter", chapter.ToString()));
        if (!Host.RunUntil(() => Errors.Count > 0 || Battle is { inBattle: true }, 20) || Errors.Count > 0)
        {
            Dispose();
            Assert.Fail("The battle didn't start. " + string.Join('\n', Errors));
        }
        // Waves belong to an area of the map and stand still while the hero is in another one.
        if (!waves) Battle.units.SetActiveAreaIndex(-1);
    }

    public HeadlessHost Host { get; }
    public List<string> Errors { get; } = [];
    public static BattleManager Battle => BattleManager.Instance;

    public void Dispose()
    {
        BattleManager.FixedSeed = null;
        UIManager.Instance.Destroy();
        SingletonMgrBase.DestroyAll();
        GameSaveManager.Instance.ResetForAccountSwitch();
        MessageCenter.Instance.Destroy();
        ServiceLocator.Clear();
        Host.Dispose();
        Directory.Delete(dataFolder, true);
    }
}
