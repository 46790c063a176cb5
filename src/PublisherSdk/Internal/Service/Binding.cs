using Quelto.Plimsa.Service;

namespace Quelto.Plimsa.Internal.Service;

/// <summary>Where the registry gets a service from: it was given one, or makes it with a factory or from its type.</summary>
sealed record Binding<TService>(ServiceLifeCycle LifeCycle, TService? Instance = null, Func<TService>? Factory = null, Type? ServiceType = null)
    where TService : class
{
    public TService Create() => Factory != null ? Factory() : (TService)Activator.CreateInstance(ServiceType ?? typeof(TService))!;
}
