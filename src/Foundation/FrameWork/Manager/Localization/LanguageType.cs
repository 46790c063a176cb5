namespace FrameWork;

/// <summary>The languages of the game.</summary>
public enum LanguageType
{
    English, French, Japanese, ChineseSimplified, ChineseTraditional, Korean, Indonesia, German, Spanish, Italian, Portuguese, Russian,
}
