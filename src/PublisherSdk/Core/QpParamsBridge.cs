namespace Quelto.Plimsa.Core;

/// <summary>Gathers what the backend is told about device, installation and player, from everybody who knows something. For the main thread.</summary>
public static class QpParamsBridge
{
    static readonly List<Func<Task<Dictionary<string, string>>>> Providers = [];

    public static void Add(Func<Dictionary<string, string>> provider) => Add(() => Task.FromResult(provider()));
    public static void Add(Func<Task<Dictionary<string, string>>> provider) => Providers.Add(provider);

    /// <summary>A new dictionary each time. Where two know the same, the later one holds.</summary>
    public static async Task<Dictionary<string, string>> GetQpParamsAsync()
    {
        Dictionary<string, string> all = [];
        foreach (Func<Task<Dictionary<string, string>>> provider in Providers.ToArray())
            foreach ((string name, string value) in await provider()) all[name] = value;
        return all;
    }

    internal static void Reset() => Providers.Clear();
}
