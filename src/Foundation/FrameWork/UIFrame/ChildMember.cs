using System.Collections.Concurrent;
using System.Reflection;

namespace FrameWork;

/// <summary>A marked member of a view's class, and how it is filled.</summary>
public sealed class ChildMember
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, ChildMember[]> known = new();

    readonly Action<object, object?> set;
    readonly bool isArray;

    ChildMember(string[] keys, Type type, NullabilityInfo nullability, Action<object, object?> set)
    {
        Keys = keys;
        isArray = type.IsArray;
        Type = type = type.GetElementType() ?? type;
        Component = type.IsAssignableTo(typeof(IListLogic)) ? type.GetConstructors()[0].GetParameters()[0].ParameterType : type;
        IsOptional = nullability.WriteState == NullabilityState.Nullable;
        this.set = set;
    }

    /// <summary>One, or those of an array's parts.</summary>
    public string[] Keys { get; }

    /// <summary>The member's type, or that of an array's parts.</summary>
    public Type Type { get; }

    /// <summary>What must stand on the part, if it isn't the part itself: for a list's logic, the list.</summary>
    public Type Component { get; }

    /// <summary>The view on a list's cells, where all of them have the same.</summary>
    public Type? Cell => Component != Type && Type.IsGenericType ? Type.GenericTypeArguments[0] : null;

    /// <summary>Whether a template may do without the part.</summary>
    public bool IsOptional { get; }

    /// <summary>The marked members of a view's class, its base classes' first, in the order in which they are written.</summary>
    public static ChildMember[] Of(Type view) => known.GetOrAdd(view, static type => [.. type.BaseType is { } above ? Of(above) : [], .. Read(type)]);

    /// <param name="parts">What was found for each key. Where nothing was, the member stays as it is.</param>
    public void Set(UIBase view, object?[] parts)
    {
        if (isArray)
        {
            Array array = Array.CreateInstance(Type, parts.Length);
            parts.CopyTo(array, 0);
            set(view, array);
        }
        else if (parts[0] is { } part) set(view, part);
    }

    static IEnumerable<ChildMember> Read(Type type)
    {
        NullabilityInfoContext context = new();
        foreach (MemberInfo member in type.GetMembers(Own).OrderBy(static member => member.MetadataToken))
        {
            if (member.GetCustomAttribute<ChildAttribute>() is not { } mark) continue;
            string[] keys = mark.Keys.Length == 0 ? [member.Name] : mark.Keys;
            if (member is FieldInfo field) yield return new(keys, field.FieldType, context.Create(field), field.SetValue);
            else if (member is PropertyInfo property) yield return new(keys, property.PropertyType, context.Create(property), property.SetValue);
        }
    }
}
