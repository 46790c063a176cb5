using Engine.UI;
using Quelto.Plimsa.Debugger;
using Page = Quelto.Plimsa.Debugger.Screen;

namespace GamePlay.Panel;

/// <summary>The developers' pages of the SDK and of all who have added theirs.</summary>
public sealed class UISdkDebug : UIPublisherPanel
{
    const float RefreshSeconds = 0.5f;

    readonly List<Page> pages = [.. DebugCustomUtility.Pages.Select(static page => new Page(page))];
    [Child] UIItemGroupLogic<UISdkDebugRow> goPage = null!;
    [Child] Text txtTitle = null!;
    [Child] MButton btnClose = null!, btnBack = null!;
    float untilRefresh;

    public override string PrefabPath => "Sdk/UISdkDebug";

    /// <summary>Below the panels that the pages open.</summary>
    public override int SortingOrder => 19990;

    public override void Awake()
    {
        BindClick(btnBack, ShowMenu);
        BindClick(btnClose, CloseSelfPanel);
    }

    public override void OnOpen(object[] args)
    {
        base.OnOpen(args);
        ShowMenu();
    }

    /// <summary>What a button has begun may take its time.</summary>
    public override void Update(float elapseSeconds)
    {
        untilRefresh -= elapseSeconds;
        if (untilRefresh > 0) return;
        untilRefresh = RefreshSeconds;
        Refresh();
    }

    public void ShowPage(Page page)
    {
        page.Prepare();
        Show(page.Title, page.Widgets);
    }

    void ShowMenu() => Show("SDK", [.. pages.Select(page => new PressButton(page.Title, () => ShowPage(page)))]);

    void Show(string title, IReadOnlyList<Widget> widgets)
    {
        txtTitle.Content = title;
        btnBack.Owner.SetActive(title != "SDK");
        goPage.ClearAllItem();
        foreach (Widget widget in widgets) goPage.AddItem().Show(widget, Refresh);
        Refresh();
    }

    void Refresh()
    {
        foreach (UISdkDebugRow row in goPage.GetAllItem()) row.Refresh();
    }
}
