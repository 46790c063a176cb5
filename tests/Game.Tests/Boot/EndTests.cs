/*
 * Starts whole games on a temporary folder, ends them and looks at what remains. The first test
 * ends its game through App.Quit and opens a second one on the same folder to read what was
 * written. The second test disposes its game at three different moments and then has Left search
 * the static state of the game's assemblies, which counts only after Dispose, since a running game
 * holds its managers there.
 */
using System.Collections;
using System.Reflection;
using Boot;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Boot;

/// <summary>The end of a game keeps what the player has reached, and nothing else.</summary>
public sealed class EndTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");

    public void Dispose() => folder.Delete(true);

    /// <summary>Nobody has told the game that he leaves, as he does when he closes the window.</summary>
    [Fact]
    public void A_game_that_ends_itself_keeps_the_last_seconds()
    {
        GameRun.MakePlayer(folder.FullName, 2);
        using (GameRun game = new(folder.FullName))
        {
            game.WaitFor<UIMain>();
            game.Host.Run(5);
            // No frame runs between the payment and App.Quit, so the money is there in the next
            // game only if ending this one writes it.
            MoneyManager.Instance.AddMoney(2, 1234, ItemTransactionPlacement.battle_result);
            App.Quit();
        }
        using GameRun next = new(folder.FullName);
        next.WaitFor<UIMain>();
        Assert.Equal(1234, MoneyManager.Instance.GetMoneyNum(2));
    }

    [Theory]
    [InlineData("in the first frames")]
    [InlineData("in the lobby")]
    [InlineData("in a battle")]
    public void No_manager_screen_receiver_or_service_outlives_its_game(string moment)
    {
        if (moment == "in the lobby") GameRun.MakePlayer(folder.FullName, 2);
        GameRun game = new(folder.FullName, "--chapter", "1");
        if (moment == "in the first frames") game.Host.Run(0.1);
        if (moment == "in the lobby") game.WaitFor<UIMain>();
        if (moment == "in a battle") game.WaitFor(static () => BattleManager.Instance is { inBattle: true });
        game.Host.Run(1);
        game.Dispose();
        Assert.Empty(Left());
        Assert.Empty(game.Errors);
        // What is still being written comes into a folder that is gone.
        Assert.False(LocalSaveService.IsWriting);
    }

    static IEnumerable<string> Left()
    {
        Type[] types = [.. typeof(FrameCore).Assembly.GetTypes(), .. typeof(MoneyManager).Assembly.GetTypes(), .. typeof(GameManager).Assembly.GetTypes()];
        // The field belongs to the generic base, and each closed base type has its own copy, so it
        // is read through BaseType. Only the direct base is searched, and one without such a field
        // gives null and is passed over.
        foreach (Type type in types)
            if (type is { IsAbstract: false, BaseType.IsGenericType: true } && type.BaseType.GetField("instance", Hidden)?.GetValue(null) != null) yield return type.Name;
        if (Leftovers.CountReceivers() is { Length: > 0 } receivers) yield return "receivers " + receivers;
        if (typeof(GameEnd).Assembly.GetType("Boot.Patch.PatchEvents")!.GetField("Sent", Hidden)!.GetValue(null) != null) yield return "PatchEvents";
        foreach (object service in ((IDictionary)Leftovers.Read(typeof(ServiceLocator), "services")).Keys) yield return $"{service}";
    }

    const BindingFlags Hidden = BindingFlags.Static | BindingFlags.NonPublic;
}
