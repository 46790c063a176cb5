using System.Runtime.CompilerServices;
using GamePlay.Panel;
using Quelto.Norvek.BattlePass;
using Quelto.Norvek.DailyRewards;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.StreakTournament;
using Quelto.Plimsa.Debugger;

namespace Online.Tests;

/// <summary>The page of the live events, with buttons for all that a player can do there.</summary>
sealed class LivePage
{
    readonly GameRun game;
    readonly Quelto.Plimsa.Debugger.Screen page = new(new LiveOpsDebugger());

    /// <summary>Opens it when the server has told what is on.</summary>
    public LivePage(GameRun game)
    {
        this.game = game;
        game.WaitForCloud();
        game.WaitFor(static () => DailyRewardsModule.Api.IsInitialized && BattlePassModule.Api.IsInitialized
            && LavaQuestModule.Api.IsInitialized && StreakTournamentModule.Api.IsInitialized);
        page.Prepare();
    }

    public static (int Gold, int Gems) Purse => (MoneyManager.Instance.GetMoneyNum(MoneyType.Gold), MoneyManager.Instance.GetMoneyNum(MoneyType.Gem));

    /// <summary>Gives a folder with what would be on the disk if the game were killed now.</summary>
    public static string Kill(string folder)
    {
        LocalSaveService.Finish();
        string rest = folder + "+";
        foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Where(static file => Path.GetFileName(file) != "running.lock"))
        {
            string copy = Path.Combine(rest, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            try { File.Copy(file, copy); }
            catch (FileNotFoundException) { } // It was only there while another one was written.
        }
        return rest;
    }

    /// <summary>What it says beside the button.</summary>
    public string Press(string section, string button)
    {
        PressButton pressed = Tap(section, button);
        game.WaitFor(() => pressed.Answer != "…");
        return pressed.Answer;
    }

    public void Press(string section, string button, int times)
    {
        for (int i = 0; i < times; i++) Press(section, button);
    }

    /// <summary>What stands behind a label.</summary>
    public string Read(string section, string label) => page.Widgets.OfType<ValueRow>().First(one => one.Section?.Label == section && one.Label == label).Value;

    public void Buy(string product)
    {
        SDKManager.Purchase(product);
        game.WaitFor<UIStoreBuy>();
        Rest(30);
        HudWorld.Tap<UIStoreBuy>("btnBuy");
        Rest(30);
    }

    public void WaitFor(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => game.WaitFor(condition, what);

    public void Rest(int frames)
    {
        for (; frames > 0; frames--)
        {
            Thread.Sleep(1);
            game.Host.Frame();
        }
    }

    /// <summary>Doesn't wait for an answer.</summary>
    public PressButton Tap(string section, string button)
    {
        PressButton pressed = page.Widgets.OfType<PressButton>().First(one => one.Section?.Label == section && one.Label == button);
        pressed.OnClick();
        return pressed;
    }
}
