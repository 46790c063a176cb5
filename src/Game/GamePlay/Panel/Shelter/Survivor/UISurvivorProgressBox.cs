namespace GamePlay.Panel;

/// <summary>The reward for everybody in a chapter.</summary>
public sealed class UISurvivorProgressBox : UISurvivorChest
{
    public int chapterId;

    protected override Int2[] Rewards => PowerManager.GetChapterProperty(chapterId)?.SurvivorRewards ?? [];

    protected override void Claim() => SurvivorManager.Instance.ChapterClaim(chapterId);
}
