using Boot;

namespace Game.Tests.FrameWork;

/// <summary>What the game makes of the machine that it runs on.</summary>
public sealed class DeviceTests : IDisposable
{
    /// <summary>The framework has opened the way for screens; later tests may have none.</summary>
    public void Dispose()
    {
        UIManager.Instance.Destroy();
        App.QualityLevel = 2;
    }

    [Theory]
    [InlineData("de-CH", LanguageType.German), InlineData("pt-BR", LanguageType.Portuguese), InlineData("id", LanguageType.Indonesia)]
    [InlineData("zh-Hans-CN", LanguageType.ChineseSimplified), InlineData("zh-CN", LanguageType.ChineseSimplified), InlineData("zh-Hant-HK", LanguageType.ChineseTraditional)]
    [InlineData("zh", LanguageType.English), InlineData("tw", LanguageType.English), InlineData("tw-GH", LanguageType.English)]
    [InlineData("pl", LanguageType.English), InlineData("", LanguageType.English)]
    public void A_first_start_speaks_the_language_of_the_screen(string tag, LanguageType expected) =>
        Assert.Equal(expected, LocalizationManager.MapSystemLanguageToCustom(tag));

    [Theory]
    [InlineData(4096, 2, 1), InlineData(4097, 2, 2), InlineData(4096, 0, 0)]
    public void A_machine_with_little_memory_is_spared(int memory, int level, int expected)
    {
        using HeadlessHost host = new() { MemorySize = memory };
        GameStart.Prepare(Settings.Load());
        App.QualityLevel = level;
        new SceneObject("Framework").Add<FrameCore>();
        host.Frame();
        Assert.Equal(expected, App.QualityLevel);
    }
}
