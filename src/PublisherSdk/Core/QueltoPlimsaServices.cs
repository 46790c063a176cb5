/*
 * Passes every call on to one locator that the whole process shares, so that callers need no
 * reference to it. The class keeps nothing itself: registrations and event handlers all live in
 * Locator, and going through this class or through Locator comes to the same. The Add and Replace
 * overloads mirror each other: a finished instance, an implementation type known to the compiler,
 * a factory, or a type known only at run time.
 */
using System.Diagnostics.CodeAnalysis;
using Quelto.Plimsa.Service;

namespace Quelto.Plimsa.Core;

/// <summary>The services that the parts of the SDK and of the backend offer each other, by their interfaces. Any thread may ask.</summary>
public static class QueltoPlimsaServices
{
    /// <summary>
    /// The three events have accessors of their own instead of a backing field, so a handler lands
    /// directly on the locator. To unsubscribe, pass an equal delegate; a lambda written out a
    /// second time doesn't count as one.
    /// </summary>
    public static event Action<Type>? ServiceRegistered { add => Locator.ServiceRegistered += value; remove => Locator.ServiceRegistered -= value; }
    public static event Action<Type>? ServiceRemoved { add => Locator.ServiceRemoved += value; remove => Locator.ServiceRemoved -= value; }
    public static event Action? ServicesCleared { add => Locator.ServicesCleared += value; remove => Locator.ServicesCleared -= value; }

    /// <summary>
    /// Made once by the static initializer and never exchanged, so a reference to it stays good for
    /// the life of the process.
    /// </summary>
    public static IServiceLocator Locator { get; } = new QueltoPlimsaServiceScope();

    /// <summary>
    /// An instance comes without a life cycle, since it exists already; the other overloads must be
    /// told one.
    /// </summary>
    public static void Add<TService>(TService instance) where TService : class => Locator.Add(instance);
    public static void Add<TService, TImplementation>(ServiceLifeCycle lifeCycle) where TService : class where TImplementation : TService =>
        Locator.Add<TService, TImplementation>(lifeCycle);
    public static void Add<TService>(Func<TService> factory, ServiceLifeCycle lifeCycle) where TService : class => Locator.Add(factory, lifeCycle);
    /// <summary>
    /// Here the compiler can't check that the implementation fits TService, as the constraint of
    /// the overload with two type arguments does.
    /// </summary>
    public static void Add<TService>(Type implementation, ServiceLifeCycle lifeCycle) where TService : class =>
        Locator.Add<TService>(implementation, lifeCycle);

    public static void Replace<TService>(TService instance) where TService : class => Locator.Replace(instance);
    public static void Replace<TService, TImplementation>(ServiceLifeCycle lifeCycle) where TService : class where TImplementation : TService =>
        Locator.Replace<TService, TImplementation>(lifeCycle);
    public static void Replace<TService>(Func<TService> factory, ServiceLifeCycle lifeCycle) where TService : class => Locator.Replace(factory, lifeCycle);
    public static void Replace<TService>(Type implementation, ServiceLifeCycle lifeCycle) where TService : class =>
        Locator.Replace<TService>(implementation, lifeCycle);

    public static TService Get<TService>() where TService : class => Locator.Get<TService>();
    /// <summary>
    /// The attribute lets the compiler treat the service as non-null only where the answer was
    /// true.
    /// </summary>
    public static bool TryGet<TService>([NotNullWhen(true)] out TService? service) where TService : class => Locator.TryGet(out service);
    public static bool Exists<TService>() where TService : class => Locator.Exists<TService>();
    public static bool IsRegistered<TService>() where TService : class => Locator.IsRegistered<TService>();
    public static bool IsDisposed<TService>() where TService : class => Locator.IsDisposed<TService>();
    public static bool Remove<TService>() where TService : class => Locator.Remove<TService>();
    public static void WhenServiceRegistered<TService>(Action<TService> callback) where TService : class => Locator.WhenServiceRegistered(callback);

    public static List<ServiceRegistration> GetRegistrations() => Locator.GetRegistrations();
    public static void Clear() => Locator.Clear();
    public static void DisposeAll() => Locator.DisposeAll();

    /// <summary>
    /// Passes itself as the type argument. Static members of a generic base exist once per type
    /// argument, so whatever the base holds statically is kept apart from other scopes.
    /// </summary>
    sealed class QueltoPlimsaServiceScope : ServiceLocator<QueltoPlimsaServiceScope>;
}
