using System.Diagnostics.CodeAnalysis;

namespace FrameWork;

/// <summary>Finds a service by its type, whoever provides it.</summary>
public static class ServiceLocator
{
    static readonly Dictionary<Type, object> services = [];

    public static void Register<T>(T service) where T : class
    {
        ArgumentNullException.ThrowIfNull(service);
        services[typeof(T)] = service;
    }

    public static T Get<T>() where T : class => services.TryGetValue(typeof(T), out object? service)
        ? (T)service
        : throw new InvalidOperationException($"Service {typeof(T).Name} is not registered. Register it at startup before use.");

    public static bool TryGet<T>([NotNullWhen(true)] out T? service) where T : class
    {
        service = services.GetValueOrDefault(typeof(T)) as T;
        return service != null;
    }

    public static bool IsRegistered<T>() where T : class => services.ContainsKey(typeof(T));
    public static void Unregister<T>() where T : class => services.Remove(typeof(T));
    public static void Clear() => services.Clear();
}
