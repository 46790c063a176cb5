namespace Game.Tests;

public sealed class NicknameTests
{
    [Fact]
    public void Every_language_has_names()
    {
        foreach (LanguageType language in Enum.GetValues<LanguageType>())
            for (int i = 0; i < 20; i++) Assert.True(RandomNameUtils.RandomName(language).Length >= 2);
    }

    /// <summary>One Italian name in 400 had none for its last letter.</summary>
    [Fact]
    public void No_name_has_lost_a_letter()
    {
        for (int i = 0; i < 4000; i++) Assert.DoesNotContain('\uFFFD', RandomNameUtils.RandomName(LanguageType.Italian));
    }

    /// <summary>The rule joins an adjective and a name by itself.</summary>
    [Fact]
    public void Japanese_names_are_joined_once()
    {
        for (int i = 0; i < 4000; i++) Assert.DoesNotContain("のの", RandomNameUtils.RandomName(LanguageType.Japanese));
    }

    [Fact]
    public async Task The_log_shows_five_names_of_each_of_ten_locales()
    {
        List<string> names = [];
        Log.Written += Keep;
        try { await RandomNameUtils.Test(); }
        finally { Log.Written -= Keep; }
        Assert.Equal(50, names.Count);

        void Keep(LogLevel level, string line)
        {
            if (line.StartsWith("  ", StringComparison.Ordinal) && line.Length > "  1. ".Length) names.Add(line);
        }
    }
}
