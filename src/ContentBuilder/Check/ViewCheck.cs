using System.Xml;
using System.Xml.Linq;
using Engine;
using Engine.Templates;
using Engine.UI.Controls;
using FrameWork;
using GamePlay.Panel;

namespace ContentBuilder.Check;

/// <summary>Every part that a screen or widget marks as its own must stand in its template, with the component that it wants.</summary>
public sealed class ViewCheck(string path, string text, Problems problems)
{
    static readonly Type[] Views = [.. typeof(UIMain).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(UIBase)) && type is { IsAbstract: false, ContainsGenericParameters: false })];

    /// <summary>The views by what shows them: a screen names its template, and a widget's template or object is called like the widget.</summary>
    static readonly ILookup<string, Type> ByTemplate = Views.ToLookup(static view => view.IsSubclassOf(typeof(UIPanelBase))
        ? UIManager.TemplateOf((UIPanelBase)Activator.CreateInstance(view)!)
        : view.Name);

    readonly HashSet<(Type View, SceneObject Root)> done = [];
    XElement? source;

    /// <summary>Checks a template against the views that show it.</summary>
    public void Run(Template template)
    {
        CheckKeys<EnterKey>(template.Root);
        CheckKeys<EscapeKey>(template.Root);
        foreach (Type view in ByTemplate[path]) Check(view, template.Root, "");
        CheckNamed(template.Root);
    }

    void CheckNamed(SceneObject thing)
    {
        foreach (Type view in ByTemplate[thing.Name]) Check(view, thing, thing.Name);
        foreach (SceneObject child in thing.Children) CheckNamed(child);
    }

    /// <summary>A key presses the button that stands beside its mark.</summary>
    void CheckKeys<T>(SceneObject root) where T : Component
    {
        List<T> marks = [];
        root.GetAllBelow(marks, alsoInactive: true);
        foreach (T mark in marks.Where(static mark => mark.Get<Button>() == null)) Report(mark.Name, $"{typeof(T).Name} needs a button beside it");
    }

    void Check(Type view, SceneObject root, string rootKey)
    {
        ChildMember[] children = ChildMember.Of(view);
        if (children.Length == 0 || !done.Add((view, root))) return;
        if (root.Get<References>() is not { } parts)
        {
            Report(rootKey, $"{view.Name} needs a ReferenceCollector here");
            return;
        }
        foreach (ChildMember child in children)
            foreach (string key in child.Keys)
                Check(view, child, key, parts.Entries.Find(entry => entry.Key == key)?.Value, rootKey);
    }

    void Check(Type view, ChildMember child, string key, EngineObject? part, string rootKey)
    {
        if (part == null)
        {
            if (!child.IsOptional) Report(rootKey, $"{view.Name} finds no part '{key}'");
        }
        else if (child.Type.IsSubclassOf(typeof(UIItemBase)) && part is SceneObject inner) Check(child.Type, inner, key);
        else if (!child.Component.IsInstanceOfType(part) && (part as SceneObject)?.Components.Any(child.Component.IsInstanceOfType) != true)
            Report(key, $"{view.Name} wants a {child.Component.Name} on the part '{key}'");
        else if (child.Cell is { } cell && PatternOf((SceneObject)part) is { } pattern) Check(cell, pattern, key);
    }

    static SceneObject? PatternOf(SceneObject list) => list.Get<UIItemGroup>() is { } group ? group.Pattern : list.Children.FirstOrDefault();

    void Report(string key, string message)
    {
        try { source ??= XDocument.Parse(text, LoadOptions.SetLineInfo).Root!; }
        // Of a broken file the game makes an empty template, and says where it is broken.
        catch (XmlException) { return; }
        XElement place = source.DescendantsAndSelf()
            .FirstOrDefault(element => element.Attribute("key")?.Value == key || element.Attribute("name")?.Value == key) ?? source;
        problems.Add(path, ((IXmlLineInfo)place).LineNumber, message);
    }
}
