namespace Quelto.Norvek.Settings;

public enum NorvekEnvironment { Development, Production }

/// <summary>One backend: where it is and how the game shows itself to it.</summary>
public sealed class NorvekEnvironmentDefinition
{
    /// <summary>With its scheme, as in "http://127.0.0.1:5121".</summary>
    public string? host;

    /// <summary>A secret: it never goes into a log.</summary>
    public string? serverKey;
    public int cloudProjectNumber;

    public bool IsEmpty => string.IsNullOrEmpty(host) || string.IsNullOrEmpty(serverKey);
}

/// <summary>A further backend that the settings choose by its name.</summary>
public sealed class NorvekCustomEnvironmentDefinition
{
    public string? name;
    public string? host;
    public string? serverKey;
    public int cloudProjectNumber;

    public bool IsEmpty => ToDefinition().IsEmpty;

    public NorvekEnvironmentDefinition ToDefinition() => new() { host = host, serverKey = serverKey, cloudProjectNumber = cloudProjectNumber };
}
