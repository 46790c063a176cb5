using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>What is new in this version, page by page; of the newest that has pages where this one has none.</summary>
public sealed class UIVersionTips : UIPanelBase
{
    [Child] Text txt_tittle = null!, txt_tittle2 = null!, txt_content = null!, txt_content2 = null!;
    [Child] UIImageItem img_content = null!;
    [Child] UIPageSwitch pageSwitch = null!;
    List<VersionTips.Data> _tipsList = [];

    static string Installed => typeof(UIVersionTips).Assembly.GetName().Version!.ToString(3);

    public override string PrefabPath => "VersionTips/UIVersionTips";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        pageSwitch.OnPageChanged = RefreshPage;
    }

    public override void OnOpen(object[] args)
    {
        _tipsList = GetCurrentVersionTips();
        pageSwitch.Init(_tipsList.Count, 0);
        if (_tipsList.Count == 0) DLog.Log($"UIVersionTips VersionTips表无有效配置（当前版本:{Installed}）");
        RefreshPage(0);
    }

    public override void OnClose() { }

    public static List<VersionTips.Data> GetCurrentVersionTips()
    {
        ILookup<string, VersionTips.Data> versions = VersionTips.Keys.Select(static id => VersionTips.Get(id)!)
            .Where(static page => FunctionUnlockWrapper.IsFuncShow(page.Func)).ToLookup(static page => page.Version ?? "");
        string? chosen = versions.Contains(Installed) ? Installed : GetNewestVersion(versions.Select(static version => version.Key));
        return chosen == null ? [] : [.. versions[chosen].OrderBy(static page => page.Sort)];
    }

    /// <summary>Compares by number, so that 1.10 is newer than 1.9.</summary>
    static string? GetNewestVersion(IEnumerable<string> versions) => versions.Where(static text => Version.TryParse(text, out _)).MaxBy(Version.Parse);

    void RefreshPage(int index)
    {
        VersionTips.Data page = _tipsList.ElementAtOrDefault(index) ?? new();
        SetText(txt_tittle, page.Tittle);
        SetText(txt_tittle2, page.Tittle2);
        SetText(txt_content, page.Content);
        SetText(txt_content2, page.Content2);
        img_content.SetImage(page.ContentImage, true);
    }

    static void SetText(Text text, string? key) => text.Content = string.IsNullOrEmpty(key) ? "" : Utils.GetLanguage(key);
}
