using Engine.Templates;
using Engine.UI;

namespace FrameWork;

/// <summary>Keeps a text in the player's language.</summary>
public sealed class LocalizedText : Component
{
    public string? key;

    [NotInTemplate] public string[]? formatArguments;

    Text? textComponent;
    bool hasKey;

    public void SetLang(string? key, params string[]? args)
    {
        this.key = key;
        hasKey = !string.IsNullOrEmpty(key);
        formatArguments = args is { Length: 0 } ? null : args;
        UpdateText();
    }

    /// <summary>Leaves the shown text as it is from now on, whatever the language.</summary>
    public void ClearLang()
    {
        hasKey = false;
        key = null;
        formatArguments = null;
    }

    /// <summary>Shows a text that needs no translation, until the next change of language.</summary>
    public void SetContent(string content)
    {
        if (TextComponent is { } text) text.Content = content;
    }

    public void UpdateText()
    {
        if (!hasKey || TextComponent is not { } text) return;
        string translation = LocalizationManager.GetTranslation(key!);
        if (formatArguments != null)
        {
            // A translation that asks for more than there is shows as it was written.
            try { translation = string.Format(LocalizationManager.Numbers, translation, formatArguments); }
            catch (FormatException) { }
        }
        text.Content = translation;
    }

    /// <summary>A screen is drawn in the frame of the tap that opens it, before anything on it has started: it must not come without its words.</summary>
    protected override void OnCreated()
    {
        hasKey = !string.IsNullOrEmpty(key);
        MessageCenter.Register(MessageConst.ChangeLanguage, OnLanguageChanged);
        OnLanguageChanged(MessageCenter.NoArgs);
    }

    protected override void OnStarted() => OnLanguageChanged(MessageCenter.NoArgs);

    protected override void OnDestroyed() => MessageCenter.UnRegister(MessageConst.ChangeLanguage, OnLanguageChanged);

    Text? TextComponent => textComponent.Exists() ? textComponent : textComponent = Get<Text>();

    void OnLanguageChanged(object[] args) => UpdateText();
}
