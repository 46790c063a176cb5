using Engine.Assets;

namespace Engine.Templates;

/// <summary>A tree of objects to make copies of.</summary>
[AssetExtension(".prefab")]
public sealed class Template(SceneObject root) : EngineObject
{
    internal SceneObject Root { get; } = root;

    /// <summary>A copy under a parent, as its last child with the template's own placement, or at the top of the active scene.</summary>
    public SceneObject Instantiate(SceneObject? parent = null) => Copier.Copy(Root, parent);
}
