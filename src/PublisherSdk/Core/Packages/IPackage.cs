namespace Quelto.Plimsa.Core.Packages;

/// <summary>A module that starts and ends with the SDK.</summary>
public interface IPackage
{
    string Name { get; }
    string DisplayName { get; }
    Version Version { get; }

    /// <summary>Low ones start first.</summary>
    int Priority { get; }

    void Initialize();
    void Shutdown() { }
}
