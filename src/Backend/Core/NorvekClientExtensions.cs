namespace Quelto.Norvek.Internal;

static class NorvekClientExtensions
{
    /// <summary>Gives the client itself, or throws before the server's first initialisation.</summary>
    public static T EnsureReady<T>(this T client) where T : INorvekClient => client.IsReady
        ? client
        : throw new InvalidOperationException(typeof(T).Name + " is not initialized. Call NorvekPackage.InitializeServerAsync() first.");

    /// <summary>
    /// Does for live events what <see cref="EnsureReady"/> does for the rest. They need a player, so the message names the call that signs him in, too.
    /// </summary>
    public static T EnsureInitialized<T>(this T client) where T : INorvekClient => client.IsReady
        ? client
        : throw new InvalidOperationException(typeof(T).Name + " is not initialized. Call INorvekApiService.InitializeAsync() first.");
}
