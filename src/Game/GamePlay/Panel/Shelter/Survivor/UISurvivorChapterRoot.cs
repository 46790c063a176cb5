/*
 * Lists the chapters, steps through them with arrows, and offers a jump to one with a red mark.
 * Init fills the list once the panel is known, and RefreshAll redraws cells and buttons from the
 * panel's current chapter. Arrows and jump share GoTo, which lets the panel select the chapter and
 * then slides the list there.
 */
using System.Globalization;
using Engine.Animation;
using Engine.Tweens;
using Engine.UI;
using Engine.UI.Lists;

namespace GamePlay.Panel;

/// <summary>The chapters of the album, with a way to the first in which a reward waits.</summary>
public sealed class UISurvivorChapterRoot : UIItemBase
{
    const float GlideTime = 0.3f;

    [Child] UILoopScrollLogic<UISurvivorChapterItem> goChapterScroll = null!;
    [Child] MButton btnChapterLeft = null!, btnChapterRight = null!, btnJump = null!;
    [Child] Text txtJump = null!;
    Animator animJump = null!;
    UISurvivorPanel panel = null!;

    public override void Awake()
    {
        BindClick(btnChapterLeft, () => GoTo(panel.CurChapterId - 1));
        BindClick(btnChapterRight, () => GoTo(panel.CurChapterId + 1));
        BindClick(btnJump, OnClickJump);
        animJump = btnJump.Owner.Get<Animator>()!;
    }

    /// <summary>The chapter after the last one reached is listed too, locked.</summary>
    public void Init(UISurvivorPanel panel)
    {
        this.panel = panel;
        goChapterScroll.SetLoadCellFunc((item, index) => item.SetChapterId(panel, index + 1));
        // Having reached chapter 3 lists 4, as far as CHAPTER_MAX allows.
        goChapterScroll.Comp.TotalCount = Math.Min(ChapterManager.Instance.ChapterId + 1, Constants.CHAPTER_MAX);
        goChapterScroll.Comp.Refill(panel.CurChapterId - 1);
    }

    public void RefreshAll()
    {
        goChapterScroll.Refresh();
        btnChapterLeft.Owner.SetActive(panel.CurChapterId > 1);
        // The arrow goes away at the last chapter reached, so it doesn't lead to the locked one.
        btnChapterRight.Owner.SetActive(panel.CurChapterId < ChapterManager.Instance.ChapterId);
        int? goal = GetJumpChapterId();
        btnJump.Owner.SetActive(goal != null);
        if (goal is not { } chapter) return;
        Utils.SetLang(txtJump, "UIStageChest1", chapter.ToString(CultureInfo.InvariantCulture));
        animJump.Play("b3");
    }

    /// <summary>The newest chapter is never one to jump to.</summary>
    int? GetJumpChapterId()
    {
        // Counts upward, so the lowest marked chapter wins; the one already on view is passed
        // over.
        for (int chapter = 1; chapter < ChapterManager.Instance.ChapterId; chapter++)
            if (chapter != panel.CurChapterId && SurvivorManager.Instance.IsChapterRed(chapter)) return chapter;
        return null;
    }

    void OnClickJump()
    {
        if (GetJumpChapterId() is { } chapter) GoTo(chapter);
    }

    /// <summary>The chapter comes to stand second in the row.</summary>
    void GoTo(int chapterId)
    {
        panel.OnChapterSelect(chapterId);
        LoopList list = goChapterScroll.Comp;
        float from = list.HorizontalPosition;
        // Chapter 5 has index 4, so moving to index 3 puts chapter 4 first and 5 second. The list
        // jumps there only to yield the end position; the glide then runs from the place noted
        // before.
        list.MoveTo(chapterId - 2);
        // Ends a glide still under way, which would pull the list against the new one.
        Tween.Kill(list);
        Tween.Value(list, from, list.HorizontalPosition, GlideTime, place => list.HorizontalPosition = place);
    }
}
