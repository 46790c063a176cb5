using System.Reflection;

namespace Engine.Templates;

/// <summary>The component classes that templates may name, by their short names.</summary>
public static class TemplateClasses
{
    static readonly Dictionary<string, Type> Classes = new(StringComparer.Ordinal);

    static TemplateClasses() => Add(typeof(Component).Assembly);

    /// <summary>The class that finds a template's parts by key; the game may derive its own.</summary>
    public static Type References { get; set; } = typeof(References);

    public static IReadOnlyCollection<string> Names => Classes.Keys;

    /// <summary>Adds all component classes of an assembly.</summary>
    public static void Add(Assembly assembly)
    {
        foreach (Type type in assembly.GetTypes())
            if (typeof(Component).IsAssignableFrom(type) && !type.IsAbstract && !type.IsGenericTypeDefinition) Add(type);
    }

    public static void Add(Type component) => Classes[component.Name] = component;

    public static Type? Find(string name) => Classes.GetValueOrDefault(name);
}
