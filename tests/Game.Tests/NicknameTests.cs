namespace Game.Tests;

public sealed class NicknameTests
{
    [Fact]
    public void Every_language_has_names()
    {
        foreach (LanguageType language in Enum.GetValues<LanguageType>())
            for (int i = 0; i < 20; i++) Assert.True(RandomNameUtils.RandomName(language).Length >= 2);
    }
}
