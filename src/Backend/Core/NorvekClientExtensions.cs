namespace Quelto.Norvek.Internal;

static class NorvekClientExtensions
{
    /// <summary>The client itself; throws before the server's first initialisation.</summary>
    public static T EnsureReady<T>(this T client) where T : INorvekClient => client.IsReady
        ? client
        : throw new InvalidOperationException(typeof(T).Name + " is not initialized. Call NorvekPackage.InitializeServerAsync() first.");

    /// <summary>The client of a live event itself; throws, in other words than the rest, before the server's first initialisation.</summary>
    public static T EnsureInitialized<T>(this T client) where T : INorvekClient => client.IsReady
        ? client
        : throw new InvalidOperationException(typeof(T).Name + " is not initialized. Call INorvekApiService.InitializeAsync() first.");
}
