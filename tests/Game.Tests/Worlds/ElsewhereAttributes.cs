namespace Game.Tests.Worlds;

/// <summary>A test in another time zone. It is left out on Windows, where programs have none of their own.</summary>
sealed class ElsewhereFactAttribute : FactAttribute
{
    internal const string Reason = "Time zones: on Windows a program has none of its own";

    public ElsewhereFactAttribute()
    {
        if (OperatingSystem.IsWindows()) Skip = DisplayName = Reason;
    }
}

/// <inheritdoc cref="ElsewhereFactAttribute"/>
sealed class ElsewhereTheoryAttribute : TheoryAttribute
{
    public ElsewhereTheoryAttribute()
    {
        if (OperatingSystem.IsWindows()) Skip = DisplayName = ElsewhereFactAttribute.Reason;
    }
}
