/*
 * Turns the XML text of a template or scene into trees of sleeping objects. ReadTemplate and
 * ReadScene each make a reader for one text, parse it, walk the elements and call Link last, since
 * references may name parts further down. ReadObject makes an object or copies a used template,
 * and Fill gives it attributes, children, Set changes and components, calling ReadObject again for
 * nested objects. A null from a helper tells the caller to leave that value or object out.
 */
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Engine.Assets;
using Engine.UI;

namespace Engine.Templates;

/// <summary>
/// Reads templates and scenes. A problem is reported with its line, and reading goes on, so that one run finds them all.
/// </summary>
public sealed partial class TemplateReader
{
    readonly string file;
    readonly ITemplateSource source;

    TemplateReader(string file, ITemplateSource source)
    {
        this.file = file;
        this.source = source;
    }

    public static Template ReadTemplate(string text, string file, ITemplateSource source)
    {
        TemplateReader reader = new(file, source);
        // This empty root is what comes back when the text can't be parsed, and what gets filled
        // when the used template isn't found, so callers get a template either way.
        SceneObject root = SceneObject.Loose(Path.GetFileNameWithoutExtension(file));
        if (reader.Parse(text) is { } element)
        {
            // A template may be another one with changes.
            if (element.Name == "Use") root = reader.CopyUsed(element) ?? root;
            else if (element.Name != "Object") reader.Report(element, $"expected the element Object at the top, found {element.Name}");
            // A copy of another template brings that one's name along. Fill runs later, so a name
            // attribute still wins.
            root.Name = Path.GetFileNameWithoutExtension(file);
            // References must be there before Fill, because ReadObject enters each key as it meets
            // it. A copied root keeps its own, with the keys of the used template.
            Scope scope = new(null, root, reader.AddReferences(root));
            reader.Fill(root, element, scope);
            reader.Link();
        }
        return new(root) { Name = root.Name };
    }

    public static SceneAsset ReadScene(string text, string file, ITemplateSource source)
    {
        TemplateReader reader = new(file, source);
        List<SceneObject> roots = [];
        if (reader.Parse(text) is { } element)
        {
            if (element.Name != "Scene") reader.Report(element, $"expected the element Scene at the top, found {element.Name}");
            Scope scope = new(null, null, null);
            foreach (XElement child in element.Elements())
                if (reader.ReadObject(child, null, scope) is { } root) roots.Add(root);
            reader.Link();
        }
        return new(roots);
    }

    XElement? Parse(string text)
    {
        // SetLineInfo keeps the line numbers that Report reads; without it they would be 0. Broken
        // XML gives one problem and no tree.
        try { return XDocument.Parse(text, LoadOptions.SetLineInfo).Root; }
        catch (XmlException exception)
        {
            source.Report(new(file, exception.LineNumber, exception.Message));
            return null;
        }
    }

    SceneObject? ReadObject(XElement element, SceneObject? parent, Scope scope)
    {
        SceneObject? thing = element.Name == "Object" ? SceneObject.Loose("Object") : CopyUsed(element);
        if (thing == null) return null;
        if (parent != null)
        {
            thing.AttachLoose(parent);
            thing.Rect?.Fit();
        }
        // The key goes into the surrounding scope, even if Fill opens an inner one for this
        // object. It also names the object until a name attribute replaces it in Fill.
        if (element.Attribute("key")?.Value is { } key)
        {
            thing.Name = key;
            if (!scope.Keys.TryAdd(key, thing)) Report(element, $"the key '{key}' stands here twice");
            scope.References?.Enter(key, thing);
        }
        Fill(thing, element, scope);
        return thing;
    }

    /// <summary>The other template that an element names.</summary>
    SceneObject? CopyUsed(XElement element)
    {
        if (element.Name != "Use") return Reported(element, $"expected Object or Use, found {element.Name}");
        if (element.Attribute("template")?.Value is not { } path) return Reported(element, "Use needs the attribute 'template'");
        return source.FindTemplate(AssetExtensionAttribute.FullPath(path, typeof(Template))) is { } template
            ? Copier.CopyLoose(template.Root)
            : Reported(element, $"there is no template {path}");
    }

    /// <summary>
    /// ReadSet takes these names as the object's own, so a Set attribute spelled like one of them
    /// never reaches a component field. The set minds case.
    /// </summary>
    static readonly HashSet<string> ObjectAttributes = ["key", "name", "template", "active", "rect", "pivot", "position", "scale", "angle", "layer", "tag"];

    void Fill(SceneObject thing, XElement element, Scope scope)
    {
        foreach (XAttribute attribute in element.Attributes())
            if (!ObjectAttributes.Contains(attribute.Name.LocalName))
                Report(element, $"an object has no attribute '{attribute.Name}'; it has {string.Join(", ", ObjectAttributes)}");
        SetAttributes(thing, element);
        // An object with a References element of its own opens an inner scope: keys below it are
        // entered there, #root means this object, and lookups that fail go outwards. Where
        // References exist already, as on a template's root, the scope stays.
        if (element.Element(TemplateClasses.References.Name) != null && thing.Get<References>() == null) scope = new(scope, thing, AddReferences(thing));
        foreach (XElement child in element.Elements())
        {
            if (child.Name.LocalName is "Object" or "Use") ReadObject(child, thing, scope);
            else if (child.Name.LocalName == "Set") ReadSet(thing, child, scope);
            else ReadComponent(thing, child, scope);
        }
    }

    void SetAttributes(SceneObject thing, XElement element)
    {
        if (element.Attribute("name")?.Value is { } name) thing.Name = name;
        if (element.Attribute("tag")?.Value is { } tag) thing.Tag = tag;
        if (element.Attribute("layer")?.Value is { } layer)
        {
            thing.Layer = Layers.Number(layer);
            if (thing.Layer < 0) Report(element, $"there is no layer '{layer}'");
        }
        if (Value<bool>(element, "active") is { } active) thing.SetActive(active);
        if (element.Attribute("rect")?.Value is { } text)
        {
            UIRect rect = thing.Rect ?? (UIRect)thing.AddAsleep(ComponentKind.Of(typeof(UIRect)));
            // RectText works the pivot into the margins, so it has to be set first: 'wide-top -40
            // 80 10 30' gives X = 10 - 0.5 * 40 = -10 with a pivot X of 0.5, but 10 with a pivot X
            // of 0.
            if (Value<Vector2>(element, "pivot") is { } pivot) rect.Pivot = pivot;
            if (!RectText.TryApply(text, rect)) Report(element, $"rect=\"{text}\": expected {RectText.Expected}");
        }
        if (Value<Vector2>(element, "position") is { } position) thing.LocalPosition = position;
        if (Value<Vector2>(element, "scale") is { } scale) thing.LocalScale = scale;
        if (Value<float>(element, "angle") is { } angle) thing.LocalAngle = angle;
    }

    /// <summary>Changes a part of a nested template: the object's own values, or a field of whichever component has it.</summary>
    void ReadSet(SceneObject thing, XElement element, Scope scope)
    {
        string key = element.Attribute("key")?.Value ?? "";
        // An empty key means the object itself. Unlike a # link, a key is looked up at once, so
        // the part must be entered by now.
        SceneObject? part = key == "" ? thing : thing.Get<References>() is { } references ? references.Entries.Find(entry => entry.Key == key)?.Object : null;
        if (part == null)
        {
            Report(element, $"the template has no part '{key}'");
            return;
        }
        // Fields that several components have belong to the one that has all others, too.
        string[] fields = [.. element.Attributes().Select(one => one.Name.LocalName).Where(one => !ObjectAttributes.Contains(one))];
        // If Size and Text are set, a component with both gets both, even if an earlier one has
        // Size. When none has them all, each field goes to the first component that has it.
        Component? whole = part.Components.FirstOrDefault(component => Array.TrueForAll(fields, field => TemplateMember.Find(component.GetType(), field) != null));
        foreach (XAttribute attribute in element.Attributes())
        {
            if (ObjectAttributes.Contains(attribute.Name.LocalName)) continue;
            Component? owner = whole ?? part.Components.FirstOrDefault(component => TemplateMember.Find(component.GetType(), attribute.Name.LocalName) != null);
            if (owner == null) Report(element, $"no component of '{key}' has a field '{attribute.Name}'");
            else SetMember(owner, TemplateMember.Find(owner.GetType(), attribute.Name.LocalName)!, attribute.Value, element, scope);
        }
        SetAttributes(part, element);
        foreach (XElement child in element.Elements())
        {
            // A component class goes before a field of the same name.
            string name = child.Name.LocalName;
            if (name is "Object" or "Use") ReadObject(child, part, scope);
            else if (TemplateClasses.Find(name) == null
                && part.Components.FirstOrDefault(component => TemplateMember.Find(component.GetType(), name) != null) is { } owner)
                ReadStructured(owner, TemplateMember.Find(owner.GetType(), name)!, child, scope);
            else ReadComponent(part, child, scope);
        }
    }

    void ReadComponent(SceneObject thing, XElement element, Scope scope)
    {
        string name = element.Name.LocalName;
        if (TemplateClasses.Find(name) is not { } type)
        {
            Report(element, $"there is no component '{name}'{Suggestion(name, TemplateClasses.Names)}");
            return;
        }
        // ReadTemplate or Fill may have added References already; a second one would split the
        // keys, so the element fills the first.
        Component component = thing.Components.FirstOrDefault(one => one.GetType() == type) is { } own && typeof(References).IsAssignableFrom(type)
            ? own
            : thing.AddAsleep(ComponentKind.Of(type));
        if (Value<bool>(element, "enabled") is { } enabled) component.Enabled = enabled;
        FillRecord(component, element, scope, "enabled");
        // Link has yet to run, so Problem sees fields with # references still without their new
        // targets.
        if (component is IChecked { Problem: { } problem }) Report(element, problem);
    }

    References AddReferences(SceneObject thing) => thing.Get<References>() ?? (References)thing.AddAsleep(ComponentKind.Of(TemplateClasses.References));

    /// <summary>
    /// Null stands for a missing attribute and for a reported bad one, and callers then leave the
    /// value alone; angle="0" is a value and is set.
    /// </summary>
    T? Value<T>(XElement element, string attribute) where T : struct
    {
        if (element.Attribute(attribute)?.Value is not { } text) return null;
        if (ValueText.TryParse(text, typeof(T), out object? value, out string expected)) return (T)value!;
        Report(element, $"{attribute}=\"{text}\": expected {expected}");
        return null;
    }

    static string Suggestion(string name, IEnumerable<string> known)
    {
        return known.FirstOrDefault(IsNear) is { } near ? $"; did you mean {near}?" : "";

        // Either name may be the start of the other: 'Butto' and 'Buttons' both lead to 'Button',
        // a slip in the middle to nothing.
        bool IsNear(string one) => one.StartsWith(name, StringComparison.OrdinalIgnoreCase) || name.StartsWith(one, StringComparison.OrdinalIgnoreCase);
    }

    SceneObject? Reported(XElement element, string message) => Reported<SceneObject>(element, message);

    T? Reported<T>(XElement element, string message) where T : class
    {
        Report(element, message);
        return null;
    }

    /// <summary>
    /// The line is that of the element, even when the problem lies in one of its attributes.
    /// </summary>
    void Report(XElement element, string message) => source.Report(new(file, ((IXmlLineInfo)element).LineNumber, message));
}
