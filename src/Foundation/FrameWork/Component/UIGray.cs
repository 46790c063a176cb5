using Engine.Drawing;
using Engine.Templates;
using Engine.UI;

namespace FrameWork;

/// <summary>Takes the colour out of its image and text, or out of every active image and every text below it.</summary>
public sealed class UIGray : Component
{
    public const string GrayScale = "_IsGrayScale";
    public const string GrayMaterial = "Assets/Bundles/Shaders/UIGray";

    [Field("material")] public Material? mt { get; set; }
    public bool allGray;

    bool gray;

    /// <summary>Call it once the object is active: it starts in colour, whatever was asked before.</summary>
    public void UpdateStatus(bool gray)
    {
        this.gray = gray;
        if (mt == null) DLog.Log("mt == null");
        else mt.SetFloat(GrayScale, gray ? 1 : 0);
        Turn(Get<TMPGrayController>());
        if (!allGray) return;
        List<TMPGrayController> texts = [];
        Owner.GetAllBelow(texts);
        texts.ForEach(Turn);
    }

    public void UpdateStatus() => UpdateStatus(gray);

    protected override void OnCreated()
    {
        if (mt == null) ResourceManager.Instance.LoadAsset<Material>(GrayMaterial, material => mt = material);
        mt = mt?.Clone();
        if (mt != null) Dress(mt);
        UpdateStatus(false);
    }

    void Dress(Material material)
    {
        List<Image> images = [];
        if (allGray) Owner.GetAllBelow(images);
        else if (Get<Image>() is { } image) images.Add(image);
        foreach (Image image in images)
        {
            if (image.Owner.Get<Mask>() != null) continue;
            if (image.Material == Graphic.DefaultMaterial) image.Material = material;
            else DLog.LogFormat("no default {0}", image.Material?.Name);
        }
        if (!allGray) return;
        List<Text> texts = [];
        Owner.GetAllBelow(texts, alsoInactive: true);
        foreach (Text text in texts) text.Material ??= material;
    }

    void Turn(TMPGrayController? text)
    {
        if (gray) text?.SetGray();
        else text?.RestoreColor();
    }
}
