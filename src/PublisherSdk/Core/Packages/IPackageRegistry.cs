using System.Diagnostics.CodeAnalysis;

namespace Quelto.Plimsa.Core.Packages;

/// <summary>The modules of the SDK, which start and end in the order of their priorities.</summary>
public interface IPackageRegistry
{
    void AddPackage(IPackage package);
    bool TryGetPackage<T>([NotNullWhen(true)] out T? package) where T : class, IPackage;

    /// <summary>Starts all packages; one that fails doesn't keep the others from starting.</summary>
    void Initialize();

    void Shutdown();
}
