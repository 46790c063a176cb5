using Backend.Tests.SignIn;
using Engine.UI;
using GamePlay.Panel;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core;

namespace Online.Tests;

/// <summary>The game with an account server, whose answers take real time.</summary>
static class OnlineGame
{
    /// <summary>On the home's own device, or on the one with that folder. It tries soon again when the server doesn't answer.</summary>
    public static GameRun Start(Home home, string? folder = null, params string[] args) => Start(home.Address, folder ?? home.GameFolder, args);

    public static GameRun Start(string address, string folder, params string[] args)
    {
        SettingsLoader.Resources = static _ => """{"_authRetryBaseDelayMs": 2, "_authRetryMaxDelayMs": 20, "_enableAutoPresence": true}""";
        NorvekSettingsAsset.Load();
        return new(folder, ["--account", "backend", "--backend-host", address, "--backend-key", Home.Key, .. args]);
    }

    /// <summary>Another installation of the same player: nothing is on it but the device's name.</summary>
    public static string AddDevice(Home home)
    {
        const string identity = "quelto_identity.json";
        string folder = home.GameFolder + "2";
        Directory.CreateDirectory(folder);
        File.Copy(Path.Combine(home.GameFolder, identity), Path.Combine(folder, identity));
        return folder;
    }

    public static void WaitForCloud(this GameRun game) => game.WaitFor(static () => GameSaveManager.Instance.CloudReady);

    /// <summary>As the player does it, who waits until the window is gone. The seconds that the game has for its last push are real ones.</summary>
    public static void Close(this GameRun game)
    {
        game.Host.Close();
        game.Host.WaitFor(() => game.Host.IsOver, 0.001f);
    }

    /// <summary>He has deleted his account, reads that it is done, and the game ends.</summary>
    public static void EndDeleted(this GameRun game)
    {
        string word = Utils.GetLanguage("AccountDeleted");
        game.WaitFor(() => UIManager.Instance.GetOpenPanel<UIMessageBox>()?.PanelObj!.FindBelow("txt_content")!.Get<Text>()!.Content == word);
        game.Answer("btn_yes");
        game.Host.Frame();
        Assert.True(game.Host.IsOver);
    }

    public static string Errors(GameRun game) => string.Join('\n', game.Errors);
}
