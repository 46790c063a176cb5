/*
 * Turns the calls of IServiceLocator into calls on static generic classes: ServiceBridge<TScope,
 * TService> for one service, ServiceBridgeContainer<TScope> for the registry as a whole. This
 * class has no fields, so two locators with the same TScope work on the same services. Adding and
 * replacing both end in Bind, with a Binding that is given an instance, a factory or an
 * implementation type, and differ only in the replace flag.
 */
using System.Diagnostics.CodeAnalysis;
using Quelto.Plimsa.Internal.Service;

namespace Quelto.Plimsa.Service;

/// <summary>A registry of services by their contracts. Its scope is a type, so that each registry has a static place of its own for each service.</summary>
public abstract class ServiceLocator<TScope> : IServiceLocator
{
    /// <summary>
    /// Handlers go to the static container of the scope, so dropping this locator doesn't
    /// unsubscribe them; remove them with an equal delegate.
    /// </summary>
    public event Action<Type>? ServiceRegistered
    {
        add => ServiceBridgeContainer<TScope>.ServiceRegistered += value;
        remove => ServiceBridgeContainer<TScope>.ServiceRegistered -= value;
    }

    public event Action<Type>? ServiceRemoved
    {
        add => ServiceBridgeContainer<TScope>.ServiceRemoved += value;
        remove => ServiceBridgeContainer<TScope>.ServiceRemoved -= value;
    }

    public event Action? ServicesCleared
    {
        add => ServiceBridgeContainer<TScope>.ServicesCleared += value;
        remove => ServiceBridgeContainer<TScope>.ServicesCleared -= value;
    }

    public void Add<TService>(TService instance, ServiceLifeCycle lifeCycle = ServiceLifeCycle.Singleton) where TService : class =>
        Bind(new Binding<TService>(lifeCycle, Instance: instance), replace: false);

    /// <summary>
    /// The constraint lets the compiler check that the implementation fits the contract. The
    /// overload that takes a Type, to which this leads, has no such check.
    /// </summary>
    public void Add<TService, TImplementation>(ServiceLifeCycle lifeCycle) where TService : class where TImplementation : TService =>
        Add<TService>(typeof(TImplementation), lifeCycle);

    /// <summary>
    /// The factory is only stored in the binding here, not run.
    /// </summary>
    public void Add<TService>(Func<TService> factory, ServiceLifeCycle lifeCycle) where TService : class =>
        Bind(new Binding<TService>(lifeCycle, Factory: factory), replace: false);

    public void Add<TService>(Type implementation, ServiceLifeCycle lifeCycle) where TService : class =>
        Bind(new Binding<TService>(lifeCycle, ServiceType: implementation), replace: false);

    public void Replace<TService>(TService instance, ServiceLifeCycle lifeCycle = ServiceLifeCycle.Singleton) where TService : class =>
        Bind(new Binding<TService>(lifeCycle, Instance: instance), replace: true);

    public void Replace<TService, TImplementation>(ServiceLifeCycle lifeCycle) where TService : class where TImplementation : TService =>
        Replace<TService>(typeof(TImplementation), lifeCycle);

    public void Replace<TService>(Func<TService> factory, ServiceLifeCycle lifeCycle) where TService : class =>
        Bind(new Binding<TService>(lifeCycle, Factory: factory), replace: true);

    public void Replace<TService>(Type implementation, ServiceLifeCycle lifeCycle) where TService : class =>
        Bind(new Binding<TService>(lifeCycle, ServiceType: implementation), replace: true);

    /// <summary>
    /// Ask with the same type argument that was used to bind: the bridge of an interface and the
    /// bridge of its implementing class are different types, each with its own statics.
    /// </summary>
    public TService Get<TService>() where TService : class => ServiceBridge<TScope, TService>.Get();
    public bool TryGet<TService>([NotNullWhen(true)] out TService? service) where TService : class => ServiceBridge<TScope, TService>.TryGet(out service);
    public bool Exists<TService>() where TService : class => ServiceBridge<TScope, TService>.Exists;
    public bool IsRegistered<TService>() where TService : class => ServiceBridge<TScope, TService>.IsRegistered;
    public bool IsDisposed<TService>() where TService : class => ServiceBridge<TScope, TService>.IsDisposed;
    public bool Remove<TService>() where TService : class => ServiceBridge<TScope, TService>.Remove();
    public void WhenServiceRegistered<TService>(Action<TService> callback) where TService : class => ServiceBridge<TScope, TService>.WhenRegistered(callback);

    /// <summary>
    /// No service type is at hand to choose a bridge by, so these calls go to the container of the
    /// scope.
    /// </summary>
    public List<ServiceRegistration> GetRegistrations() => ServiceBridgeContainer<TScope>.GetRegistrations();
    public void Clear() => ServiceBridgeContainer<TScope>.Clear();
    public void DisposeAll() => ServiceBridgeContainer<TScope>.DisposeAll();

    /// <summary>
    /// TService picks the bridge, so a binding must be typed by its contract and not by its
    /// implementation.
    /// </summary>
    static void Bind<TService>(Binding<TService> binding, bool replace) where TService : class => ServiceBridge<TScope, TService>.Bind(binding, replace);
}
