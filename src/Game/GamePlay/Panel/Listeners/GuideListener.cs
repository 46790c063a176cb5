/*
 * Supplies the tutorials to GuideMgr and ties its events to the overlay, which opens when a
 * tutorial begins and closes when it ends.
 */
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

/// <summary>The tutorials, and the overlay on which they show what to do.</summary>
static class GuideListener
{
    /// <summary>
    /// Looked up at each use; while no overlay is open it is null, and steps and answers are
    /// skipped.
    /// </summary>
    static UIGuidePanel? Overlay => UIManager.Instance.GetOpenPanel<UIGuidePanel>();

    public static void Connect()
    {
        GuideMgr.Lessons = static () => [new Guide_Battle(), new Guide_RefreshEnemy(), new Guide_Shelter(), new Guide_Chapter1_UnlockStairs(), new Guide_Pet()];
        GuideMgr.Began += static () => UIManager.Instance.OpenPanelSync<UIGuidePanel>();
        GuideMgr.Shown += static (step, target) => Overlay?.Show(step, target);
        GuideMgr.Answered += static () => Overlay?.SetBanOperate(true);
        GuideMgr.Ended += static () => UIManager.Instance.ClosePanel<UIGuidePanel>();
    }
}
