using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using Engine.Physics;
using Engine.Templates;

namespace Engine;

/// <summary>Start hooks of a scene run in rising order; classes without the attribute have 0.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StartOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>What the engine knows of a component class: which hooks it overrides and how to make one.</summary>
sealed class ComponentKind
{
    static readonly ConcurrentDictionary<Type, ComponentKind> Kinds = new();

    readonly Lazy<Func<Component>> create;
    readonly Lazy<Action<Component, Component>> copyValues;

    ComponentKind(Type type)
    {
        Type = type;
        HasPhysicsStep = Overrides(Hook.PhysicsStep);
        HasFrame = Overrides(Hook.Frame);
        HasAnimate = Overrides(Hook.Animate);
        HasLateFrame = Overrides(Hook.LateFrame);
        HearsTriggers = Array.Exists(type.GetInterfaces(),
            hook => hook == typeof(ITriggerEnter) || hook == typeof(ITriggerStay) || hook == typeof(ITriggerExit));
        StartOrder = type.GetCustomAttribute<StartOrderAttribute>(true)?.Order ?? 0;
        create = new(() => Expression.Lambda<Func<Component>>(Expression.New(type)).Compile());
        copyValues = new(() => CopyPlan.Make(type));
    }

    public Type Type { get; }
    public bool HasPhysicsStep { get; }
    public bool HasFrame { get; }
    public bool HasAnimate { get; }
    public bool HasLateFrame { get; }
    public bool HearsTriggers { get; }
    public int StartOrder { get; }

    public static ComponentKind Of(Type type) => Kinds.GetOrAdd(type, static made => new ComponentKind(made));

    public Component Create() => create.Value();

    /// <summary>Copies the values that a template can set.</summary>
    public void CopyValues(Component from, Component to) => copyValues.Value(from, to);

    bool Overrides(Hook hook) =>
        Type.GetMethod("On" + hook, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
}
