using Engine.Drawing;
using Engine.UI;

namespace FrameWork;

/// <summary>Shows the picture that was drawn for the player's language.</summary>
public sealed class LocalizedImage : Component
{
    const string PATH_FORMAT = "Assets/Bundles/Texture/Language/{0}/{0}_{1}.png";

    public string? langKey;

    string shownPath = "";

    public void SetLang(string? key)
    {
        langKey = key;
        UpdateImage();
    }

    public void UpdateImage()
    {
        if (string.IsNullOrEmpty(langKey)) return;
        string path = shownPath = string.Format(PATH_FORMAT, langKey, LocalizationManager.GetCurCountryCode());
        ResourceManager.Instance.LoadAssetAsync<Sprite>(path, sprite =>
        {
            // Another language, or the end of the screen, may have come first.
            if (!this.Exists() || path != shownPath || Get<Image>() is not { } image) return;
            image.Sprite = sprite;
            image.SetNativeSize();
        });
    }

    protected override void OnCreated() => MessageCenter.Register(MessageConst.ChangeLanguage, OnLanguageChange);

    protected override void OnDestroyed() => MessageCenter.UnRegister(MessageConst.ChangeLanguage, OnLanguageChange);

    void OnLanguageChange(object[] args) => UpdateImage();
}
