using System.Collections.Concurrent;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Plimsa.Core.Diagnostics;

/// <summary>The log categories of one module.</summary>
public sealed class LogContext
{
    static readonly ConcurrentBag<LogContext> Contexts = [];

    readonly ConcurrentDictionary<string, LazyRef<LogCategory>> _categories = new();
    readonly string _name;

    public LogContext(string name)
    {
        _name = name;
        Contexts.Add(this);
    }

    /// <summary>The category of that name, made when it is first used; its full name begins with the module's.</summary>
    public LazyRef<LogCategory> GetOrCreateCategory(string name, LogChannelType type = LogChannelType.All) =>
        _categories.GetOrAdd(name, _ => new(() => new($"{_name}.{name}", type)));

    /// <summary>True for a line that a category of some module wrote.</summary>
    internal static bool Wrote(string line)
    {
        foreach (LogContext context in Contexts)
            if (line.Contains(context._name + ".", StringComparison.Ordinal)) return true;
        return false;
    }
}
