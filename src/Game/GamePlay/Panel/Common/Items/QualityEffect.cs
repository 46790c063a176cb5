using Engine.Templates;

namespace GamePlay.Panel;

/// <summary>The light round a cell with something rare.</summary>
static class QualityEffect
{
    /// <summary>Puts the light of a quality in the place of the last one; poor things have none.</summary>
    public static void Show(SceneObject place, Dictionary<EQuality, string?> effects, EQuality quality)
    {
        for (int i = place.Children.Count - 1; i >= 0; i--) place.Children[i].Destroy();
        if (effects.GetValueOrDefault(quality) is not { Length: > 0 } path) return;
        ResourceManager.Instance.LoadAsset<Template>(path, effect => effect?.Instantiate(place));
    }

    /// <summary>A flash for what the player has just got.</summary>
    public static void Flash(SceneObject place, EQuality quality)
    {
        if (Constants.QUALITY_GET_STONE_EFF_DIC.GetValueOrDefault(quality) is not { Length: > 0 } path
            || PoolManager.Get(path, EPoolType.Main) is not { } effect)
            return;
        effect.SetParent(place, false);
        effect.ResetPlace();
    }
}
