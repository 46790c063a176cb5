using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Worlds;

/// <summary>The real game, headless, with a new player in his first battle.</summary>
public class BattleWorld : IDisposable
{
    readonly string dataFolder = Directory.CreateTempSubdirectory("kestrune-").FullName;
    readonly GameRun game;

    /// <param name="seed">The battle's seed.</param>
    /// <param name="chapter">The chapter.</param>
    /// <param name="screen">The shape of the screen.</param>
    /// <param name="adverts">"house" shows videos, which otherwise pay at once.</param>
    public BattleWorld(int seed = 1, int chapter = 1, string screen = "9:16", string adverts = "none")
    {
        BattleManager.FixedSeed = seed;
        game = new(dataFolder, "--chapter", chapter.ToString(), "--screen", screen, "--adverts", adverts);
        Host.RunUntil(() => Errors.Count > 0 || Battle is { inBattle: true }, 20);
        if (Errors.Count > 0 || !Battle.inBattle)
        {
            Dispose();
            Assert.Fail($"The battle didn't start: {string.Join("\n", Errors)}");
        }
    }

    public HeadlessHost Host => game.Host;
    public List<string> Errors => game.Errors;
    public static BattleManager Battle => BattleManager.Instance;
    public static PlayerCharState Hero => Battle.units.GetPlayerChar()!;

    /// <summary>One more battle, after the last has been left.</summary>
    public void StartBattle()
    {
        OpenBattle();
        Assert.True(Host.RunUntil(static () => Battle.inBattle, 10));
    }

    public static void OpenBattle() => UIManager.Instance.OpenPanel<UILoadBattlePanel>(1, Constants.PLAYER_BORN_ID, EDiff.Normal, EBattleType.PVE);

    public void Dispose()
    {
        BattleManager.FixedSeed = null;
        UIManager.Instance.Destroy();
        SingletonMgrBase.DestroyAll();
        MessageCenter.Instance.Destroy();
        game.Dispose();
        Directory.Delete(dataFolder, true);
    }
}
