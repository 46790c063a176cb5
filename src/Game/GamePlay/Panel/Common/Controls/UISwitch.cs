namespace GamePlay.Panel;

/// <summary>A row of tabs, one of which is chosen.</summary>
public sealed class UISwitch : Component
{
    readonly List<UISwitchItem> items = [];

    /// <summary>Gets the id of the tab, and whether the game has chosen it by itself.</summary>
    public Action<int, bool>? OnItemSelect { get; set; }

    /// <summary>Asked at a touch, with the tab's id. Accepts all again whenever the tabs are switched on.</summary>
    public Func<int, bool> OnCanSelect { get; set; } = AcceptAll;

    /// <summary>Adds a tab that was made at run time.</summary>
    public void AddItem(UISwitchItem item) => items.Add(item);

    public void Reg(UISwitchItem item)
    {
        if (!items.Contains(item)) items.Add(item);
    }

    public void OnClick(UISwitchItem item)
    {
        if (!OnCanSelect(item.id)) return;
        // Whoever is told may change the tabs.
        foreach (UISwitchItem other in items.ToArray())
        {
            other.select?.SetActive(other == item);
            if (other == item) OnItemSelect?.Invoke(item.id, false);
        }
    }

    public void OnSelect(int id, bool isDefault)
    {
        foreach (UISwitchItem item in items) item.select?.SetActive(item.id == id);
        foreach (UISwitchItem item in items.FindAll(item => item.id == id)) OnItemSelect?.Invoke(item.id, isDefault);
    }

    protected override void OnEnabled() => OnCanSelect = AcceptAll;

    protected override void OnDestroyed() => items.Clear();

    static bool AcceptAll(int id) => true;
}
