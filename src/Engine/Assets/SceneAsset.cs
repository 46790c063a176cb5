using Engine.Templates;

namespace Engine.Assets;

/// <summary>The objects of a scene, to be copied into the running game.</summary>
public sealed class SceneAsset(List<SceneObject> roots) : EngineObject
{
    internal void Fill(Scene scene) => Copier.CopyInto(roots, scene);
}
