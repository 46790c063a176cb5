using Engine.Audio;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Worlds;

/// <summary>The real game, headless, with a new player in his first battle.</summary>
public class BattleWorld : IDisposable
{
    /// <summary>From here on players may fight each other.</summary>
    const int MatchLevel = 12;

    readonly GameRun game;

    /// <param name="seed">The battle's seed.</param>
    /// <param name="chapter">The chapter.</param>
    /// <param name="screen">The shape of the screen.</param>
    /// <param name="adverts">"house" shows videos, which otherwise pay at once.</param>
    /// <param name="people">How many wait to be rescued; without it as many as for players.</param>
    public BattleWorld(int seed = 1, int chapter = 1, string screen = "9:16", string adverts = "none", int? people = null)
    {
        game = new(null, "--chapter", chapter.ToString(), "--screen", screen, "--adverts", adverts);
        if (people is { } count) ConfigData.Global.Info!.SurvivorShowMax = count;
        BattleManager.FixedSeed = seed;
        Host.WaitFor(() => Errors.Length > 0 || Battle is { inBattle: true }, GameRun.LoadingFrame);
        Assert.Empty(Errors);
    }

    public HeadlessHost Host => game.Host;
    public string[] Errors => game.Errors;
    public static BattleManager Battle => BattleManager.Instance;
    public static PlayerCharState Hero => Battle.units.GetPlayerChar()!;

    /// <summary>Waits until the player sees the battle, and the hero has dropped in.</summary>
    public void Arrive()
    {
        Host.RunUntil(static () => !UIManager.Instance.IsPanelOpen<UILoadBattlePanel>(), 10);
        Host.Run(1);
    }

    /// <summary>One more battle, after the last has been left.</summary>
    public void StartBattle()
    {
        OpenBattle();
        Host.RunUntil(static () => Battle.inBattle, 10);
    }

    /// <summary>Leaves the battle for a match against three generated opponents.</summary>
    public void StartMatch()
    {
        AccountManager.Instance.PlayerLv = Math.Max(AccountManager.Instance.PlayerLv, MatchLevel);
        FunctionUnlockMgr.Instance.CheckAll(true);
        RobotDataManager.Instance.LaterInit();
        Battle.ExitBattle();
        Host.Run(1);
        UIManager.Instance.OpenPanel<UILoadBattlePanel>(new UILoadBattlePanel.OpenData(1002, 2, battleType: EBattleType.PVP,
            opponents: new Dictionary<int, string> { [1] = "Ada", [3] = "Bo", [4] = "Cleo" }));
        Host.RunUntil(static () => Battle.inBattle, 20);
    }

    public static void OpenBattle() => UIManager.Instance.OpenPanel<UILoadBattlePanel>(new UILoadBattlePanel.OpenData(1));

    /// <summary>Nobody finds a card, whose screen would open over all others.</summary>
    public static void ShutLoot()
    {
        List<MapTriggerCheck> areas = [];
        foreach (SceneObject root in Battle.mapObj.Owner.Scene!.Roots) root.GetAllBelow(areas);
        foreach (MapTriggerCheck area in areas.Where(static area => area is MapSearchArea or MapSurvivorCheckArea)) area.mCollider.Enabled = false;
    }

    /// <summary>A sound plays in this moment, wherever it comes from.</summary>
    public static bool IsHeard(string sound)
    {
        List<AudioSource> sources = [];
        AudioMgr.Instance.Owner.GetAllBelow(sources);
        return sources.Exists(source => source.IsPlaying && source.Clip?.Name == sound);
    }

    public void Dispose() => game.Dispose();
}
