using System.Collections.Concurrent;
using System.Reflection;

namespace FrameWork;

/// <summary>A marked member of a view's class, and how it is filled.</summary>
public sealed class ChildMember
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, ChildMember[]> known = new();

    readonly Action<object, object?> set;

    ChildMember(string key, Type type, NullabilityInfo nullability, Action<object, object?> set)
    {
        Key = key;
        Type = type;
        Component = type.IsAssignableTo(typeof(IListLogic)) ? type.GetConstructors()[0].GetParameters()[0].ParameterType : type;
        IsOptional = nullability.WriteState == NullabilityState.Nullable;
        this.set = set;
    }

    public string Key { get; }

    public Type Type { get; }

    /// <summary>What must stand on the part, if it isn't the part itself: for a list's logic, the list.</summary>
    public Type Component { get; }

    /// <summary>The view on a list's cells, where all of them have the same.</summary>
    public Type? Cell => Component != Type && Type.IsGenericType ? Type.GenericTypeArguments[0] : null;

    /// <summary>Whether a template may do without the part.</summary>
    public bool IsOptional { get; }

    /// <summary>Those of a view's class, its base classes' first, in the order in which they are written.</summary>
    public static ChildMember[] Of(Type view) => known.GetOrAdd(view, static type => [.. type.BaseType is { } above ? Of(above) : [], .. Read(type)]);

    public void Set(UIBase view, object? value) => set(view, value);

    static IEnumerable<ChildMember> Read(Type type)
    {
        NullabilityInfoContext context = new();
        foreach (MemberInfo member in type.GetMembers(Own).OrderBy(static member => member.MetadataToken))
        {
            if (member.GetCustomAttribute<ChildAttribute>() is not { } mark) continue;
            string key = mark.Key == "" ? member.Name : mark.Key;
            if (member is FieldInfo field) yield return new(key, field.FieldType, context.Create(field), field.SetValue);
            else if (member is PropertyInfo property) yield return new(key, property.PropertyType, context.Create(property), property.SetValue);
        }
    }
}
