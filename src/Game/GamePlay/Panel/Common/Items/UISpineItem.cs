/*
 * Shows a skeleton figure by giving its renderer the data loaded from a path, and can tint it.
 */
using Engine.Skeletons;

namespace GamePlay.Panel;

/// <summary>A figure on a screen, asked for by its path.</summary>
public sealed class UISpineItem : UIItemBase
{
    public SkeletonRenderer Comp { get; private set; } = null!;

    public override void Awake() => Comp = uiObj!.Get<SkeletonRenderer>()!;

    /// <summary>
    /// The renderer gets the new figure only when the load calls back.
    /// </summary>
    public void SetSpine(string spinePath) => ResourceManager.Instance.LoadAsset<SkeletonData>(spinePath, data => Comp.Data = data);

    public void SetColor(string strHex)
    {
        if (Color.TryParse(strHex, out Color color)) Comp.Color = color;
    }

    public void SetColor(Color color) => Comp.Color = color;
}
