/*
 * Resolves texts such as #key and #door.Open into objects, components and calls. While the tree is
 * read, SetMember and SetItem only queue these texts with the scope they were written in. Link
 * works through the queue after the last element, when keys that stand further down are known too.
 * Scope looks a key up in its own level first and then outwards.
 */
using System.Collections;
using System.Reflection;
using System.Xml.Linq;

namespace Engine.Templates;

// Fields that name other parts of the tree, or a method there.
public sealed partial class TemplateReader
{
    /// <summary>
    /// Index is -1 for the member itself, otherwise the place in its list.
    /// </summary>
    readonly List<(object Owner, TemplateMember Member, int Index, string Text, XElement Element, Scope Scope)> links = [];

    /// <summary>References can lead forward, so they are set when the whole tree stands.</summary>
    void Link()
    {
        foreach ((object owner, TemplateMember member, int index, string text, XElement element, Scope scope) in links)
        {
            Type type = index < 0 ? member.Type : TemplateMember.ItemType(member.Type)!;
            object? target = type == typeof(WiredCall) ? FindCall(text, element, scope) : FindPart(text, type, member.Name, element, scope);
            // The finder has reported it already; the old value stays.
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
        // A derived component matches too; the first in the object's order wins.
        return thing.Components.FirstOrDefault(type.IsInstanceOfType) ?? Reported<object>(element, $"{field}: the part '{text[1..]}' has no {type.Name}");
    }

    WiredCall? FindCall(string text, XElement element, Scope scope)
    {
        // For "#door.Open" the dot is at 5, so the key is "door" and the method "Open".
        int dot = text.IndexOf('.');
        if (!text.StartsWith('#') || dot < 0) return Reported<WiredCall>(element, $"'{text}': expected a call like #door.Open");
        if (scope.Find(text[1..dot]) is not { } thing) return Reported<WiredCall>(element, $"there is no part with the key '{text[1..dot]}'");
        string method = text[(dot + 1)..];
        // The empty type list admits only methods without parameters.
        Component? target = thing.Components.FirstOrDefault(component => component.GetType().GetMethod(method, BindingFlags.Instance | BindingFlags.Public, []) != null);
        return target != null
            ? new() { Target = target, Method = method }
            : Reported<WiredCall>(element, $"no component of '{text[1..dot]}' has a method {method}()");
    }

    /// <summary>The keys that a part of the tree can refer to: its own, then those further out.</summary>
    sealed class Scope(Scope? outer, SceneObject? root, References? references)
    {
        public Dictionary<string, SceneObject> Keys { get; } = [];
        public References? References => references;

        /// <summary>
        /// An object with the key 'root' comes before the scope's own root. The top scope of a
        /// scene has no root, so there #root needs such an object.
        /// </summary>
        public SceneObject? Find(string key) =>
            Keys.GetValueOrDefault(key) ?? (key == "root" && root != null ? root : outer?.Find(key));
    }
}
