using Engine.Drawing;
using Engine.Skeletons;

namespace GamePlay.Battle;

/// <summary>Covers a unit's skeleton with ice. The skeleton's material must know how to freeze.</summary>
public sealed class FreezeEffect : Component
{
    SkeletonRenderer? renderer;
    Material? runMaterial;

    /// <summary>Takes up the skeleton's material anew, after a change of clothes.</summary>
    public void Refresh()
    {
        if (renderer?.Material is not { } targetMaterial) return;
        runMaterial = targetMaterial.Clone();
        Freeze(false);
    }

    /// <summary>Covers the skeleton with ice, or frees it. Every freeze looks a little different.</summary>
    public void Freeze(bool freeze)
    {
        if (runMaterial == null) return;
        renderer!.Material = runMaterial;
        runMaterial.SetFloat("_Freeze", freeze ? 1 : 0);
        runMaterial.SetFloat("_OffsetX", Dice.Looks.Unit());
    }

    protected override void OnCreated()
    {
        renderer = Get<SkeletonRenderer>();
        Refresh();
    }
}
