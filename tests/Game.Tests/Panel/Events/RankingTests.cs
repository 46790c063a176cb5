using Engine.UI;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class RankingTests() : PanelWorld(2)
{
    const int MatchLevel = 12;

    [Fact]
    public void Who_waits_for_the_seasons_end_sees_how_all_begin_the_next()
    {
        AccountManager.Instance.PlayerLv = MatchLevel;
        AccountManager.Instance.PlayerShowLvUp = false;
        FunctionUnlockMgr.Instance.CheckAll(true);
        RobotDataManager.Instance.LaterInit();
        AccountManager.Instance.Score = 400;
        DateTime end = Utils.GetMonday(TimeUtils.GetNowDateTime()).AddDays(14);
        Game.Host.SetClock(Game.Host.Now + (end.AddSeconds(-4) - TimeUtils.GetNowDateTime()));
        TimeUtils.ResetNetTime();
        Panels.OpenPanelSync<UIPvp>();
        Panels.OpenPanelSync<UIPvpRank>();
        Game.Host.Run(1);
        Assert.Equal("400", ScoreIn(Part<UIPvp>("txtScore")));

        Game.Host.Run(5);
        int score = AccountManager.Instance.Score, best = RobotDataManager.Instance.Ranking()[0].score;
        Assert.True(score < 400);
        Assert.Equal(($"{score}", $"{score}", $"{best}"), (ScoreIn(Part<UIPvp>("txtScore")), ScoreIn(Part<UIPvpRank>("RankMe")), ScoreIn(Part<UIPvpRank>("loop"))));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Pets_stay_out_of_matches_and_the_player_reads_it_before_one()
    {
        AccountManager.Instance.PlayerLv = MatchLevel;
        AccountManager.Instance.PlayerShowLvUp = false;
        FunctionUnlockMgr.Instance.CheckAll(true);
        Panels.OpenPanelSync<UIPvp>();
        Assert.False(Part<UIPvp>("goPets").IsOn);
        Panels.ClosePanel<UIPvp>();
        Assert.True(PetManager.Instance.UpPet(PetManager.Instance.GetUnlockPet()[0].id));
        Panels.OpenPanelSync<UIPvp>();
        Assert.True(Part<UIPvp>("goPets").IsOn);

        Panels.CloseAllPanel();
        Panels.OpenPanel<UILoadBattlePanel>(new UILoadBattlePanel.OpenData(1002, 2, battleType: EBattleType.PVP));
        Game.Host.RunUntil(static () => BattleManager.Instance.inBattle, 20);
        Assert.DoesNotContain(BattleManager.Instance.units.units.Values, static unit => unit is PetState);
        Assert.Empty(Game.Errors);
    }

    /// <summary>Nobody has less than none.</summary>
    [Theory]
    [InlineData(0, "+20 · +8 · 0 · 0"), InlineData(10, "+20 · +8 · −3 · −10"), InlineData(400, "+20 · +8 · −3 · −15")]
    public void Before_a_match_the_player_reads_what_it_can_bring_and_cost(int trophies, string places)
    {
        AccountManager.Instance.Score = trophies;
        Panels.OpenPanelSync<UIPvp>();
        Assert.Equal(Utils.FormatLanguage("PvpStakes", places), Part<UIPvp>("txtStakes").Get<Text>()!.Content);
    }

    /// <summary>The uppermost one that shows.</summary>
    static string ScoreIn(SceneObject part)
    {
        List<Text> texts = [];
        part.GetAllBelow(texts);
        return texts.Where(static text => text.Name == "txtScore" && text.Owner.IsActive).MaxBy(static text => text.Owner.Position.Y)!.Content;
    }
}
