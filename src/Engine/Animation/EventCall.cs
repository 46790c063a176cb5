using System.Linq.Expressions;
using System.Reflection;
using Engine.Templates;

namespace Engine.Animation;

/// <summary>Calls components by the name of a method. What that takes is worked out once for each class and event.</summary>
static class EventCall
{
    static readonly Dictionary<(Type, ClipEvent), Action<Component>?> Known = [];

    /// <summary>Calls the method on every component of the object that has it.</summary>
    public static void Raise(SceneObject thing, ClipEvent happened)
    {
        IReadOnlyList<Component> components = thing.Components;
        for (int i = 0; i < components.Count; i++)
        {
            Component component = components[i];
            try { CallOf(component.GetType(), happened)?.Invoke(component); }
            catch (Exception exception) { Log.Exception(exception, component); }
        }
    }

    static Action<Component>? CallOf(Type type, ClipEvent happened)
    {
        if (Known.TryGetValue((type, happened), out Action<Component>? call)) return call;
        // What a component can't take is told once.
        Known[(type, happened)] = null;
        return Known[(type, happened)] = Find(type, happened);
    }

    static Action<Component>? Find(Type type, ClipEvent happened)
    {
        if (type.GetMethod(happened.Method, BindingFlags.Instance | BindingFlags.Public) is not { } method) return null;
        ParameterExpression component = Expression.Parameter(typeof(Component));
        List<Expression> arguments = [];
        foreach (ParameterInfo parameter in method.GetParameters())
        {
            if (!ValueText.TryParse(happened.Text, parameter.ParameterType, out object? value, out string expected))
                throw new InvalidDataException($"{type.Name}.{happened.Method} takes {expected}, not '{happened.Text}'.");
            arguments.Add(Expression.Constant(value, parameter.ParameterType));
        }
        return Expression.Lambda<Action<Component>>(Expression.Call(Expression.Convert(component, type), method, arguments), component).Compile();
    }
}
