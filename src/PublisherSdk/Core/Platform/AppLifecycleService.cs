using Engine;

namespace Quelto.Plimsa.Core.Platform;

/// <summary>Tells the modules of the SDK what happens to the program, as the engine reports it.</summary>
sealed class AppLifecycleService : Component, IAppLifecycleService
{
    public event Action? OnLateUpdate;
    public event Action<bool>? OnPause { add => App.Paused += value; remove => App.Paused -= value; }
    public event Action<bool>? OnFocus { add => App.Focused += value; remove => App.Focused -= value; }
    public event Action? OnQuit { add => App.Quitting += value; remove => App.Quitting -= value; }

    public static AppLifecycleService Create()
    {
        SceneObject owner = new("QueltoPlimsa");
        owner.Persist();
        return owner.Add<AppLifecycleService>();
    }

    protected override void OnLateFrame() => OnLateUpdate?.Invoke();
}
