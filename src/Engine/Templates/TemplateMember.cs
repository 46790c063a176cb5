using System.Collections;
using System.Collections.Concurrent;
using System.Numerics;
using System.Reflection;

namespace Engine.Templates;

/// <summary>A field or property that templates can set.</summary>
public sealed class TemplateMember
{
    static readonly ConcurrentDictionary<Type, TemplateMember[]> Known = new();

    TemplateMember(MemberInfo info, Type type)
    {
        Info = info;
        Type = type;
        Name = info.GetCustomAttribute<FieldAttribute>()?.Name ?? info.Name;
        IsContent = info.IsDefined(typeof(ContentAttribute));
    }

    public MemberInfo Info { get; }
    public string Name { get; }
    public Type Type { get; }
    public bool IsContent { get; }

    /// <summary>The members of a component class or of a record inside one.</summary>
    public static TemplateMember[] Of(Type type) => Known.GetOrAdd(type, static type => [.. Collect(type)]);

    /// <summary>The member of a name; upper and lower case only matter where two differ by nothing else.</summary>
    public static TemplateMember? Find(Type type, string name)
    {
        TemplateMember[] members = Of(type);
        return Array.Find(members, member => member.Name == name)
            ?? Array.Find(members, member => member.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
    }

    public object? Get(object owner) => Info is FieldInfo field ? field.GetValue(owner) : ((PropertyInfo)Info).GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (Info is FieldInfo field) field.SetValue(owner, value);
        else ((PropertyInfo)Info).SetValue(owner, value);
    }

    /// <summary>The type of a list's or an array's items; null for anything else.</summary>
    public static Type? ItemType(Type type) =>
        type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    public static bool IsReference(Type type) => type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type);

    /// <summary>A value that text can give and that copies may share.</summary>
    public static bool IsPlain(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Vector2) || type == typeof(Vector4) || type == typeof(Color)
        || (typeof(EngineObject).IsAssignableFrom(type) && !IsReference(type)) || Nullable.GetUnderlyingType(type) is { } inner && IsPlain(inner);

    /// <summary>A small class or struct of fields: <see cref="TemplateRecordAttribute"/> marks it.</summary>
    public static bool IsRecord(Type type) => type.IsDefined(typeof(TemplateRecordAttribute));

    static IEnumerable<TemplateMember> Collect(Type type)
    {
        foreach (FieldInfo field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            if (!field.IsInitOnly && !field.IsDefined(typeof(NotInTemplateAttribute)) && IsKnown(field.FieldType)) yield return new(field, field.FieldType);
        foreach (PropertyInfo property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            if (property.IsDefined(typeof(FieldAttribute))) yield return new(property, property.PropertyType);
    }

    static bool IsKnown(Type type) =>
        IsPlain(type) || IsReference(type) || IsRecord(type) || ItemType(type) is { } item && !typeof(IList).IsAssignableFrom(item) && IsKnown(item);
}

/// <summary>Marks a small class or struct whose public fields templates can fill, alone or as items of a list.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class TemplateRecordAttribute : Attribute;
