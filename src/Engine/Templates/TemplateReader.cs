using System.Collections;
using System.Numerics;
using System.Reflection;
using System.Xml;
using System.Xml.Linq;
using Engine.Assets;
using Engine.UI;

namespace Engine.Templates;

/// <summary>
/// Reads templates and scenes. A problem is reported with its line, and reading goes on, so that one run finds them all.
/// </summary>
public sealed class TemplateReader
{
    readonly string file;
    readonly ITemplateSource source;
    readonly List<(object Owner, TemplateMember Member, int Index, string Text, XElement Element, Scope Scope)> links = [];

    TemplateReader(string file, ITemplateSource source)
    {
        this.file = file;
        this.source = source;
    }

    public static Template ReadTemplate(string text, string file, ITemplateSource source)
    {
        TemplateReader reader = new(file, source);
        SceneObject root = SceneObject.Loose(Path.GetFileNameWithoutExtension(file));
        if (reader.Parse(text) is { } element)
        {
            // A template may be another one with changes.
            if (element.Name == "Use") root = reader.CopyUsed(element) ?? root;
            else if (element.Name != "Object") reader.Report(element, $"expected the element Object at the top, found {element.Name}");
            root.Name = Path.GetFileNameWithoutExtension(file);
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

    static readonly HashSet<string> ObjectAttributes = ["key", "name", "template", "active", "rect", "pivot", "position", "scale", "angle", "layer", "tag"];

    void Fill(SceneObject thing, XElement element, Scope scope)
    {
        foreach (XAttribute attribute in element.Attributes())
            if (!ObjectAttributes.Contains(attribute.Name.LocalName)) Report(element, $"an object has no attribute '{attribute.Name}'; it has {string.Join(", ", ObjectAttributes)}");
        SetAttributes(thing, element);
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
        SceneObject? part = key == "" ? thing : thing.Get<References>() is { } references ? references.Entries.Find(entry => entry.Key == key)?.Object : null;
        if (part == null)
        {
            Report(element, $"the template has no part '{key}'");
            return;
        }
        // Fields that several components have belong to the one that has all others, too.
        string[] fields = [.. element.Attributes().Select(one => one.Name.LocalName).Where(one => !ObjectAttributes.Contains(one))];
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
            string name = child.Name.LocalName;
            if (name is "Object" or "Use") ReadObject(child, part, scope);
            else if (TemplateClasses.Find(name) == null && part.Components.FirstOrDefault(component => TemplateMember.Find(component.GetType(), name) != null) is { } owner)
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
        Component component = thing.Components.FirstOrDefault(one => one.GetType() == type) is { } own && typeof(References).IsAssignableFrom(type)
            ? own
            : thing.AddAsleep(ComponentKind.Of(type));
        if (Value<bool>(element, "enabled") is { } enabled) component.Enabled = enabled;
        FillRecord(component, element, scope, "enabled");
        if (component is IChecked { Problem: { } problem }) Report(element, problem);
    }

    void FillRecord(object record, XElement element, Scope scope, string ignored = "")
    {
        Type type = record.GetType();
        foreach (XAttribute attribute in element.Attributes())
        {
            string name = attribute.Name.LocalName;
            if (name == ignored) continue;
            if (TemplateMember.Find(type, name) is { } member) SetMember(record, member, attribute.Value, element, scope);
            else Report(element, $"{type.Name} has no field '{name}'{Suggestion(name, TemplateMember.Of(type).Select(one => one.Name))}");
        }
        TemplateMember? content = Array.Find(TemplateMember.Of(type), member => member.IsContent);
        List<XElement> items = [];
        foreach (XElement child in element.Elements())
        {
            if (TemplateMember.Find(type, child.Name.LocalName) is { IsContent: false } member) ReadStructured(record, member, child, scope);
            else if (content != null) items.Add(child);
            else Report(child, $"{type.Name} has no field '{child.Name}'{Suggestion(child.Name.LocalName, TemplateMember.Of(type).Select(one => one.Name))}");
        }
        if (content == null) return;
        if (content.Type == typeof(string)) content.Set(record, element.Value);
        else if (items.Count > 0) ReadItems(record, content, items, scope);
    }

    /// <summary>A record, or a list of records or values, written as an element of its own.</summary>
    void ReadStructured(object owner, TemplateMember member, XElement element, Scope scope)
    {
        if (TemplateMember.ItemType(member.Type) != null) ReadItems(owner, member, [.. element.Elements()], scope);
        else if (TemplateMember.IsRecord(member.Type))
        {
            object record = member.Get(owner) ?? Activator.CreateInstance(member.Type)!;
            FillRecord(record, element, scope);
            member.Set(owner, record);
        }
        else SetMember(owner, member, element.Value, element, scope);
    }

    void ReadItems(object owner, TemplateMember member, List<XElement> elements, Scope scope)
    {
        Type itemType = TemplateMember.ItemType(member.Type)!;
        IList items = NewList(member.Type, itemType, elements.Count);
        for (int i = 0; i < elements.Count; i++)
        {
            if (TemplateMember.IsRecord(itemType))
            {
                object record = Activator.CreateInstance(itemType)!;
                FillRecord(record, elements[i], scope);
                items[i] = record;
            }
            else SetItem(owner, member, items, i, itemType, elements[i].Value, elements[i], scope);
        }
        member.Set(owner, items);
    }

    void SetMember(object owner, TemplateMember member, string text, XElement element, Scope scope)
    {
        if (TemplateMember.ItemType(member.Type) is { } itemType)
        {
            // Points are written with spaces inside and commas between: "0 0, 4 0, 4 2".
            char[] separators = itemType == typeof(Vector2) || itemType == typeof(Vector4) ? [','] : [',', ' '];
            string[] parts = text.Split(separators, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            IList items = NewList(member.Type, itemType, parts.Length);
            for (int i = 0; i < parts.Length; i++) SetItem(owner, member, items, i, itemType, parts[i], element, scope);
            member.Set(owner, items);
        }
        else if (TemplateMember.IsReference(member.Type) || member.Type == typeof(WiredCall)) links.Add((owner, member, -1, text, element, scope));
        else if (Read(text, member.Type, member.Name, element) is { } value) member.Set(owner, value);
    }

    void SetItem(object owner, TemplateMember member, IList items, int index, Type itemType, string text, XElement element, Scope scope)
    {
        if (TemplateMember.IsReference(itemType) || itemType == typeof(WiredCall)) links.Add((owner, member, index, text, element, scope));
        else if (Read(text, itemType, member.Name, element) is { } value) items[index] = value;
    }

    object? Read(string text, Type type, string field, XElement element)
    {
        if (typeof(EngineObject).IsAssignableFrom(type))
        {
            string path = AssetExtensionAttribute.FullPath(text, type);
            return source.FindAsset(path, type) ?? Reported<object>(element, $"{field}: there is no {type.Name} {path}");
        }
        return ValueText.TryParse(text, type, out object? value, out string expected) ? value : Reported<object>(element, $"{field}=\"{text}\": expected {expected}");
    }

    /// <summary>References can lead forward, so they are set when the whole tree stands.</summary>
    void Link()
    {
        foreach ((object owner, TemplateMember member, int index, string text, XElement element, Scope scope) in links)
        {
            Type type = index < 0 ? member.Type : TemplateMember.ItemType(member.Type)!;
            object? target = type == typeof(WiredCall) ? FindCall(text, element, scope) : FindPart(text, type, member.Name, element, scope);
            if (target == null) continue;
            if (index < 0) member.Set(owner, target);
            else ((IList)member.Get(owner)!)[index] = target;
        }
    }

    object? FindPart(string text, Type type, string field, XElement element, Scope scope)
    {
        if (!text.StartsWith('#')) return Reported<object>(element, $"{field}=\"{text}\": expected a reference like #key");
        if (scope.Find(text[1..]) is not { } thing) return Reported<object>(element, $"{field}: there is no part with the key '{text[1..]}'");
        if (type == typeof(SceneObject)) return thing;
        return thing.Components.FirstOrDefault(type.IsInstanceOfType) ?? Reported<object>(element, $"{field}: the part '{text[1..]}' has no {type.Name}");
    }

    WiredCall? FindCall(string text, XElement element, Scope scope)
    {
        int dot = text.IndexOf('.');
        if (!text.StartsWith('#') || dot < 0) return Reported<WiredCall>(element, $"'{text}': expected a call like #door.Open");
        if (scope.Find(text[1..dot]) is not { } thing) return Reported<WiredCall>(element, $"there is no part with the key '{text[1..dot]}'");
        string method = text[(dot + 1)..];
        Component? target = thing.Components.FirstOrDefault(component => component.GetType().GetMethod(method, BindingFlags.Instance | BindingFlags.Public, []) != null);
        return target != null ? new() { Target = target, Method = method } : Reported<WiredCall>(element, $"no component of '{text[1..dot]}' has a method {method}()");
    }

    References AddReferences(SceneObject thing) => thing.Get<References>() ?? (References)thing.AddAsleep(ComponentKind.Of(TemplateClasses.References));

    T? Value<T>(XElement element, string attribute) where T : struct
    {
        if (element.Attribute(attribute)?.Value is not { } text) return null;
        if (ValueText.TryParse(text, typeof(T), out object? value, out string expected)) return (T)value!;
        Report(element, $"{attribute}=\"{text}\": expected {expected}");
        return null;
    }

    static IList NewList(Type type, Type itemType, int count)
    {
        Array items = Array.CreateInstance(itemType, count);
        return type.IsArray ? items : (IList)Activator.CreateInstance(type, items)!;
    }

    static string Suggestion(string name, IEnumerable<string> known) =>
        known.FirstOrDefault(one => one.StartsWith(name, StringComparison.OrdinalIgnoreCase) || name.StartsWith(one, StringComparison.OrdinalIgnoreCase)) is { } near
            ? $"; did you mean {near}?"
            : "";

    SceneObject? Reported(XElement element, string message) => Reported<SceneObject>(element, message);

    T? Reported<T>(XElement element, string message) where T : class
    {
        Report(element, message);
        return null;
    }

    void Report(XElement element, string message) => source.Report(new(file, ((IXmlLineInfo)element).LineNumber, message));

    /// <summary>The keys that a part of the tree can refer to: its own, then those further out.</summary>
    sealed class Scope(Scope? outer, SceneObject? root, References? references)
    {
        public Dictionary<string, SceneObject> Keys { get; } = [];
        public References? References => references;

        public SceneObject? Find(string key) =>
            Keys.GetValueOrDefault(key) ?? (key == "root" && root != null ? root : outer?.Find(key));
    }
}
