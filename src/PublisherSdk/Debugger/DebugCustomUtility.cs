using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Plimsa.Debugger;

/// <summary>Finds the developers' pages of all modules and of the game.</summary>
public static class DebugCustomUtility
{
    static List<CustomDebugger>? pages;

    /// <summary>In the order of the menu.</summary>
    public static IReadOnlyList<CustomDebugger> Pages => pages ??= Find();

    static List<CustomDebugger> Find() => [.. AppDomain.CurrentDomain.GetAssemblies()
        .Where(static assembly => assembly.GetReferencedAssemblies().Append(assembly.GetName()).Any(static name => name.Name == typeof(CustomDebugger).Assembly.GetName().Name))
        .SelectMany(static assembly => assembly.GetTypes())
        .Where(static type => type.IsSubclassOf(typeof(CustomDebugger)) && !type.IsAbstract)
        .Select(static type =>
        {
            CoreLogger.Core.InfoTag(nameof(DebugCustomUtility), $"CustomDebugger '{type}' found");
            return (CustomDebugger)Activator.CreateInstance(type)!;
        })
        .OrderBy(static page => page.GetOrderIndex()).ThenBy(static page => page.GetTitle(), StringComparer.Ordinal)];
}
