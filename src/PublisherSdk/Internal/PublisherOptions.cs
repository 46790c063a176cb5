namespace Quelto.Plimsa.Internal;

/// <summary>What the SDK has to know of the program that starts it.</summary>
public sealed class PublisherOptions
{
    /// <summary>Gives the text of a JSON document that ships with the build, by its name; null when there is none.</summary>
    public required Func<string, string?> Resources { get; init; }

    public string BundleId { get; init; } = "";
    public bool IsDeveloper { get; init; }

    /// <summary>The player can buy for play money.</summary>
    public bool HasStore { get; init; }

    /// <summary>Videos are shown; without them they count as watched.</summary>
    public bool HasAdverts { get; init; }

    /// <summary>What the library for context signals is started with.</summary>
    public string ContextLicenseKey { get; init; } = "";

    /// <summary>Finds out whether the network is there; without it, it counts as there.</summary>
    public Func<Task<bool>>? IsOnline { get; init; }
}
