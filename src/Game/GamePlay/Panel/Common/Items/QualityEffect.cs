using Engine.Templates;

namespace GamePlay.Panel;

/// <summary>The light round a cell with something rare.</summary>
static class QualityEffect
{
    /// <summary>Takes the place of the one before; poor things have none.</summary>
    public static void Show(SceneObject place, EQuality quality)
    {
        for (int i = place.Children.Count - 1; i >= 0; i--) place.Children[i].Destroy();
        if (Constants.QUALITY_MONEY_EFF_DIC.GetValueOrDefault(quality) is not { Length: > 0 } path) return;
        ResourceManager.Instance.LoadAsset<Template>(path, effect => effect?.Instantiate(place));
    }
}
