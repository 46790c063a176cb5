using Quelto.Plimsa.Service;

namespace Quelto.Plimsa.Internal.Service;

/// <summary>Where a service comes from: it is given, or made by a factory, or of a type that is known.</summary>
sealed record Binding<TService>(ServiceLifeCycle LifeCycle, TService? Instance = null, Func<TService>? Factory = null, Type? ServiceType = null)
    where TService : class
{
    public TService Create() => Factory != null ? Factory() : (TService)Activator.CreateInstance(ServiceType ?? typeof(TService))!;
}
