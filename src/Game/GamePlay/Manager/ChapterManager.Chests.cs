/*
 * Looks up a chapter's chest flags in the saved dictionary.
 */
namespace GamePlay.Manager;

// The three chests of each chapter.
public sealed partial class ChapterManager
{
    /// <summary>
    /// A chapter without an entry gets a new array of three false flags, which isn't stored.
    /// </summary>
    public bool[] GetChapterChestState(int chapterId) => ChapterChestStateDic.GetValueOrDefault(chapterId) ?? new bool[3];
    public void SetChapterChestState(int chapterId, int index) { }
    public int GetChestCanClaimChapter() => -1;
}
