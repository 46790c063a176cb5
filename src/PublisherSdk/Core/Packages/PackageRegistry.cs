using System.Diagnostics.CodeAnalysis;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Plimsa.Core.Packages;

/// <inheritdoc cref="IPackageRegistry"/>
sealed class PackageRegistry : IPackageRegistry
{
    readonly List<IPackage> packages = [];

    IPackage[] InOrder =>
        [.. packages.OrderBy(static package => package.Priority).ThenBy(static package => package.Name, StringComparer.Ordinal)];

    public void AddPackage(IPackage package) => packages.Add(package);

    public bool TryGetPackage<T>([NotNullWhen(true)] out T? package) where T : class, IPackage =>
        (package = packages.OfType<T>().FirstOrDefault()) != null;

    public void Initialize()
    {
        bool hasFailed = false;
        foreach (IPackage package in InOrder)
        {
            CoreLogger.Core.Info("Initializing package " + package.Name);
            try { package.Initialize(); }
            catch (Exception exception)
            {
                CoreLogger.Core.Exception(exception, "Failed to initialize package " + package.Name);
                hasFailed = true;
            }
        }
        if (hasFailed) CoreLogger.Core.Error("Failed to initialize packages, some features might not work as expected!");
    }

    public void Shutdown()
    {
        foreach (IPackage package in InOrder)
        {
            CoreLogger.Core.Info("Shutting-down package " + package.Name);
            try { package.Shutdown(); }
            catch (Exception exception) { CoreLogger.Core.Exception(exception, "Failed to shut down package " + package.Name); }
        }
    }
}
