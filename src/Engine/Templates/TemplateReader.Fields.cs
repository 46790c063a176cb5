/*
 * Fills the fields of components and records from XML attributes and child elements. FillRecord
 * matches names to members and hands text to SetMember and elements to ReadStructured or
 * ReadItems, which come back to FillRecord for records inside records. Text becomes a value
 * through Read at once, except for references and calls, which are queued in links and set by Link
 * after the tree is read. A value that can't be read is reported and leaves its member or list
 * place as it was.
 */
using System.Collections;
using System.Numerics;
using System.Xml.Linq;
using Engine.Assets;

namespace Engine.Templates;

// The fields of components and of the records in them.
public sealed partial class TemplateReader
{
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
            // With list content, a child named like the content member is taken as an item, not as
            // the member itself.
            if (TemplateMember.Find(type, child.Name.LocalName) is { IsContent: false } member) ReadStructured(record, member, child, scope);
            else if (content != null) items.Add(child);
            else Report(child, $"{type.Name} has no field '{child.Name}'{Suggestion(child.Name.LocalName, TemplateMember.Of(type).Select(one => one.Name))}");
        }
        // A content list is replaced only when there are item elements; without them the record
        // keeps the list it has.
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
            // A record that is already there keeps the fields that the element doesn't name. Get
            // boxes a struct, so the filled copy has to be written back with Set.
            object record = member.Get(owner) ?? Activator.CreateInstance(member.Type)!;
            FillRecord(record, element, scope);
            member.Set(owner, record);
        }
        else SetMember(owner, member, element.Value, element, scope);
    }

    void ReadItems(object owner, TemplateMember member, List<XElement> elements, Scope scope)
    {
        Type itemType = TemplateMember.ItemType(member.Type)!;
        // The list has its full length from the start, so an item that can't be read leaves a
        // default value and the later ones keep their index, which links rely on.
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
            // For numbers, "1, 2 3" gives three parts: the empty one between comma and space is
            // dropped.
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
        // Both callers queue scene objects and components as links first, so an engine object here
        // is an asset.
        if (typeof(EngineObject).IsAssignableFrom(type))
        {
            string path = AssetExtensionAttribute.FullPath(text, type);
            return source.FindAsset(path, type) ?? Reported<object>(element, $"{field}: there is no {type.Name} {path}");
        }
        return ValueText.TryParse(text, type, out object? value, out string expected)
            ? value
            : Reported<object>(element, $"{field}=\"{text}\": expected {expected}");
    }

    static IList NewList(Type type, Type itemType, int count)
    {
        Array items = Array.CreateInstance(itemType, count);
        // The array is typed Array, not object[], so it reaches Activator as one argument and the
        // list's constructor copies its default items. A list made with a mere capacity would have
        // no places to assign.
        return type.IsArray ? items : (IList)Activator.CreateInstance(type, items)!;
    }
}
