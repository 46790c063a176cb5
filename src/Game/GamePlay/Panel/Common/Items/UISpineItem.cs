using Engine.Skeletons;

namespace GamePlay.Panel;

/// <summary>A figure on a screen, asked for by its path.</summary>
public sealed class UISpineItem : UIItemBase
{
    public SkeletonRenderer Comp { get; private set; } = null!;

    public override void Awake() => Comp = uiObj!.Get<SkeletonRenderer>()!;

    public void SetSpine(string spinePath) => ResourceManager.Instance.LoadAsset<SkeletonData>(spinePath, data => Comp.Data = data);

    /// <summary>Puts the feet where the object is, and the middle above it; those who fly have their place elsewhere.</summary>
    public void Stand()
    {
        (Vector2 min, Vector2 max) = Comp.FindBounds();
        uiObj!.LocalPosition = -new Vector2((min.X + max.X) / 2, min.Y) * uiObj.LocalScale;
    }

    public void SetColor(string strHex)
    {
        if (Color.TryParse(strHex, out Color color)) Comp.Color = color;
    }

    public void SetColor(Color color) => Comp.Color = color;
}
