using Engine.Assets;

namespace Engine;

public enum SceneMode
{
    /// <summary>All other scenes go; only persistent objects stay.</summary>
    Only,
    Additive,
}

/// <summary>The scenes of the running game.</summary>
public static class Scenes
{
    internal static readonly List<Scene> Loaded = [];
    static readonly List<Scene> ToUnload = [];
    static readonly Queue<SceneLoad> Loads = new();

    /// <summary>Where new objects without a parent go.</summary>
    public static Scene Active { get; private set; } = null!;

    /// <summary>What lives here survives every change of scene.</summary>
    public static Scene Persistent { get; private set; } = null!;

    public static IReadOnlyList<Scene> All => Loaded;

    /// <summary>Asks for a scene. It is there at the end of this frame, after the start hooks of all its objects.</summary>
    public static SceneLoad Load(SceneAsset asset, SceneMode mode)
    {
        SceneLoad load = new(asset, mode);
        Loads.Enqueue(load);
        return load;
    }

    /// <summary>Destroys a scene's objects at the end of the frame.</summary>
    public static void Unload(Scene scene)
    {
        if (scene.IsLoaded && !ToUnload.Contains(scene)) ToUnload.Add(scene);
    }

    /// <summary>The first active object with this name, or with this path from a root on, in all scenes.</summary>
    public static SceneObject? Find(string path)
    {
        int slash = path.IndexOf('/');
        foreach (Scene scene in Loaded)
        {
            foreach (SceneObject root in scene.Roots)
            {
                SceneObject? found = slash < 0 ? FindActive(root, path) : root.Name == path[..slash] ? root.Find(path[(slash + 1)..]) : null;
                if (found is { IsActive: true }) return found;
            }
        }
        return null;
    }

    internal static void Begin()
    {
        Persistent = new("Persistent", true);
        Active = new("Start", true);
        Loaded.AddRange([Persistent, Active]);
    }

    internal static void FinishLoads()
    {
        while (Loads.TryDequeue(out SceneLoad? load))
        {
            try { load.Finish(Make(load)); }
            catch (Exception exception) { load.Fail(exception); }
        }
    }

    internal static void FinishUnloads()
    {
        // A scene that goes may take others along.
        for (int i = 0; i < ToUnload.Count; i++) Remove(ToUnload[i]);
        ToUnload.Clear();
    }

    internal static void End()
    {
        while (Loaded.Count > 0) Remove(Loaded[^1]);
        Loads.Clear();
        ToUnload.Clear();
    }

    static Scene Make(SceneLoad load)
    {
        Scene scene = new(load.Asset.Name, false);
        if (load.Mode == SceneMode.Only)
        {
            for (int i = Loaded.Count - 1; i >= 0; i--)
                if (Loaded[i] != Persistent) Remove(Loaded[i]);
            Active = scene;
        }
        Loaded.Add(scene);
        load.Asset.Fill(scene);
        scene.WakeUp();
        Life.RunStarts();
        return scene;
    }

    static SceneObject? FindActive(SceneObject thing, string name)
    {
        if (!thing.IsActive) return null;
        if (thing.Name == name) return thing;
        foreach (SceneObject child in thing.Children)
            if (FindActive(child, name) is { } found) return found;
        return null;
    }

    static void Remove(Scene scene)
    {
        scene.DestroyNow();
        Loaded.Remove(scene);
    }
}
