namespace Engine.Text;

/// <summary>
/// The engine's typeface, and for what it lacks the system's fonts. The language settles how characters look that several
/// languages share and write differently, as Chinese and Japanese do.
/// </summary>
public sealed class Font : EngineObject
{
    Font(string language) => Language = language;

    public static Font Default { get; } = new("en");

    /// <summary>A language tag like "ja", "zh-CN" or "zh-TW".</summary>
    public string Language { get; }
}
