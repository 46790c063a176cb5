namespace Quelto.Norvek.Internal;

static class NorvekClientExtensions
{
    /// <summary>The client itself; throws before the server's first initialisation.</summary>
    public static T EnsureReady<T>(this T client) where T : INorvekClient => client.IsReady
        ? client
        : throw new InvalidOperationException(typeof(T).Name + " is not initialized. Call NorvekPackage.InitializeServerAsync() first.");

    /// <summary>The same for the clients of live events, which say it in other words.</summary>
    public static T EnsureInitialized<T>(this T client) where T : INorvekClient => client.IsReady
        ? client
        : throw new InvalidOperationException(typeof(T).Name + " is not initialized. Call INorvekApiService.InitializeAsync() first.");
}
