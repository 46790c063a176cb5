using System.Globalization;
using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>Opens every screen of the game, one after the other, in each language.</summary>
static class Tour
{
    /// <summary>What stays open while screens come and go above it.</summary>
    static readonly Type[] Grounds = [typeof(UIMain), typeof(UIBottom), typeof(UIBattlePanel)];

    static readonly string[] Screens = ["9:16", "9:20", "3:4"];

    /// <summary>Coarse frames: nobody watches how things move.</summary>
    const float Frame = 0.05f;

    /// <summary>Each area lists its own.</summary>
    static IEnumerable<ScreenCase> InLobby() =>
        [.. LobbyScreens.All(), .. GearScreens.All(), .. CommonScreens.All(), .. SdkScreens.All(), .. StoreScreens.All(), .. ArmoryScreens.All(),
            .. PetScreens.All(), .. ShelterScreens.All(), .. PvpScreens.All(), .. EventScreens.All(), .. PassScreens.All(), .. HabitScreens.All()];

    static void PrepareLobby()
    {
        LobbyScreens.Prepare();
        GearScreens.Prepare();
    }

    /// <param name="shape">Of the screen, as in "9:16"; any that no screen has, as "16:9", is that of a window around the usual one.</param>
    /// <param name="languages">In which he reads.</param>
    /// <param name="visit">Called before each screen.</param>
    /// <param name="names">Only screens whose names begin like this.</param>
    /// <param name="prepare">Called before the first screen.</param>
    public static void OfLobby(string shape, IEnumerable<LanguageType> languages, Action<Sight> visit, string names = "", Action? prepare = null)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
        GameRun.MakePlayer(folder.FullName, 2);
        using (GameRun game = new(folder.FullName, "--screen", ScreenIn(shape)))
        {
            game.Host.WindowShape = WindowOf(shape);
            game.WaitFor<UIMain>();
            Walk(game.Host, PrepareLobby + prepare, InLobby, languages, visit, names);
        }
        folder.Delete(true);
    }

    public static void OfBattle(string shape, IEnumerable<LanguageType> languages, Action<Sight> visit, string names = "")
    {
        using HudWorld world = new(ScreenIn(shape));
        world.Host.WindowShape = WindowOf(shape);
        Walk(world.Host, BattleScreens.Prepare, BattleScreens.All, languages, visit, names);
    }

    static string ScreenIn(string shape) => Screens.Contains(shape) ? shape : Screens[0];

    static float WindowOf(string shape) =>
        shape.Split(':') is [var width, var height] ? float.Parse(width, CultureInfo.InvariantCulture) / float.Parse(height, CultureInfo.InvariantCulture) : 0;

    static void Walk(HeadlessHost host, Action prepare, Func<IEnumerable<ScreenCase>> screens, IEnumerable<LanguageType> languages, Action<Sight> visit, string names)
    {
        host.ForgetLines();
        List<UIPanelBase> above = [];
        MessageCenter.Register(MessageConst.PanelOpen, args =>
        {
            if (!Grounds.Contains((Type)args[0])) above.Add(UIManager.Instance.GetOpenPanel((Type)args[0])!);
        });
        prepare();
        host.Run(3);
        CloseAll();
        foreach (LanguageType language in languages)
        {
            LocalizationManager.SwitchLanguage(language);
            foreach (ScreenCase screen in screens())
            {
                if (!screen.Name.StartsWith(names, StringComparison.Ordinal)) continue;
                visit(new(host, language, screen.Name, Show(screen), () =>
                {
                    CloseAll();
                    return Show(screen);
                }));
                host.ForgetLines();
                CloseAll();
            }
        }
        LocalizationManager.SwitchLanguage(LanguageType.English);

        List<SceneObject> Show(ScreenCase screen)
        {
            screen.Open();
            host.Run(screen.Seconds, Frame);
            above.RemoveAll(static panel => !panel.isOpen);
            return [.. (above.Count > 0 ? above[^1..] : Grounds.Select(UIManager.Instance.GetOpenPanel).OfType<UIPanelBase>()).Select(static panel => panel.PanelObj!)];
        }

        void CloseAll()
        {
            // One that closes may bring the next.
            while (above.Count > 0)
            {
                UIPanelBase panel = above[^1];
                above.RemoveAt(above.Count - 1);
                panel.CloseSelfPanel();
            }
            host.Run(Frame, Frame);
        }
    }
}
