using System.Reflection;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Plimsa.Debugger;

/// <summary>Finds the developers' pages of all modules and of the game.</summary>
public static class DebugCustomUtility
{
    static List<CustomDebugger>? pages;

    /// <summary>In the order of the menu.</summary>
    public static IReadOnlyList<CustomDebugger> Pages => pages ??= Find();

    static List<CustomDebugger> Find() => [.. AppDomain.CurrentDomain.GetAssemblies()
        .Where(CanHavePages)
        .SelectMany(static assembly => assembly.GetTypes())
        .Where(static type => type.IsSubclassOf(typeof(CustomDebugger)) && !type.IsAbstract)
        .Select(static type =>
        {
            CoreLogger.Core.InfoTag(nameof(DebugCustomUtility), $"CustomDebugger '{type}' found");
            return (CustomDebugger)Activator.CreateInstance(type)!;
        })
        .OrderBy(static page => page.GetOrderIndex()).ThenBy(static page => page.GetTitle(), StringComparer.Ordinal)];

    /// <summary>Only the SDK and what is built on it know what a page is.</summary>
    static bool CanHavePages(Assembly assembly)
    {
        string sdk = typeof(CustomDebugger).Assembly.GetName().Name!;
        return assembly.GetName().Name == sdk || assembly.GetReferencedAssemblies().Any(reference => reference.Name == sdk);
    }
}
