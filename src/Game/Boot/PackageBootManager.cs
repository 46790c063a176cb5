using System.Collections;
using Boot.Patch;
using Engine.Assets;
using Engine.Templates;

namespace Boot;

/// <summary>Makes the game's content ready while the patch window shows how far it is.</summary>
public sealed class PackageBootManager : Component
{
    const string PackageName = "DefaultPackage";
    const string WindowTemplate = "Assets/Resources/Prefabs/PatchWindow.prefab";

    /// <summary>A routine for the launcher. The callback comes when the package is ready.</summary>
    public IEnumerator Init(Action callback)
    {
        ((Template)AssetLoader.Find(GameStart.BuiltIn)!.Load(WindowTemplate).Asset!).Instantiate();
        PatchOperation operation = new(PackageName);
        while (!operation.IsDone)
        {
            yield return null;
            operation.Update();
        }
        AssetLoader.Default = AssetLoader.Find(PackageName);
        callback();
    }
}
