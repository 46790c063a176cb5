/*
 * Turns the values passed to Show into one chest's look and keeps none of them.
 */
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A chest on the way through a chapter.</summary>
public sealed class ChestMark : UIItemBase
{
    [Child] SceneObject goReached = null!, goFull = null!, goEmptied = null!;
    [Child] Text txtPercent = null!;

    public void Show(int percent, int progress, bool isEmptied)
    {
        // Reaching counts from equality: with percent 50, progress 50 shows the mark, 49 doesn't.
        goReached.SetActive(progress >= percent);
        goFull.SetActive(!isEmptied);
        goEmptied.SetActive(isEmptied);
        txtPercent.Content = Utils.FormatLanguage("tansuodub", percent);
    }
}
