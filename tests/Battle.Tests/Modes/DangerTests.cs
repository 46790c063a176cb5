using ConfigData;
using GamePlay.Battle;

namespace Game.Tests.Battle;

public sealed class DangerTests : IDisposable
{
    readonly BattleWorld world = new();

    static DangerManager Danger => BattleWorld.Battle.GetModule<DangerManager>()!;
    static ChapterTemplate.Data Chapter => BattleWorld.Battle.data.chapterConfig;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Enemies_gain_levels_and_stages_up_to_the_last()
    {
        (Chapter.EnemyInitLv, Chapter.EnemyMaxLv, Chapter.EnemyLvComboMaxCount) = (10, 50, 2);
        foreach (int lv in DangerLv.Keys) (DangerLv.Get(lv)!.UpDelta, DangerLv.Get(lv)!.ComboRatio) = ([0.125f], 1);
        int told = 0;
        MessageCenter.Register(MessageConst.BattleDangerChanged, _ => told++);

        Danger.EnemyLvUp();
        Danger.EnemyLvUp();
        Assert.Equal((22, 2), (Danger.curEnemyLv, told));

        // The first two expiries bring two levels each, and no row beyond the last is read.
        int before = Danger.lv;
        Danger.Update(1000);
        Danger.Update(1000);
        Danger.Update(1000);
        Assert.Equal(before + 5, Danger.lv);
        for (int i = 0; i < DangerLv.Count; i++) Danger.Update(1000);
        Assert.Equal(DangerLv.Count, Danger.lv);
        Assert.True(Danger.IsMaxStage);
        Assert.InRange(Danger.curEnemyLv, 51, 57);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Whoever_has_failed_twice_meets_weaker_enemies()
    {
        int usual = Health();
        for (int i = 0; i < 2; i++) ChapterManager.Instance.AddChapterFailCount(1);
        BattleWorld.Battle.ExitBattle();
        world.Host.Run(1);
        world.StartBattle();
        Assert.Equal(0.8f * usual, Health(), 1f);

        static int Health() =>
            BattleWorld.Battle.units.AddChar(Character.Get(2001)!, new() { wave = new() { HpDelta = 1, SpeedF = 1 }, bornId = 11, skipBorn = true })!.chaProp.hp;
    }
}
