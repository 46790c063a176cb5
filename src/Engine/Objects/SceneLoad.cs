using System.Runtime.CompilerServices;
using Engine.Assets;

namespace Engine;

/// <summary>A scene on its way. Awaiting it gives the scene once all its objects have started.</summary>
public sealed class SceneLoad
{
    readonly TaskCompletionSource<Scene> done = new(TaskCreationOptions.RunContinuationsAsynchronously);

    internal SceneLoad(SceneAsset asset, SceneMode mode)
    {
        Asset = asset;
        Mode = mode;
    }

    public SceneAsset Asset { get; }
    public SceneMode Mode { get; }

    /// <summary>The scene; null until it is there.</summary>
    public Scene? Scene => done.Task.IsCompletedSuccessfully ? done.Task.Result : null;

    public TaskAwaiter<Scene> GetAwaiter() => done.Task.GetAwaiter();

    internal void Finish(Scene scene) => done.SetResult(scene);

    internal void Fail(Exception exception) => done.SetException(exception);
}
