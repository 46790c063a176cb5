namespace Game.Tests.Managers;

public sealed class SurvivorAlbumTests : IDisposable
{
    readonly Session session = new();

    public void Dispose() => session.Dispose();

    static SurvivorManager Survivors => SurvivorManager.Instance;

    /// <summary>
    /// Each step rescues or claims; then the badge of chapter 1, that of all, and who counts as rescued. A second start changes nothing.
    /// </summary>
    [Fact]
    public void Rewards_wait_until_they_are_claimed_and_come_once()
    {
        ChapterManager.Instance.ChangeChapter(1);
        (Action Step, bool Chapter, bool All, int Rescued)[] steps =
        [
            (() => Survivors.SurvivorUnlock([1]), false, false, 0),
            (() => Survivors.SurvivorUnlock([11, 12]), true, true, 2),
            (() => Survivors.SurvivorClaim(11), true, true, 2),
            (() => Survivors.SurvivorClaim(12), false, false, 2),
            (() => Survivors.SurvivorUnlock([11]), false, false, 2),
            (() => Survivors.SurvivorUnlock(13, false), true, true, 3),
            (() => Survivors.SurvivorClaim(13), true, true, 3),
            (() => Survivors.ChapterClaim(1), false, false, 3),
        ];
        foreach ((Action step, bool chapter, bool all, int rescued) in steps)
        {
            step();
            Assert.Equal((chapter, all, rescued), (Survivors.IsChapterRed(1), Survivors.IsRed(), Survivors.GetChapterSavedCount(1)));
            session.Restart(TimeSpan.FromDays(1));
            Assert.Equal((chapter, all, rescued), (Survivors.IsChapterRed(1), Survivors.IsRed(), Survivors.GetChapterSavedCount(1)));
        }
        Assert.Equal((2, true, false), (Survivors.GetSurvivorState(11), Survivors.GetChapterState(1), Survivors.IsChapterRed(9)));
    }
}
