using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Quelto.Plimsa.Core;

/// <summary>The services that the parts of the SDK and of the backend offer each other, by their interfaces. Any thread may ask.</summary>
public static class QueltoPlimsaServices
{
    static readonly Lock Turn = new();
    static readonly Dictionary<Type, object> Services = [];
    static readonly Dictionary<Type, List<Action<object>>> Waiting = [];

    public static void Add<TService>(TService instance) where TService : class
    {
        List<Action<object>>? callbacks;
        lock (Turn)
        {
            if (!Services.TryAdd(typeof(TService), instance))
                throw new ArgumentException($"An item with the same key has already been added. Key: {typeof(TService)}");
            Waiting.Remove(typeof(TService), out callbacks);
        }
        foreach (Action<object> callback in callbacks ?? []) callback(instance);
    }

    public static TService Get<TService>() where TService : class => TryGet(out TService? service)
        ? service
        : throw new InvalidOperationException(
            $"ServiceBridge<{nameof(QueltoPlimsaServices)}, {typeof(TService)}> not initialized. Did you forget to add the service?");

    public static bool TryGet<TService>([NotNullWhen(true)] out TService? service) where TService : class
    {
        lock (Turn) service = Services.GetValueOrDefault(typeof(TService)) as TService;
        return service != null;
    }

    /// <summary>Ends the service as well when it can be ended; false when there was none.</summary>
    public static bool Remove<TService>() where TService : class
    {
        object? service;
        lock (Turn) Services.Remove(typeof(TService), out service);
        (service as IDisposable)?.Dispose();
        return service != null;
    }

    /// <summary>Calls back with the service: now, or once when it comes. What the callback throws is logged.</summary>
    public static void WhenServiceRegistered<TService>(Action<TService> callback) where TService : class
    {
        ArgumentNullException.ThrowIfNull(callback);
        object? service;
        lock (Turn)
        {
            if (!Services.TryGetValue(typeof(TService), out service))
            {
                if (!Waiting.TryGetValue(typeof(TService), out List<Action<object>>? callbacks)) Waiting[typeof(TService)] = callbacks = [];
                callbacks.Add(Call);
            }
        }
        if (service != null) Call(service);

        void Call(object found)
        {
            try { callback((TService)found); }
            catch (Exception exception) { Log.Exception(exception, $"WhenServiceRegistered callback failed for '{typeof(TService)}'."); }
        }
    }

    /// <summary>Forgets all services and everybody who waits for one.</summary>
    public static void Clear()
    {
        lock (Turn)
        {
            Services.Clear();
            Waiting.Clear();
        }
    }
}
