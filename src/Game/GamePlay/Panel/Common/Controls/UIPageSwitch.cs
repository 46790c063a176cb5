/*
 * Keeps one current page index and mirrors it in the dots' colours and the arrows' visibility.
 * Init sets the page count, rebuilds the dots and selects the default page without notifying.
 * Arrow clicks go through SwitchPage to SelectPage, which tells OnPageChanged. Call Init first:
 * while the page count is 0, SelectPage does nothing.
 */
using Engine.Templates;
using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>Leafs through a few pages: an arrow to each side, and a dot for every page.</summary>
public sealed class UIPageSwitch : Component
{
    public Button? btnLeft;
    public Button? btnRight;
    public SceneObject? dotRoot;

    /// <summary>Never shown itself.</summary>
    public Image? dotTemplate;

    /// <summary>The first page follows the last one.</summary>
    public bool isLoop;
    public float dotSpace = 60;
    public Color dotOnColor = new(1, 1, 1);
    public Color dotOffColor = new(1, 1, 1, 0.35f);

    readonly List<Image> dots = [];

    public Action<int>? OnPageChanged { get; set; }

    /// <summary>-1 before any page is chosen.</summary>
    public int CurrentIndex { get; private set; } = -1;
    public int PageCount { get; private set; }

    public void Init(int pageCount, int defaultIndex)
    {
        // Without this reset SelectPage would return early when the default equals the old page,
        // and the new dots would stay uncoloured.
        CurrentIndex = -1;
        PageCount = Math.Max(pageCount, 0);
        RefreshDots();
        if (PageCount > 0) SelectPage(defaultIndex, false);
        else RefreshArrows();
    }

    public void SelectPage(int index, bool notify)
    {
        if (PageCount == 0) return;
        // The second modulo lifts negative results: with 3 pages, -1 becomes (-1 + 3) % 3 = 2 in a
        // loop, while clamping gives 0.
        int page = isLoop ? (index % PageCount + PageCount) % PageCount : Math.Clamp(index, 0, PageCount - 1);
        if (page == CurrentIndex) return;
        CurrentIndex = page;
        for (int i = 0; i < dots.Count; i++) dots[i].Color = i == page ? dotOnColor : dotOffColor;
        RefreshArrows();
        if (notify) OnPageChanged?.Invoke(page);
    }

    public void SwitchPage(int offset) => SelectPage(CurrentIndex + offset, true);

    protected override void OnCreated()
    {
        dotTemplate?.Owner.SetActive(false);
        if (btnLeft != null) btnLeft.Clicked += () => SwitchPage(-1);
        if (btnRight != null) btnRight.Clicked += () => SwitchPage(1);
    }

    void RefreshDots()
    {
        if (dotTemplate == null || dotRoot == null) return;
        foreach (Image dot in dots) dot.Owner.Destroy();
        dots.Clear();
        for (int i = 0; i < PageCount; i++)
        {
            SceneObject dot = Copier.Copy(dotTemplate.Owner, dotRoot);
            dot.SetActive(true);
            // Centres the row round 0: at a spacing of 60, three dots stand at -60, 0 and 60, two
            // at -30 and 30.
            dot.Rect!.AnchoredPosition = new(dotSpace * (i - (PageCount - 1) / 2f), 0);
            dots.Add(dot.Get<Image>()!);
        }
    }

    void RefreshArrows()
    {
        btnLeft?.Owner.SetActive(PageCount > 1 && (isLoop || CurrentIndex > 0));
        btnRight?.Owner.SetActive(PageCount > 1 && (isLoop || CurrentIndex < PageCount - 1));
    }
}
