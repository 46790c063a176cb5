using Backend.Tests.SignIn;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.StreakTournament;
using Quelto.Norvek.StreakTournament.Settings;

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
        List<Quelto.Norvek.PlayerData> racers = StreakTournamentModule.Api.CurrentData!.Race!.Leaderboard;
        Assert.All(BotPortraitAssigner.Assign(racers, StreakTournamentSettingsAsset.Load()!.BotPortraits), static face => Assert.True(face.Value.Size.X > 0));
        Assert.InRange(BotPortraitAssigner.Assign(racers, StreakTournamentSettingsAsset.Load()!.BotPortraits).Count, 19, 20);
        Assert.Empty(OnlineGame.Errors(game));
    }
}
