/*
 * Holds one service of one scope in static fields, which the runtime keeps apart for each pair of
 * TScope and TService. Bind stores how the service is made, Get makes it on demand and keeps it
 * unless it is transient, and Remove or Clear forgets it. Turn guards changes to the fields, while
 * quick reads go through Volatile without it. The first use of a pair enters it in
 * ServiceBridgeContainer, through which the whole scope is described, disposed or cleared.
 */
using System.Diagnostics.CodeAnalysis;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Service;

namespace Quelto.Plimsa.Internal.Service;

/// <summary>
/// The place of one service in a registry, which is called a scope here: how the service is made, and the instance once there is one. Whoever is called back
/// is called outside the lock, and may use the registry.
/// </summary>
static class ServiceBridge<TScope, TService> where TService : class
{
    static readonly Lock Turn = new();
    static Binding<TService>? binding;
    static TService? instance;
    static Action<TService>? waiting;

    /// <summary>
    /// Runs once for each pair, before its first use, so the container holds one entry for it,
    /// which stays valid after Clear.
    /// </summary>
    static ServiceBridge() => ServiceBridgeContainer<TScope>.Add(new(Describe, DisposeInstance, Clear));

    public static bool Exists => Volatile.Read(ref instance) != null;
    public static bool IsRegistered => Volatile.Read(ref binding) != null;
    public static bool IsDisposed { get; private set; }

    public static void Bind(Binding<TService> fresh, bool replace)
    {
        TService? old = null;
        lock (Turn)
        {
            // Has to come before the assignments: when it throws, the old binding and instance are
            // untouched.
            Check(fresh, replace);
            // Binding the same instance again must not dispose it, nor may one that
            // DisposeInstance has already dealt with be disposed twice.
            if (!IsDisposed && instance != fresh.Instance) old = instance;
            binding = fresh;
            instance = fresh.Instance;
            IsDisposed = false;
        }
        (old as IDisposable)?.Dispose();
        Announce();
    }

    public static TService Get()
    {
        if (Volatile.Read(ref instance) is { } ready) return ready;
        bool isNew;
        TService made;
        lock (Turn)
        {
            // Another thread may have made it while this one waited for the lock.
            if (instance != null) return instance;
            if (binding == null && typeof(TService).IsInterface)
                throw new InvalidOperationException($"ServiceBridge<{typeof(TScope)}, {typeof(TService)}> not initialized. Did you forget to add the service?");
            // A concrete class that nobody has bound is bound to itself.
            isNew = binding == null;
            Binding<TService> source = binding ?? new(ServiceLifeCycle.Singleton, ServiceType: typeof(TService));
            // Made under the lock, so two threads can't make two singletons. If it throws, nothing
            // is stored and the next Get tries again.
            made = source.Create();
            if (source.LifeCycle == ServiceLifeCycle.Transient) return made;
            binding = source;
            Volatile.Write(ref instance, made);
        }
        if (isNew) Announce();
        return made;
    }

    /// <summary>
    /// Makes nothing: a service bound to a factory is found only after its first Get, a transient
    /// one never.
    /// </summary>
    public static bool TryGet([NotNullWhen(true)] out TService? service) => (service = Volatile.Read(ref instance)) != null;

    public static bool Remove()
    {
        TService? old;
        bool wasBound, wasDisposed;
        lock (Turn)
        {
            (old, wasBound, wasDisposed) = (instance, binding != null, IsDisposed);
            (instance, binding, IsDisposed) = (null, null, false);
        }
        if (!wasDisposed) (old as IDisposable)?.Dispose();
        if (wasBound) ServiceBridgeContainer<TScope>.RaiseRemoved(typeof(TService));
        return wasBound;
    }

    public static void WhenRegistered(Action<TService> callback)
    {
        ArgumentNullException.ThrowIfNull(callback);
        // Check and entry share one lock, so a Bind on another thread either is seen here or finds
        // the callback in its Announce.
        lock (Turn)
        {
            if (binding == null)
            {
                waiting += callback;
                return;
            }
        }
        Call(callback);
    }

    static void Check(Binding<TService> fresh, bool replace)
    {
        // Get also binds a concrete class, so adding that class after its first Get fails here.
        if (!replace && binding != null) throw new ArgumentException($"An item with the same key has already been added. Key: {typeof(TService)}");
        if (replace && binding == null)
            throw new ArgumentException($"Can not replace a binding that has not been registered. Key: {typeof(TService)}");
        if (replace && binding!.LifeCycle != fresh.LifeCycle)
            throw new ArgumentException(
                $"Can not replace binding with a different life cycle existing ({binding.LifeCycle}) != replaced ({fresh.LifeCycle}). Key: {typeof(TService)}");
        if (fresh is { Instance: not null, LifeCycle: ServiceLifeCycle.Transient })
            throw new ArgumentException($"Cannot seed a transient instance. Key: {typeof(TService)}");
    }

    static void Announce()
    {
        ServiceBridgeContainer<TScope>.RaiseRegistered(typeof(TService));
        Action<TService>? callbacks;
        lock (Turn) (callbacks, waiting) = (waiting, null);
        // Called one by one, so that a failing callback doesn't keep the rest from their turn. The
        // list was emptied first, so each entry is called once.
        foreach (Delegate callback in callbacks?.GetInvocationList() ?? []) Call((Action<TService>)callback);
    }

    static void Call(Action<TService> callback)
    {
        // Get stands inside the try because it may run the factory, whose failure is then logged
        // as well.
        try { callback(Get()); }
        catch (Exception exception) { CoreLogger.Core.Exception(exception, $"WhenServiceRegistered callback failed for '{typeof(TService)}'."); }
    }

    static ServiceRegistration? Describe() => Volatile.Read(ref binding) is { } bound
        ? new(typeof(TService), bound.ServiceType ?? bound.Instance?.GetType(), bound.LifeCycle, Exists)
        : null;

    static void DisposeInstance()
    {
        TService? old;
        lock (Turn)
        {
            old = IsDisposed ? null : instance;
            // Stays false while there is no instance, so that one made later can still be
            // disposed.
            IsDisposed |= old != null;
        }
        (old as IDisposable)?.Dispose();
    }

    static void Clear()
    {
        // Disposes nothing, and drops waiting callbacks too, which Remove leaves in place.
        lock (Turn) (binding, instance, waiting, IsDisposed) = (null, null, null, false);
    }
}
