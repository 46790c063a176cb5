/*
 * Collects the widgets that a page describes in its SetupScreen. Prepare empties the list and
 * hands this object to the page, which calls the adding methods; each goes through Assign, which
 * notes the open foldout and appends the widget. The order of the calls is thus the order on the
 * screen. The methods return the widget, so a page can keep it and change it later.
 */
using Engine.Drawing;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Plimsa.Debugger;

/// <summary>What a developers' page holds, from top to bottom.</summary>
public sealed class Screen(CustomDebugger page)
{
    static readonly LazyRef<LogCategory> Logger = new LogContext("Plimsa").GetOrCreateCategory("Debugger");

    readonly List<Widget> _widgets = [];
    Foldout? _currentFoldout;
    bool isBuilt;

    /// <summary>
    /// Asked once, at construction; building the page anew doesn't change it.
    /// </summary>
    public string Title { get; } = page.GetTitle();
    public IReadOnlyList<Widget> Widgets => _widgets;

    /// <summary>To be called before each showing. A page that fails shows what it had until then.</summary>
    public void Prepare()
    {
        if (isBuilt && !page.ReSetupScreenOnShown) return;
        // Set before the setup runs, so a page that has thrown isn't tried again at the next
        // showing unless it wants to be rebuilt each time.
        isBuilt = true;
        _widgets.Clear();
        // A foldout left open by the last build would otherwise claim the first widgets of the new
        // one.
        _currentFoldout = null;
        try { page.SetupScreen(this); }
        catch (Exception exception) { Logger.Reference.Exception(exception); }
    }

    public Heading Label(string text) => Assign(new Heading(text));
    /// <summary>
    /// The fixed text is wrapped in a function, because a ValueRow asks for its value each time.
    /// </summary>
    public ValueRow Label(string label, string value) => Assign(new ValueRow(label, () => value, false));
    public ValueRow Label(string label, Func<string> getValue) => Assign(new ValueRow(label, getValue, false));
    public ValueRow Label(string label, Func<string> getValue, Func<Sprite?> getPicture) => Assign(new ValueRow(label, getValue, false) { GetPicture = getPicture });
    public ValueRow CopyToClipboard(string label, Func<string> getValue) => Assign(new ValueRow(label, getValue, true));
    public PressButton Button(string label, Action onClick) => Assign(new PressButton(label, onClick));
    public TextInput InputField(string label, string text, Action<string> callback) => Assign(new TextInput(label, text, callback));
    public Switch Toggle(string label, bool value, Action<bool> onChanged) => Assign(new Switch(label, value, onChanged));

    /// <summary>What is added from now on folds with it.</summary>
    public Foldout OpenFoldout(string title, bool startOpen)
    {
        // Closed first, so that Assign gives the new foldout no section: foldouts follow each
        // other and never nest.
        _currentFoldout = null;
        return _currentFoldout = Assign(new Foldout(title, startOpen));
    }

    public void CloseFoldout() => _currentFoldout = null;

    T Assign<T>(T widget) where T : Widget
    {
        widget.Section = _currentFoldout;
        _widgets.Add(widget);
        return widget;
    }
}
