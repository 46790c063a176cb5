/*
 * Keeps one entry for each service type used in a scope and passes on whatever concerns the scope
 * as a whole. ServiceBridge adds the entries and reports registrations and removals, which are
 * raised here as events.
 */
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Service;

namespace Quelto.Plimsa.Internal.Service;

/// <summary>What a registry, which is called a scope here, does with all its services at once.</summary>
static class ServiceBridgeContainer<TScope>
{
    static readonly Lock Turn = new();
    static readonly List<Entry> Entries = [];

    public static event Action<Type>? ServiceRegistered;
    public static event Action<Type>? ServiceRemoved;
    public static event Action? ServicesCleared;

    public static void Add(Entry entry)
    {
        lock (Turn) Entries.Add(entry);
    }

    public static List<ServiceRegistration> GetRegistrations() => [.. All().Select(static entry => entry.Describe()).OfType<ServiceRegistration>()];

    public static void DisposeAll()
    {
        // Goes in the order in which the services were first used. A failure is logged, so the
        // rest still get their turn.
        foreach (Entry entry in All())
        {
            try { entry.Dispose(); }
            catch (Exception exception) { CoreLogger.Core.Exception(exception, "Service dispose failed during DisposeAll."); }
        }
    }

    public static void Clear()
    {
        // Only forgets the services; whoever wants them disposed calls DisposeAll first. Entries
        // stay in the list, as a bridge adds itself only once.
        foreach (Entry entry in All()) entry.Clear();
        ServicesCleared?.Invoke();
    }

    public static void RaiseRegistered(Type contract)
    {
        foreach (Delegate handler in ServiceRegistered?.GetInvocationList() ?? [])
        {
            try { ((Action<Type>)handler)(contract); }
            catch (Exception exception) { CoreLogger.Core.Exception(exception, $"ServiceRegistered handler failed for '{contract}'."); }
        }
    }

    public static void RaiseRemoved(Type contract) => ServiceRemoved?.Invoke(contract);

    static Entry[] All()
    {
        // A copy lets the callers loop outside the lock, even when a service that is being
        // disposed touches a new one and so adds an entry.
        lock (Turn) return [.. Entries];
    }

    /// <summary>One service as the whole scope sees it; Describe answers null while nothing is bound.</summary>
    public sealed record Entry(Func<ServiceRegistration?> Describe, Action Dispose, Action Clear);
}
