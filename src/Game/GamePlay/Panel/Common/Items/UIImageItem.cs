using Engine.Drawing;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A picture that is asked for by its path.</summary>
public sealed class UIImageItem : UIItemBase
{
    public Image Comp { get; private set; } = null!;

    public override void Awake() => Comp = uiObj!.Get<Image>()!;

    /// <summary>Shows nothing without a path, and during a festival what that has in its place.</summary>
    public void SetImage(string? imagePath, bool isNativeSize)
    {
        Comp.Enabled = !string.IsNullOrEmpty(imagePath);
        if (!Comp.Enabled) return;
        ResourceManager.Instance.LoadAsset<Sprite>(FestivalActivityManager.Instance.ProcessPicturePath(imagePath!), sprite => Comp.Sprite = sprite);
        if (isNativeSize) Comp.SetNativeSize();
    }

    /// <summary>Takes "#RRGGBB", "#RRGGBBAA" or a name; leaves the colour as it is when it can't read that.</summary>
    public void SetColor(string strHex)
    {
        if (Color.TryParse(strHex, out Color color)) Comp.Color = color;
    }

    public void SetColor(Color color) => Comp.Color = color;
}
