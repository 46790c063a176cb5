using System.Diagnostics.CodeAnalysis;

namespace Quelto.Plimsa.Service;

public enum ServiceLifeCycle { Singleton, Transient }

/// <summary>What is known of one bound service.</summary>
public sealed record ServiceRegistration(Type ContractType, Type? ImplementationType, ServiceLifeCycle LifeCycle, bool IsInstantiated);

/// <summary>Services by their contracts, usually interfaces.</summary>
public interface IServiceLocator
{
    event Action<Type>? ServiceRegistered;
    event Action<Type>? ServiceRemoved;
    event Action? ServicesCleared;

    void Add<TService>(TService instance, ServiceLifeCycle lifeCycle = ServiceLifeCycle.Singleton) where TService : class;
    void Add<TService, TImplementation>(ServiceLifeCycle lifeCycle) where TService : class where TImplementation : TService;
    void Add<TService>(Func<TService> factory, ServiceLifeCycle lifeCycle) where TService : class;
    void Add<TService>(Type implementation, ServiceLifeCycle lifeCycle) where TService : class;

    /// <summary>Binds anew what is bound already, with the same life cycle; the old instance is ended.</summary>
    void Replace<TService>(TService instance, ServiceLifeCycle lifeCycle = ServiceLifeCycle.Singleton) where TService : class;
    void Replace<TService, TImplementation>(ServiceLifeCycle lifeCycle) where TService : class where TImplementation : TService;
    void Replace<TService>(Func<TService> factory, ServiceLifeCycle lifeCycle) where TService : class;
    void Replace<TService>(Type implementation, ServiceLifeCycle lifeCycle) where TService : class;

    /// <summary>The service, made when this is the first call. A concrete class needs no binding.</summary>
    TService Get<TService>() where TService : class;

    /// <summary>Finds only what has been made already.</summary>
    bool TryGet<TService>([NotNullWhen(true)] out TService? service) where TService : class;

    /// <summary>True when there is an instance.</summary>
    bool Exists<TService>() where TService : class;

    /// <summary>True when there is a binding, whether or not an instance has been made.</summary>
    bool IsRegistered<TService>() where TService : class;

    /// <summary>True after <see cref="DisposeAll"/>, until the service is bound again.</summary>
    bool IsDisposed<TService>() where TService : class;

    /// <summary>Ends the service as well when it can be ended; false when there was none.</summary>
    bool Remove<TService>() where TService : class;

    /// <summary>Calls back with the service: now, or once when it comes. What the callback throws is logged.</summary>
    void WhenServiceRegistered<TService>(Action<TService> callback) where TService : class;

    List<ServiceRegistration> GetRegistrations();

    /// <summary>Forgets all services and everybody who waits for one, and ends none.</summary>
    void Clear();

    /// <summary>Ends all services that can be ended.</summary>
    void DisposeAll();
}
