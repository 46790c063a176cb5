using Backend.Tests.SignIn;
using Engine.Drawing;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.StreakTournament;

namespace Online.Tests;

public sealed class LiveEventTests
{
    [Fact]
    public void A_player_who_signs_in_finds_the_quest_and_a_race_in_which_everybody_has_a_face()
    {
        using Home home = new();
        using GameRun game = OnlineGame.Start(home);
        game.WaitForCloud();
        Assert.True(game.WaitFor(static () => LavaQuestModule.Api.IsInitialized && StreakTournamentModule.Api.IsInitialized), OnlineGame.Errors(game));
        Dictionary<string, Sprite> faces = BotPortraitAssigner.Assign(StreakTournamentModule.Api.CurrentData!.Race!.Leaderboard, StreakTournamentModule.Settings.BotPortraits);
        Assert.InRange(faces.Count, 19, 20);
        Assert.InRange(faces.Values.Distinct().Count(), 2, 19);
        Assert.Empty(OnlineGame.Errors(game));
    }
}
