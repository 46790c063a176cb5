namespace Quelto.Norvek.FeatureInstance.Internal;

/// <summary>Keeps a live event's state in one container, which is a place in the backend's schedule, from one binding to the next.</summary>
interface IContainerHandler
{
    string ContainerId { get; }

    /// <summary>Ends it: whoever listens hears nothing any more.</summary>
    void Shutdown();
}

/// <summary>
/// The containers in which a live event is on for the player who is signed in, in the backend's order. There are none as soon as that is somebody else.
/// </summary>
/// <param name="isCurrent">Whether the loaded records are those of the player who is signed in.</param>
sealed class BoundContainers<THandler, TContainer>(Func<bool> isCurrent) where THandler : class, TContainer, IContainerHandler
{
    const string NothingBound = "No containers are bound. Call BindContainerIds first.";

    Dictionary<string, THandler> handlers = [];
    Dictionary<string, TContainer> containers = [];

    public IReadOnlyDictionary<string, THandler> Handlers
    {
        get
        {
            if (handlers.Count > 0 && !isCurrent()) Replace([]);
            return handlers;
        }
    }

    /// <summary>The containers as everybody outside sees them.</summary>
    public IReadOnlyDictionary<string, TContainer> Containers => Handlers.Count > 0 ? containers : [];

    /// <summary>The first one.</summary>
    public THandler Primary => Handlers.Values.FirstOrDefault() ?? throw new InvalidOperationException(NothingBound);

    /// <summary>Each id once, without empty ones.</summary>
    public static string[] Normalize(IEnumerable<string?> containerIds) => [.. containerIds.Where(static id => !string.IsNullOrEmpty(id)).Distinct()!];

    public void Replace(IEnumerable<THandler> next)
    {
        foreach (THandler handler in handlers.Values) handler.Shutdown();
        handlers = next.ToDictionary(static handler => handler.ContainerId);
        containers = handlers.ToDictionary(static handler => handler.Key, static handler => (TContainer)handler.Value);
    }

    /// <summary>For callers outside, who may not know that containers have to be bound.</summary>
    public TContainer GetContainer(string containerId) => Handlers.TryGetValue(containerId, out THandler? handler)
        ? handler
        : throw new KeyNotFoundException($"Container '{containerId}' is not bound. Call BindContainerIds first.");

    public THandler GetHandler(string containerId) => Handlers.TryGetValue(containerId, out THandler? handler)
        ? handler
        : throw new KeyNotFoundException($"Container '{containerId}' is not bound.");

    /// <summary>The container of that id; without one, the only container there is.</summary>
    /// <param name="containerId">May be empty.</param>
    /// <param name="advice">What the message says at its end when there are several.</param>
    public THandler Choose(string? containerId, string advice)
    {
        if (!string.IsNullOrEmpty(containerId)) return GetHandler(containerId);
        if (Handlers.Count <= 1) return Primary;
        throw new InvalidOperationException($"containerId is required when multiple containers are bound: [{string.Join(", ", handlers.Keys)}]{advice}");
    }
}
