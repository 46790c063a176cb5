using Engine.Templates;

namespace Engine.Assets;

/// <summary>The objects of a scene, to be copied into the running game.</summary>
public sealed class SceneAsset(List<SceneObject> roots) : EngineObject
{
    /// <summary>A file that can't be read gives a scene without objects.</summary>
    public bool IsEmpty => roots.Count == 0;

    internal void Fill(Scene scene) => Copier.CopyInto(roots, scene);
}
