using Engine.Drawing;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Takes the colour out of its picture, and out of the pictures and texts up to two levels below it.</summary>
public sealed class ImageGray : Component
{
    public bool gray;

    /// <summary>The own copy of the grey material; null until that has loaded.</summary>
    Material? mt;

    public void UpdateStatus(bool gray)
    {
        this.gray = gray;
        if (mt == null) DLog.Log("mt == null");
        else mt.SetFloat(UIGray.GrayScale, gray ? 1 : 0);
    }

    protected override void OnEnabled()
    {
        if (mt != null) Init(mt);
        else ResourceManager.Instance.LoadAssetAsync<Material>(UIGray.GrayMaterial, material =>
        {
            if (this.Exists() && material != null) Init(material);
        });
        UpdateStatus(gray);
    }

    void Init(Material material)
    {
        mt = material.Clone();
        if (Get<Image>() is { } own) own.Material = mt;
        foreach (SceneObject child in Owner.Children)
        {
            foreach (SceneObject grandchild in child.Children) Dress(grandchild);
            Dress(child);
        }
        UpdateStatus(gray);
    }

    void Dress(SceneObject part)
    {
        if (part.Get<Image>() is { } image) image.Material = mt;
        if (part.Get<Text>() is { } text) text.Material = mt;
    }
}
