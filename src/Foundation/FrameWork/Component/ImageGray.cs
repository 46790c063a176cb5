using Engine.Drawing;
using Engine.UI;

namespace FrameWork;

/// <summary>Takes the colour out of its image, and out of the pictures and texts up to two levels below it.</summary>
public sealed class ImageGray : Component
{
    const int Levels = 2;

    public bool gray;

    Material? mt;

    /// <summary>What is asked before the material has arrived holds from then on.</summary>
    public void UpdateStatus(bool gray)
    {
        this.gray = gray;
        if (mt == null) DLog.Log("mt == null");
        else mt.SetFloat(UIGray.GrayScale, gray ? 1 : 0);
    }

    protected override void OnEnabled()
    {
        if (mt == null) ResourceManager.Instance.LoadAsset<Material>(UIGray.GrayMaterial, Init);
        else Init(mt);
        UpdateStatus(gray);
    }

    void Init(Material? material)
    {
        if (material == null) return;
        mt = material.Clone();
        if (Get<Image>() is { } image) image.Material = mt;
        Dress(Owner, Levels);
        UpdateStatus(gray);
    }

    void Dress(SceneObject above, int levels)
    {
        if (levels == 0) return;
        foreach (SceneObject child in above.Children)
        {
            Dress(child, levels - 1);
            if (child.Get<Image>() is { } image) image.Material = mt;
            if (child.Get<Text>() is { } text) text.Material = mt;
        }
    }
}
